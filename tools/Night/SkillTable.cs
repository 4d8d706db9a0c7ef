/*
 * Prints a markdown row for each skill group whose first level has no base damage rate: what it
 * deals at each level, and how runs with it went. Print measures the groups that have a damage
 * type, takes the median of each level, then has Trial play whole runs. Both use the seeds from 1
 * to tries, so that skills meet the same chances; tries must be at least 1.
 */
using System.Globalization;
using GameFramework;
using Zelk.Maths;
using Zelk.Tables;

namespace Zelk.Night;

/// <summary>What each skill is worth: its damage a second at each level, beside the median of that level, and the runs it helps to win.</summary>
internal static class SkillTable
{
    private const int Levels = ConstManager.SuperWeaponMaxLevel;

    // Less or more than this share of the median is a trap, or makes the others one.
    private const double Least = 0.5, Most = 2;

    public static void Print(int tries)
    {
        var skills = TableDataSystem.GetAllMowSkillTableData().Where(static row => row is { Level: 1, BaseDamageRate: 0 }).ToList();
        // Groups without a damage type are left out, so that they don't pull the medians down;
        // their cells stay blank. Index 0 holds level 1.
        var damage = skills.Where(static row => row.DamageType > 0)
            .ToDictionary(static row => row.GroupId, row => Enumerable.Range(1, Levels).Select(level => Measure(row.GroupId, level, tries)).ToArray());
        var medians = Enumerable.Range(0, Levels).Select(level => Median(damage.Values.Select(levels => levels[level]))).ToArray();

        Console.WriteLine($"| Skill | {string.Join(" | ", Enumerable.Range(1, Levels - 1).Select(static level => $"Level {level}"))} | Awakened | Won | Time |");
        Console.WriteLine("| --- |" + string.Concat(Enumerable.Repeat(" --- |", Levels + 2)));
        foreach (var skill in skills)
        {
            var cells = damage.TryGetValue(skill.GroupId, out var dealt) ? dealt.Select((value, level) => Cell(value, value / medians[level])) : Enumerable.Repeat("", Levels);
            var runs = Trial.Play(skill, tries);
            // The bar inside this text makes it fill two columns, Won and Time.
            var won = string.Create(CultureInfo.InvariantCulture, $"{runs.Count(static run => run.IsWon)} of {runs.Count} | {runs.Average(static run => run.Share):P0}");
            Console.WriteLine($"| {TextSystem.GetText(skill.Name)} | {string.Join(" | ", cells)} | {won} |");
        }
        Console.WriteLine($"| Median | {string.Join(" | ", medians.Select(static dealt => Cell(dealt, 1)))} | | |");
    }

    private static double Measure(int skill, int level, int tries) => Enumerable.Range(1, tries).Average(seed =>
    {
        Chance.Seed(seed);
        return Crowd.Meet(skill, level);
    });

    /// <summary>
    /// Beside a median of 50, 120 is shown as "120 (x 2.4)", while 100 stays unmarked because
    /// exactly twice is still within bounds.
    /// </summary>
    private static string Cell(double dealt, double share) =>
        string.Create(CultureInfo.InvariantCulture, $"{dealt:0}{(share is < Least or > Most ? $" (x {share:0.0})" : "")}");

    /// <summary>
    /// Of 4 values it averages those at 1 and 2; of 3 it takes the one at 1 twice. It needs at
    /// least one value.
    /// </summary>
    private static double Median(IEnumerable<double> values)
    {
        var sorted = values.Order().ToList();
        return (sorted[(sorted.Count - 1) / 2] + sorted[sorted.Count / 2]) / 2;
    }
}
