using GameFramework;

namespace Zelk.Road;

/// <summary>What a player's power is made of at the end of a day, and what is left over: where growth waits for something.</summary>
internal sealed record Means(int Day, long Equipment, long Heroes, long Rings, long Runes, Dictionary<int, long> Left)
{
    // Gold, Diamond, RuneDust, StarShard, Honeydrop, ForgeEmber, DawnDew, BreakOre, HeroHorn, RingEssence, RingKeystone, and scrolls.
    private static readonly int[] materials = [1, 2, .. Enumerable.Range(10, 9), 1001, 1002, 1003, 1004, 1005, 1006];

    public long Power => Equipment + Heroes + Rings + Runes;

    public static Means Now(int day) => new(
        day, EquipModel.BattlePower, HeroModel.BattlePower, MagicRingModel.BattlePower, RunesModel.BattlePower,
        materials.ToDictionary(static id => id, static id => GameDataUtil.GetPropsCountByID(id)));

    public string Tell() =>
        $"day {Day}: power {Power:N0} (equipment {Equipment:N0}, heroes {Heroes:N0}, rings {Rings:N0}, runes {Runes:N0}); left over: "
        + string.Join(", ", Left.Where(static left => left.Value > 0).Select(static left => $"{left.Value:N0} {PropsBasicData.GetOne(left.Key)?.Name}"));
}
