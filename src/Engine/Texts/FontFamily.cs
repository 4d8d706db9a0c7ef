using Zelk.Assets;
using Zelk.Frames;

namespace Zelk.Texts;

/// <summary>Fonts that stand in for each other: a character comes from the first that has it.</summary>
public sealed class FontFamily
{
    private const string List = "fonts/fonts.txt";

    private static readonly Dictionary<string, FontFamily> Known = [];
    private static readonly Dictionary<string, Font> Fonts = [];

    private readonly Face[] faces;

    private FontFamily(string name, Face[] faces)
    {
        Name = name;
        this.faces = faces;
    }

    /// <param name="Font">The font.</param>
    /// <param name="Scale">Brings its letters to the height of the family's others.</param>
    public readonly record struct Face(Font Font, float Scale);

    public string Name { get; }

    /// <summary>The family of that name; "Text" when there is none.</summary>
    public static FontFamily Find(string name)
    {
        if (Known.Count == 0) Load();
        if (Known.TryGetValue(name, out var family)) return family;
        EngineLog.Error($"There is no font \"{name}\"");
        return Known[name] = Known["Text"];
    }

    public Face FaceOf(int character, out int glyph)
    {
        foreach (var face in faces)
            if ((glyph = face.Font.GlyphOf(character)) != 0)
                return face;
        glyph = 0;
        return faces[0];
    }

    // A line for each family: its name, then its fonts, each with ":scale" where needed.
    private static void Load()
    {
        foreach (var line in new AssetPlace(FontFiles, List, "fonts").Text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            Known[words[0]] = new(words[0], [.. words[1..].Select(word =>
            {
                var parts = word.Split(':');
                return new Face(LoadFont(parts[0]), parts.Length > 1 ? float.Parse(parts[1], System.Globalization.CultureInfo.InvariantCulture) : 1);
            })]);
        }
    }

    // Tests may have content of their own; the fonts are always the game's.
    private static IAssetFiles FontFiles => BuiltInAssets.Files.Has(List) ? BuiltInAssets.Files : BuiltInAssets.Shipped;

    private static Font LoadFont(string name)
    {
        if (!Fonts.TryGetValue(name, out var font))
            Fonts[name] = font = new(name, new AssetPlace(FontFiles, $"fonts/{name}.ttf", name).Bytes);
        return font;
    }
}
