using System.Globalization;

namespace Zelk.Content.Checks;

/// <summary>How strong players were who came to a stage by what play gives: a row of the road in docs/economy.md, which tools/Road draws.</summary>
public sealed record WalkedStage(string Name, double Level, double Power, double Health, double Attack)
{
    private const string FirstColumn = "| On the road ";

    /// <param name="repository">Its folder.</param>
    public static IEnumerable<WalkedStage> Read(string repository)
    {
        var book = Path.Combine(repository, "docs", "economy.md");
        // Tables may be checked alone.
        if (!File.Exists(book)) return [];
        var lines = File.ReadAllLines(book).ToList();
        var columns = CellsOf(lines.Find(line => line.StartsWith(FirstColumn)) ?? "");
        return lines.SkipWhile(line => !line.StartsWith(FirstColumn)).Skip(2).TakeWhile(line => line.StartsWith('|')).Select(CellsOf)
            .Select(cells => new WalkedStage(cells[1], NumberIn(cells, "Level"), NumberIn(cells, "Power"), NumberIn(cells, "Health"), NumberIn(cells, "Attack")));

        double NumberIn(string[] cells, string column) => double.Parse(cells[Array.IndexOf(columns, column)], NumberStyles.Number, CultureInfo.InvariantCulture);
    }

    private static string[] CellsOf(string line) => [.. line.Split('|').Select(cell => cell.Trim())];
}
