using System.Globalization;

namespace Zelk.Content.Checks;

/// <summary>How strong players were who came to a stage by what play gives: a row of the road in docs/economy.md, which tools/Road draws.</summary>
public sealed record WalkedStage(string Name, double Health, double Attack)
{
    private const string FirstColumn = "| On the road ";

    public static IEnumerable<WalkedStage> Read(string root)
    {
        var book = Path.Combine(root, "..", "docs", "economy.md");
        // Tables may be checked alone.
        if (!File.Exists(book)) return [];
        var lines = File.ReadAllLines(book).ToList();
        var columns = CellsOf(lines.Find(line => line.StartsWith(FirstColumn)) ?? "");
        var (health, attack) = (Array.IndexOf(columns, "Health"), Array.IndexOf(columns, "Attack"));
        return lines.SkipWhile(line => !line.StartsWith(FirstColumn)).Skip(2).TakeWhile(line => line.StartsWith('|'))
            .Select(CellsOf).Select(cells => new WalkedStage(cells[1], NumberOf(cells[health]), NumberOf(cells[attack])));
    }

    private static string[] CellsOf(string line) => [.. line.Split('|').Select(cell => cell.Trim())];

    private static double NumberOf(string cell) => double.Parse(cell, NumberStyles.Number, CultureInfo.InvariantCulture);
}
