using System.Globalization;

namespace Zelk.Content.Rows;

/// <summary>Text ids that belong to one file of texts.</summary>
/// <param name="Owner">The feature, which the file is named after.</param>
public sealed record TextRange(string Owner, int First, int Last)
{
    private const string Start = "ids ";

    public bool Has(int id) => id >= First && id <= Last;

    public bool Overlaps(TextRange other) => First <= other.Last && other.First <= Last;

    /// <summary>Reads a file's first line, such as `ids 1925000-1925999, 1230000-1239999`.</summary>
    public static List<TextRange> ReadLine(string owner, string line) =>
        !line.StartsWith(Start) ? [] :
        [
            .. line[Start.Length..].Split(',').Select(range => range.Split('-')).Where(ends => ends.Length == 2)
                .Select(ends => new TextRange(owner, Number(ends[0]), Number(ends[1]))),
        ];

    public override string ToString() => $"{First}-{Last}";

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
