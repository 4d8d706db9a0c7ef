/*
 * Lists what a hero's star group or growth group brings, level by level. Each public query hands
 * Gains its own cache and a function that turns the table's matching rows into entries; Gains runs
 * it only when the group isn't cached. A star row without an attribute becomes an entry of zeros,
 * which keeps the list in step with the rows, while such a growth row becomes null and is dropped.
 */
using System.Collections.Concurrent;

namespace Zelk.Tables;

public static partial class TableDataSystem
{
    private static readonly ConcurrentDictionary<int, IReadOnlyList<HeroUpgradeAttr>> HeroUpgradeAttributeCacheDict = [];
    private static readonly ConcurrentDictionary<int, IReadOnlyList<HeroUpgradeAttr>> HeroGrowAttributeCacheDict = [];

    /// <returns>One entry for each star of the group, in step with its rows; none for an unknown group.</returns>
    public static IReadOnlyList<HeroUpgradeAttr>? GetHeroUpgradeAttr(int starID) =>
        Gains(HeroUpgradeAttributeCacheDict, starID, static starID =>
            from row in GetAllHero_Upgrade()
            where row.Group == starID
            select row.HeroType != 0 ? Gain(row.HeroType, row.Level, row.HeroNum, false)
                : row.GlobalType != 0 ? Gain(row.GlobalType, row.Level, row.GlobalNum, true)
                : Gain(0, row.Level, 0, false));

    /// <returns>An entry for each level of the group that brings an attribute; none for an unknown group.</returns>
    public static IReadOnlyList<HeroUpgradeAttr>? GetHeroGrowAttr(int growID) =>
        Gains(HeroGrowAttributeCacheDict, growID, static growID =>
            from row in GetAllHero_Grow()
            where row.Type == growID
            select row.GlobalType != 0 ? Gain(row.GlobalType, row.Level, row.GlobalNum, true)
                : row.HeroNum != 0 ? Gain(row.HeroType, row.Level, row.HeroNum, false)
                : null);

    private static HeroUpgradeAttr Gain(int id, int level, int value, bool allHero) =>
        new() { ID = id, Level = level, Value = value, AllHero = allHero };

    private static IReadOnlyList<HeroUpgradeAttr>? Gains(
        ConcurrentDictionary<int, IReadOnlyList<HeroUpgradeAttr>> cache, int group, Func<int, IEnumerable<HeroUpgradeAttr?>> gainsOfRows)
    {
        if (cache.TryGetValue(group, out var known))
            return known;
        // Rows are counted before nulls are dropped: an unknown group gives null and is not
        // cached, but a group whose rows bring nothing gives an empty list, which is.
        var rows = gainsOfRows(group).ToList();
        // If two threads build the same group at once, both get the list that was stored first.
        return rows.Count == 0 ? null : cache.GetOrAdd(group, rows.OfType<HeroUpgradeAttr>().ToArray());
    }
}
