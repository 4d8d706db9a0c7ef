namespace Zelk.Tables;

/// <summary>The rows that equipment asks for over and over, found at once.</summary>
public static class EquipTables
{
    // A level of a halo, which starts at 1, has the row 999 + level.
    private const int TableIDBase = 999;

    private static Dictionary<(int Group, int Level), Equip_Upgrade>? upgrades;
    private static Dictionary<(int Quality, int Position, int Attribute), Equip_Wash>? washes;
    private static Dictionary<int, Equip_Forging>? forgings;

    public static Equip_Upgrade? Upgrade(int group, int level) =>
        (upgrades ??= First(TableDataSystem.GetAllEquip_Upgrade(), row => (row.Group, row.Level))).GetValueOrDefault((group, level));

    public static Equip_Wash? Wash(Props_Props equip, int attributeID) =>
        (washes ??= First(TableDataSystem.GetAllEquip_Wash(), row => (row.Quality, row.Position, row.Type)))
            .GetValueOrDefault((equip.Quality, (int)equip.EquipType, attributeID));

    public static Equip_Forging? Forging(int quality) =>
        (forgings ??= First(TableDataSystem.GetAllEquip_Forging(), row => row.Quality)).GetValueOrDefault(quality);

    public static Equip_Break? Break(int haloLevel) => TableDataSystem.GetSingleEquip_Break(haloLevel + TableIDBase);

    public static Equip_ForgingRing? ForgingHalo(int haloLevel) => TableDataSystem.GetSingleEquip_ForgingRing(haloLevel + TableIDBase);

    public static Equip_WashRing? WashHalo(int haloLevel) => TableDataSystem.GetSingleEquip_WashRing(haloLevel + TableIDBase);

    public static Equip_GemRing? GemHalo(int haloLevel) => TableDataSystem.GetSingleEquip_GemRing(haloLevel + TableIDBase);

    /// <returns>The level of the halo that a set reaches with all that was forged on it.</returns>
    public static int ForgingHaloOf(int forged) => TableDataSystem.GetAllEquip_ForgingRing().Count(row => row.Condition <= forged);

    /// <returns>The level of the halo that a set reaches with the battle power of all that was washed into it.</returns>
    public static int WashHaloOf(long washed) => TableDataSystem.GetAllEquip_WashRing().Count(row => row.Condition <= washed);

    /// <returns>How much a soul gem of that quality adds to the gems of its slot, in 1/10000.</returns>
    public static int SoulBonus(int quality)
    {
        var bonuses = TableDataSystem.GetConstantRow(Constant.SoulGemStrength)?.IDValueArray ?? [];
        return quality > 0 && quality <= bonuses.Length ? bonuses[quality - 1].value : 0;
    }

    internal static void Forget() => (upgrades, washes, forgings) = (null, null, null);

    private static Dictionary<TKey, TRow> First<TKey, TRow>(IReadOnlyList<TRow> rows, Func<TRow, TKey> key) where TKey : notnull
    {
        var found = new Dictionary<TKey, TRow>(rows.Count);
        foreach (var row in rows)
            found.TryAdd(key(row), row);
        return found;
    }
}
