using System.Globalization;
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>Values by name, as recipes write them: "turn=20", "tint=#FF8800" or, for a switch, only its name.</summary>
internal sealed class Words(IReadOnlyDictionary<string, string> values)
{
    public static Words None { get; } = new(new Dictionary<string, string>());

    public static Words Read(IEnumerable<string> words) => new(words
        .Select(word => word.Split('=', 2))
        .ToDictionary(pair => pair[0], pair => pair.Length > 1 ? pair[1] : "yes"));

    public IReadOnlyDictionary<string, string> All => values;

    public bool Has(string name) => values.ContainsKey(name);

    public string Text(string name, string otherwise) => values.GetValueOrDefault(name, otherwise);

    public float Number(string name, float otherwise) =>
        values.TryGetValue(name, out var text) ? float.Parse(text, CultureInfo.InvariantCulture) : otherwise;

    /// <summary>A colour of the palette by its name, or one of its own as "#RRGGBB".</summary>
    public SKColor Colour(string name, SKColor otherwise) =>
        values.TryGetValue(name, out var text) ? Palette.Find(text) : otherwise;

    /// <summary>The edges that keep their size, "border=20" or "border=20,24,20,30": left, top, right, bottom.</summary>
    public float[] Border
    {
        get
        {
            if (!values.TryGetValue("border", out var text)) return [];
            var edges = text.Split(',').Select(edge => float.Parse(edge, CultureInfo.InvariantCulture)).ToArray();
            return edges.Length == 4 ? edges : [edges[0], edges[^1], edges[0], edges[^1]];
        }
    }
}
