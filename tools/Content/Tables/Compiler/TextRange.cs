using System.Globalization;
using System.Text.RegularExpressions;

namespace Zelk.Content.Rows;

/// <summary>Text ids that belong to one file of texts.</summary>
/// <param name="Owner">The feature, which the file is named after.</param>
public sealed partial record TextRange(string Owner, int First, int Last)
{
    public bool Has(int id) => id >= First && id <= Last;

    public bool Overlaps(TextRange other) => First <= other.Last && other.First <= Last;

    /// <summary>Reads a file's first line, such as `ids 1925000-1925999, 1230000-1239999`.</summary>
    /// <returns>None when the line is no such list.</returns>
    public static List<TextRange> ReadLine(string owner, string line) =>
        !Ids().IsMatch(line) ? [] : [.. Range().Matches(line).Select(range => new TextRange(owner, Number(range.Groups[1]), Number(range.Groups[2])))];

    public override string ToString() => $"{First}-{Last}";

    private static int Number(Group digits) => int.Parse(digits.ValueSpan, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^ids \d{1,9}-\d{1,9}(, \d{1,9}-\d{1,9})*$")]
    private static partial Regex Ids();

    [GeneratedRegex(@"(\d+)-(\d+)")]
    private static partial Regex Range();
}
