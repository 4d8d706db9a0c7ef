using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Every deed of the handbooks can be done: its foe waits somewhere, its weapon can be taken into the night.</summary>
public sealed class DeedRule : IRule
{
    // A condition of tasks.
    private const int WonWithWeapon = 1060;

    public IEnumerable<Finding> Check(GameContent content)
    {
        var weapons = content.Rows<MowSkillTableData>().Where(static row => row.WeaponFlag == 1).Select(static row => row.WeaponType).ToHashSet();
        foreach (var deed in content.Rows<MowHandbookTableData>())
            if (deed.Condition == WonWithWeapon && !weapons.Contains(deed.DefaultNum.id))
                yield return new Finding(nameof(MowHandbookTableData), deed.ID, nameof(deed.DefaultNum), $"no run begins with the weapon {deed.DefaultNum.id}");

        var foes = RoomMap.FilesIn(content.Root).SelectMany(static path => RoomMap.Read(path).Layers).SelectMany(static layer => layer).ToHashSet();
        foreach (var deed in content.Rows<AdvHandbookTableData>())
            if (!foes.Contains(deed.Num.id))
                yield return new Finding(nameof(AdvHandbookTableData), deed.ID, nameof(deed.Num), $"the foe {deed.Num.id} is in no room");
    }
}
