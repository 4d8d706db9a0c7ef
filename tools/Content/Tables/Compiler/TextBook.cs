using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Zelk.Content.Rows;

/// <summary>The player's texts in every language, by id.</summary>
public sealed class TextBook
{
    /// <summary>Names of the languages in the order in which the recipes give their texts.</summary>
    public static readonly string[] Languages = ["EN", "CNS"];

    private static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly SortedDictionary<int, string[]> texts = [];
    private readonly Dictionary<(int Range, string First, string Last), int> known = [];

    /// <summary>Reads lines such as `1000202 | Confirm | 确定`. In a text `\n` starts a new line and `\s` is a space at its end.</summary>
    public void Read(string path)
    {
        var number = 0;
        foreach (var line in File.ReadLines(path))
        {
            number++;
            if (line.Trim().Length == 0 || line.StartsWith("//"))
                continue;
            var place = $"{Path.GetFileName(path)}:{number}";
            var parts = line.Split(RowRecipe.Separator).Select(part => part.Trim()).ToArray();
            if (parts.Length != Languages.Length + 1 || !int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out var id))
                throw new RecipeException(place, $"A text is 'id{RowRecipe.Separator}{string.Join(RowRecipe.Separator, Languages)}'.");
            if (!texts.TryAdd(id, parts[1..]))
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
    public int Add(int range, int row, string[] text)
    {
        if (known.TryGetValue((range, text[0], text[^1]), out var id))
            return id;
        id = range + row;
        if (!texts.TryAdd(id, text))
            throw new FormatException($"Text {id} is taken.");
        known.Add((range, text[0], text[^1]), id);
        return id;
    }

    /// <returns>The text table: an array of rows with a text for each language.</returns>
    public string ToJson()
    {
        var json = new StringBuilder("[\n");
        foreach (var (id, text) in texts)
        {
            var languages = Languages.Zip(text, (language, words) => $"\"{language}\":{JsonSerializer.Serialize(words.Replace("\\n", "\n").Replace("\\s", " "), Plain)}");
            json.Append(CultureInfo.InvariantCulture, $"{{\"ID\":{id},\"dataDic\":{{{string.Join(',', languages)}}}}},\n");
        }
        json.Length -= 2;
        return json.Append("\n]\n").ToString();
    }
}
