/*
 * Keeps a Markdown table of stages in step with a computed Road. `Write` replaces the table's
 * rows, while `FindChanges` only compares them with fresh ones. Both build rows with `RowOf`, so a
 * change to its columns affects the comparison as well.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Zelk.Content.Checks;

/// <summary>The table in docs/economy.md: what play pays and what strength costs, stage by stage.</summary>
public sealed partial class Budget(string root)
{
    private const string FirstColumn = "| Stage ";

    // Small changes of rooms and drops needn't touch the budget.
    private const double Tolerance = 0.15;

    private readonly string path = Path.Combine(root, "..", "docs", "economy.md");

    /// <returns>False if the document has no such table.</returns>
    public bool Write(Road road)
    {
        var lines = File.ReadAllLines(path).ToList();
        if (!lines.Exists(IsHeader)) return false;
        // Skips the header and the separator line below it: with the header at index 10, rows
        // start at 12.
        var first = lines.FindIndex(IsHeader) + 2;
        lines.RemoveRange(first, lines.Skip(first).TakeWhile(IsRow).Count());
        lines.InsertRange(first, road.Stops.Select(RowOf));
        File.WriteAllLines(path, lines);
        return true;
    }

    /// <returns>The stages whose figures are no longer those of the budget, or that only one of the two has.</returns>
    public IEnumerable<string> FindChanges(Road road)
    {
        var lines = File.Exists(path) ? File.ReadLines(path) : [];
        var planned = lines.SkipWhile(line => !IsHeader(line)).Skip(2).TakeWhile(IsRow).ToDictionary(NameOf);
        var actual = road.Stops.Select(RowOf).ToDictionary(NameOf);
        // A stage that only one side has is compared with an empty row, whose count of numbers
        // differs, and so it is reported.
        return planned.Keys.Union(actual.Keys)
            .Where(name => !AreClose(planned.GetValueOrDefault(name, ""), actual.GetValueOrDefault(name, "")));
    }

    private static bool IsHeader(string line) => line.StartsWith(FirstColumn);

    private static bool IsRow(string line) => line.StartsWith('|');

    private static string NameOf(string row) => row.Split('|')[1].Trim();

    private static string RowOf(Road.Stop stop)
    {
        // Scales the income of all the stop's battles to the battles of one hour.
        var hour = stop.Income * (Road.BattlesOfHour / stop.Battles);
        return string.Create(CultureInfo.InvariantCulture, $"| {stop.Name} | {stop.FirstLevel} to {stop.LastLevel} | {stop.Battles:0} | {Cells(hour)} | {Cells(stop.NextCost)} |");
    }

    private static string Cells(Materials materials) =>
        string.Create(CultureInfo.InvariantCulture, $"{Math.Round(materials.Gold / 100) * 100:N0} | {materials.Honeydrops:N0} | {materials.Scrolls:N0}");

    private static bool AreClose(string planned, string actual)
    {
        var (one, other) = (NumbersOf(planned), NumbersOf(actual));
        // The allowed gap grows with the planned figure: 1000 may be off by 151. The added 1 keeps
        // small figures from being reported for rounding alone.
        return one.Count == other.Count && one.Zip(other).All(pair => Math.Abs(pair.First - pair.Second) <= 1 + Tolerance * pair.First);
    }

    /// <summary>
    /// Commas go first, or `1,200` would be read as 1 and 200.
    /// </summary>
    private static List<double> NumbersOf(string row) =>
        [.. Number().Matches(row.Replace(",", "")).Select(number => double.Parse(number.Value, CultureInfo.InvariantCulture))];

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Number();
}
