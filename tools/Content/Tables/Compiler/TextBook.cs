using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Zelk.Content.Rows;

/// <summary>The player's texts in every language, by feature and id.</summary>
public sealed class TextBook
{
    /// <summary>Names of the languages in the order in which the recipes give their texts.</summary>
    public static readonly string[] Languages = ["EN", "CNS"];

    private static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly SortedDictionary<string, SortedDictionary<int, string[]>> features = new(StringComparer.Ordinal);
    private readonly Dictionary<int, string> owners = [];
    private readonly List<TextRange> ranges = [];
    private readonly Dictionary<(int Range, string First, string Last), int> known = [];

    /// <summary>The features that have texts.</summary>
    public IEnumerable<string> Features => features.Keys;

    /// <summary>
    /// Reads a feature's texts: its ids in the first line, then lines such as `1000202 | Confirm | 确定`.
    /// In a text `\n` starts a new line and `\s` is a space at its end.
    /// </summary>
    public void Read(string path)
    {
        var feature = Path.GetFileNameWithoutExtension(path);
        var lines = File.ReadAllLines(path);
        var own = TextRange.ReadLine(feature, lines.FirstOrDefault() ?? "");
        if (own.Count == 0)
            throw new RecipeException(Path.GetFileName(path) + ":1", "The first line gives the file's own ids, such as 'ids 1925000-1925999'.");
        foreach (var range in own)
        {
            if (ranges.Find(range.Overlaps) is { } other)
                throw new RecipeException(Path.GetFileName(path) + ":1", $"{range} overlaps {other} of {other.Owner}.txt.");
            ranges.Add(range);
        }

        foreach (var (index, line) in lines.Index().Skip(1))
        {
            if (line.Trim().Length == 0 || line.StartsWith("//"))
                continue;
            var place = $"{Path.GetFileName(path)}:{index + 1}";
            var parts = line.Split(RowRecipe.Separator).Select(part => part.Trim()).ToArray();
            if (parts.Length != Languages.Length + 1 || !int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out var id))
                throw new RecipeException(place, $"A text is 'id{RowRecipe.Separator}{string.Join(RowRecipe.Separator, Languages)}'.");
            if (!own.Exists(range => range.Has(id)))
                throw new RecipeException(place, $"Text {id} is outside the file's own ids.");
            if (!TryAdd(feature, id, parts[1..]))
                throw new RecipeException(place, $"Text {id} stands here a second time.");
        }
    }

    /// <returns>The texts of a cell such as `Oak Bow / 橡木弓`, none for any other cell.</returns>
    public static string[]? Split(string cell)
    {
        var parts = cell.Split(" / ");
        return parts.Length == Languages.Length && parts[^1].Any(letter => letter > 0x2E80) ? parts : null;
    }

    /// <summary>Adds a row's text to the range of its column.</summary>
    /// <returns>The text's id: that of an earlier row of the column when it says the same.</returns>
    public int Add(string feature, int range, int row, string[] text)
    {
        if (known.TryGetValue((range, text[0], text[^1]), out var id))
            return id;
        id = range + row;
        if (!TryAdd(feature, id, text))
            throw new FormatException($"Text {id} is taken by {owners[id]}.");
        known.Add((range, text[0], text[^1]), id);
        return id;
    }

    /// <returns>A feature's part of the text table: an array of rows with a text for each language.</returns>
    public string ToJson(string feature)
    {
        var rows = features[feature].Select(text =>
        {
            var languages = Languages.Zip(text.Value, (language, words) => $"\"{language}\":{JsonSerializer.Serialize(words.Replace("\\n", "\n").Replace("\\s", " "), Plain)}");
            return $"{{\"ID\":{text.Key.ToString(CultureInfo.InvariantCulture)},\"dataDic\":{{{string.Join(',', languages)}}}}}";
        });
        return $"[\n{string.Join(",\n", rows)}\n]\n";
    }

    private bool TryAdd(string feature, int id, string[] text)
    {
        if (!owners.TryAdd(id, feature)) return false;
        if (!features.TryGetValue(feature, out var texts)) features.Add(feature, texts = []);
        texts.Add(id, text);
        return true;
    }
}
