using System.Globalization;

namespace Zelk.Content.Rows;

/// <summary>The first text id of each column whose texts stand in the recipe itself; a row's text has that number plus the row's id.</summary>
internal static class TextRanges
{
    public static Dictionary<string, int> Read(string path) => File.ReadLines(path)
        .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .Where(parts => parts.Length == 2)
        .ToDictionary(parts => parts[0], parts => int.Parse(parts[1], CultureInfo.InvariantCulture));
}
