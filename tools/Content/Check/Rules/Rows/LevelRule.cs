/*
 * Checks that the position of a row within its group tells its level. Each Ladder names a table,
 * how its rows are grouped, which number is the level and where counting starts. Check splits each
 * table into groups, counts through every group in table order and reports rows whose level
 * differs from the expected one. Nothing is sorted first, because the order in the table is itself
 * what is tested.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Levels that are found by their place stand in ascending order without gaps.</summary>
public sealed class LevelRule : IRule
{
    /// <summary>
    /// A group of 0 for all rows makes the whole table one ladder. The last number is the level of
    /// the first row: 1 for most, 0 where a level exists before the first step, and 1000 for tables
    /// such as Equip_Break, whose IDs must run 1000, 1001, 1002.
    /// </summary>
    private static readonly List<Ladder> Ladders =
    [
        Ladder.Of<Character_Level>(row => 0, row => row.ID, 1),
        Ladder.Of<BattleLevelUpTableData>(row => 0, row => row.ID, 1),
        Ladder.Of<Match_HeroExp>(row => 0, row => row.ID, 1),
        Ladder.Of<Hero_Grow>(row => row.Type, row => row.Level, 1),
        Ladder.Of<Hero_Upgrade>(row => row.Group, row => row.Level, 1),
        Ladder.Of<RingUpgradeTableData>(row => row.GrowTeam, row => row.RingLevel, 0),
        Ladder.Of<RingStarTableData>(row => row.BuffGroup, row => row.BuffLevel, 0),
        Ladder.Of<RingBoxTableData>(row => row.Type, row => row.Position, 1),
        Ladder.Of<RunesWeaponGrowupTableData>(row => row.Group, row => row.Level, 1),
        Ladder.Of<RunesWeaponGrowupCostTableData>(row => 0, row => row.Upgrade, 1),
        Ladder.Of<Rune_General>(row => row.Group, row => row.Level, 1),
        Ladder.Of<Equip_Upgrade>(row => row.Group, row => row.Level, 1),
        Ladder.Of<Equip_Break>(row => 0, row => row.ID, 1000),
        Ladder.Of<Equip_ForgingRing>(row => 0, row => row.ID, 1000),
        Ladder.Of<Equip_WashRing>(row => 0, row => row.ID, 1000),
        Ladder.Of<Equip_GemRing>(row => 0, row => row.ID, 1000),
        Ladder.Of<Pet_Grow>(row => row.Group, row => row.Level, 1),
        Ladder.Of<AdvHandbookTableData>(row => row.Group, row => row.Star, 1),
        Ladder.Of<AdvBoxTableData>(row => row.Type, row => row.Num, 1),
        Ladder.Of<Award_Sign>(row => row.Type, row => row.Day, 1),
        Ladder.Of<SignFundTableData>(row => 0, row => row.Day, 1),
        Ladder.Of<BattlePassRewardTableData>(row => row.BelongBP, row => row.Lv, 0),
        Ladder.Of<VipTableData>(row => 0, row => row.Level, 0),
        Ladder.Of<VipBuyTableData>(row => 0, row => row.ID, 1),
        Ladder.Of<Treasury_Treasury>(row => 0, row => row.ID, 1),
        Ladder.Of<RankTableData>(row => 0, row => row.ID, 1),
        Ladder.Of<MowSkillTableData>(row => row.GroupId, row => row.Level, 1),
    ];

    public IEnumerable<Finding> Check(GameContent content) => Ladders.SelectMany(ladder => ladder.Check(content));

    /// <summary>
    /// First is the level expected at index 0 of each group, so every group of a table starts at
    /// the same number.
    /// </summary>
    private sealed record Ladder(Type Row, Func<TableDataBase, int> Group, Func<TableDataBase, int> Level, int First)
    {
        /// <summary>
        /// Wraps both typed functions in casts, so that ladders for different row types fit in one
        /// list.
        /// </summary>
        public static Ladder Of<T>(Func<T, int> group, Func<T, int> level, int first) where T : TableDataBase =>
            new(typeof(T), row => group((T)row), row => level((T)row), first);

        /// <summary>
        /// GroupBy keeps the table's order within a group, so groups may be mixed in the table as
        /// long as each one ascends. One gap shifts all that follows: the levels 1, 2, 4, 5 with
        /// First 1 give two findings, 4 where 3 belongs and 5 where 4 belongs. A level that stands
        /// twice shifts the rest in the same way.
        /// </summary>
        public IEnumerable<Finding> Check(GameContent content) =>
            from rows in content.Tables[Row].GroupBy(Group)
            from step in rows.Index()
            where Level(step.Item) != First + step.Index
            select new Finding(Row.Name, step.Item.ID, "level", $"{Level(step.Item)} stands where {First + step.Index} belongs");
    }
}
