namespace Zelk.Content.Rooms;

/// <summary>Rooms of one kind, such as `Hard_Normal_S`: every land gets those numbers of them.</summary>
/// <param name="Layouts">The file of layouts that they are made from.</param>
/// <param name="Late">The numbers of those that only come late in a battle.</param>
public sealed record RoomPlan(string Kind, int First, int Last, string Layouts, IReadOnlySet<int> Late)
{
    public string Difficulty => Kind.Split('_')[0] is "Hard" or "Abyss" ? Kind.Split('_')[0] : "Normal";

    public string Folder => Difficulty == "Normal" ? "MainStage" : Difficulty + "Stage";

    public int Height => Kind[^1] switch { 'S' => 14, 'M' => 21, _ => 28 };

    public bool EndsWithBoss => Kind.EndsWith("Boss_L");

    public static List<RoomPlan> ReadFile(string path) =>
        [.. Rows(path).Skip(1).Select(static row => new RoomPlan(row[0], int.Parse(row[1].Split("..")[0]), int.Parse(row[1].Split("..")[1]), row[2], Numbers(row.ElementAtOrDefault(3) ?? "")))];

    private static HashSet<int> Numbers(string cell) => [.. cell.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];

    /// <summary>The lines of a table whose cells are parted by bars.</summary>
    internal static IEnumerable<string[]> Rows(string path) =>
        File.ReadLines(path).Where(static line => line.Length > 0 && !line.StartsWith('#')).Select(static line => line.Split('|', StringSplitOptions.TrimEntries));
}
