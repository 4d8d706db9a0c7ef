namespace Zelk.Content.Rooms;

/// <summary>How a room is laid out, in signs: what they stand for, the land decides.</summary>
/// <param name="Landmarks">The land's landmarks that stand in it; empty for none.</param>
/// <param name="Rows">From the door on, as many as have something in them.</param>
/// <param name="Waves">Who comes in each wave, as a place's digit and a sign.</param>
public sealed record RoomLayout(string Landmarks, int WaveSeconds, IReadOnlyList<string> Rows, IReadOnlyList<IReadOnlyList<(char Place, char Sign)>> Waves)
{
    public const int Width = 17;
    private const int Half = 9;
    private const string LandmarkWord = "landmark ";
    private const string WaveWord = "wave ";

    /// <summary>All layouts of a file. Each begins with a line that says its idea; an empty line ends it.</summary>
    public static List<RoomLayout> ReadFile(string path) => [.. Paragraphs(File.ReadLines(path).Where(static line => !line.StartsWith('#') || line.Length is Half or Width)).Select(Read)];

    private static RoomLayout Read(List<string> lines)
    {
        var name = lines[0];
        var waves = lines.Where(static line => line.StartsWith(WaveWord)).Select(static line => line.Split(' ')).ToList();
        return new(
            name.StartsWith(LandmarkWord) ? name.Substring(LandmarkWord.Length, 2) : "",
            waves.Count > 0 ? int.Parse(waves[0][1]) : 0,
            [.. lines.Skip(1 + waves.Count).Select(row => Whole(row, name))],
            [.. waves.Select(static wave => wave.Skip(2).Select(static entry => (entry[0], entry[1])).ToArray())]);
    }

    // Half a row is mirrored.
    private static string Whole(string row, string name) => row.Length switch
    {
        Width => row,
        Half => row + string.Concat(row.Reverse().Skip(1)),
        _ => throw new FormatException($"\"{name}\" has a row of {row.Length} signs: {row}"),
    };

    private static IEnumerable<List<string>> Paragraphs(IEnumerable<string> lines)
    {
        var paragraph = new List<string>();
        foreach (var line in lines.Append(""))
            if (line.Length > 0)
            {
                paragraph.Add(line);
            }
            else if (paragraph.Count > 0)
            {
                yield return paragraph;
                paragraph = [];
            }
    }
}
