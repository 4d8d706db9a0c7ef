/*
 * Registers the ways into equipment, the smelter and the stove, along with their badges. The four
 * kinds of work done at the stove share OpenStove, which either opens the matching tab or, when
 * nothing can be strengthened, sends the player to the equipment page with advice.
 */
namespace GameFramework;

/// <summary>What the hero wears, and what makes it stronger.</summary>
internal sealed class EquipmentFeature : GameFeature
{
    private const int WearMoreFirst = 1905045;
    private const int OpenFirst = 1905046;

    public override void Register()
    {
        Way(LobbyWay.Equip, static () => UISystem.Show<EquipUI>());
        Serves(ModuleName.Equip, ModuleName.EquipUpgrade, ModuleName.EquipForging, ModuleName.EquipWash, ModuleName.EquipStone);
        Badges(RedDotDefine.Equip, RedDotDefine.EquipUIForge);
        Jump(ModuleName.Equip, static () => UISystem.Get<MainUI>()?.ToEquipUI());
        Serves(ModuleName.Smelter1006);
        Badges(RedDotDefine.Forging);
        Jump(ModuleName.Smelter1006, static () => SmelterUI.Open(SmelterOperateType.eEquipCombine));
        Jump(ModuleName.EquipCombine1007, static () => SmelterUI.Open(SmelterOperateType.eEquipCombine));
        Jump(ModuleName.PropsCombine1010, static () => SmelterUI.Open(SmelterOperateType.ePropsCombine));
        // Each pass has its own module variable, so each jump keeps the module it was made for.
        foreach (var module in (ModuleName[])[ModuleName.EquipUpgrade, ModuleName.EquipForging, ModuleName.EquipWash, ModuleName.EquipStone])
            Jump(module, () => OpenStove(module));
    }

    /// <summary>
    /// EquipUpgrade guards the whole stove: while it is locked, a jump to EquipWash ends here too.
    /// The detour is for upgrading alone and needs advice to give; if WayToStrengthen is null, the
    /// stove opens even though no slot can rise.
    /// </summary>
    private static void OpenStove(ModuleName module)
    {
        if (ModuleUnlockSystem.IsModuleLockedAndTips(ModuleName.EquipUpgrade)) return;
        if (module == ModuleName.EquipUpgrade && !CanStrengthen && WayToStrengthen is { } advice)
        {
            GotoTargetFunction.GotoByFunction(ModuleName.Equip);
            TipsUIManager.Show(advice);
        }
        else UISystem.Show<StoveUI>()?.InitSelelctToggle(module);
    }

    /// <summary>
    /// Reads the upgrade badges of all slots instead of working out costs, so it is only as current
    /// as the red dots are.
    /// </summary>
    private static bool CanStrengthen =>
        Enum.GetValues<EquipType>().Any(static slot => RedDotManager.IsValid(EquipModel.BadgeOf(RedDotDefine.StoveUIUpgrade, slot)));

    // What is worn can't rise now, but what lies in the bag may help.
    private static string? WayToStrengthen =>
        EquipBag.Boxes.FirstOrDefault() is { } box ? TextSystem.Format(OpenFirst, box.Name)
        : EquipModel.EquipDataList.Any(static piece => !EquipModel.WornEquipDict.ContainsKey(piece.EquipType)) ? TextSystem.GetText(WearMoreFirst)
        : null;
}
