/*
 * Walks through tables of levels and reports each level that improves none of its numbers. Every
 * Ladder says for one type of row which group and level it belongs to and which numbers count as
 * gains. Its Check sorts each group by level and compares neighbours, so the lowest level of a
 * group is not judged itself.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Each level is paid for, so each adds something to the one below.</summary>
public sealed class GainRule : IRule
{
    private const int NothingYet = 0;

    /// <summary>
    /// A new table of levels needs only an entry here. The gains are compared by position, so each
    /// must give its numbers in the same order for all rows. Pet_Evolve has its ID for a level, and
    /// findings name that ID.
    /// </summary>
    private static readonly List<Ladder> ladders =
    [
        Ladder.Of<Equip_Upgrade>(static row => (row.Group, row.Level), static row => [row.AttriNum1]),
        Ladder.Of<Hero_Grow>(static row => (row.Type, row.Level), static row => [row.AttackGrow, row.HpGrow, row.DeGrow]),
        Ladder.Of<RingUpgradeTableData>(static row => (row.GrowTeam, row.RingLevel), static row => Values(row.CharacterBasicAttr)),
        Ladder.Of<RingStarTableData>(static row => (row.BuffGroup, row.BuffLevel), static row => [.. Values(row.RingAttrPer), .. Values(row.PetAttrPer)]),
        Ladder.Of<RunesWeaponGrowupTableData>(static row => (row.Group, row.Level), static row => [row.Attr.value]),
        Ladder.Of<Rune_General>(static row => (row.Group, row.Level), static row => [row.Num]),
        Ladder.Of<Pet_Grow>(static row => (row.Group, row.Level), static row => [row.Num1, row.Num2]),
        Ladder.Of<Pet_Break>(static row => (row.Group, row.Level), static row => [row.Num1]),
        Ladder.Of<Pet_Evolve>(static row => (row.Group, row.ID), static row => [row.Num1, row.Num2, row.Num3]),
        // All stars that were reached count together.
        Ladder.Of<Hero_Upgrade>(static row => (row.Group, row.Level), static row => [row.AttackGrow, row.HpGrow, row.DefGrow]) with { AddsUp = true },
    ];

    public IEnumerable<Finding> Check(GameContent content) => ladders.SelectMany(ladder => ladder.Check(content));

    /// <summary>
    /// A missing list of attributes counts as one without gains.
    /// </summary>
    private static int[] Values(IDIntValue[]? attributes) => [.. (attributes ?? []).Select(static attribute => attribute.value)];

    private sealed record Ladder(Type Row, Func<TableDataBase, (int Group, int Level)> Place, Func<TableDataBase, int[]> Gains)
    {
        /// <summary>
        /// True where a row holds only its own share and not the total so far. It then has to be
        /// above 0, not above the row below.
        /// </summary>
        public bool AddsUp { get; init; }

        /// <summary>
        /// Wraps the typed functions so that ladders of different rows fit into one list. The casts
        /// hold because Check reads the table of that same type.
        /// </summary>
        public static Ladder Of<T>(Func<T, (int, int)> place, Func<T, int[]> gains) where T : TableDataBase =>
            new(typeof(T), row => place((T)row), row => gains((T)row));

        /// <summary>
        /// One better number is enough: [10, 50] to [10, 60] passes, [10, 50] to [10, 50] is
        /// reported. With AddsUp, 5 after 8 passes and 0 after 8 is reported.
        /// </summary>
        public IEnumerable<Finding> Check(GameContent content) =>
            from levels in content.Tables[Row].GroupBy(row => Place(row).Group)
            let ladder = levels.OrderBy(row => Place(row).Level).ToList()
            from step in ladder.Zip(ladder.Skip(1))
            where !Gains(step.Second).Zip(Gains(step.First), (now, before) => now > (AddsUp ? NothingYet : before)).Contains(true)
            select new Finding(Row.Name, step.Second.ID, "level", $"{Place(step.Second).Level} is paid for and adds nothing");
    }
}
