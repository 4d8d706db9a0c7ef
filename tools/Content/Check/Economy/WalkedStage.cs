using System.Globalization;

namespace Zelk.Content.Checks;

/// <summary>How strong players were who came to a stage by what play gives: a row of the road in docs/economy.md, which tools/Road draws.</summary>
public sealed record WalkedStage(string Name, double Health, double Attack)
{
    private const string FirstColumn = "| On the road ";

    /// <param name="repository">Its folder.</param>
    /// <returns>None where tables are checked alone; null if the document has no such table.</returns>
    public static IReadOnlyList<WalkedStage>? Read(string repository)
    {
        var book = Path.Combine(repository, "docs", "economy.md");
        if (!File.Exists(book)) return [];
        var rows = File.ReadLines(book).SkipWhile(line => !line.StartsWith(FirstColumn)).TakeWhile(line => line.StartsWith('|')).Select(CellsOf).ToList();
        if (rows is not [var columns, _, _, ..]) return null;
        var stages = new List<WalkedStage>();
        foreach (var cells in rows.Skip(2))
        {
            if (NumberIn(cells, nameof(Health)) is not { } health || NumberIn(cells, nameof(Attack)) is not { } attack) return null;
            stages.Add(new(cells[1], health, attack));
        }
        return stages;

        double? NumberIn(string[] cells, string column) =>
            double.TryParse(cells.ElementAtOrDefault(Array.IndexOf(columns, column)), NumberStyles.Number, CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    private static string[] CellsOf(string line) => [.. line.Split('|').Select(cell => cell.Trim())];
}
