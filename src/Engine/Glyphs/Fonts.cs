using System.Globalization;
using System.Text;
using Zelk.Assets;
using Zelk.Frames;

namespace Zelk.Glyphs;

/// <summary>
/// The fonts of the game by name. Each line of fonts.txt is one: its name, then the files it takes its characters from, the first that
/// has one, each with ":scale" where its letters are too small or too large beside the others.
/// </summary>
public static class Fonts
{
    /// <summary>The font of labels that name none or an unknown one.</summary>
    public const string Default = "Text";

    private static readonly Dictionary<string, FontFace> Faces = [];
    private static readonly Dictionary<string, Font> Known = [];

    /// <summary>Reads a file of the fonts' folder; null when there is none. Setting it forgets all fonts read before.</summary>
    public static Func<string, byte[]?> Read
    {
        get;
        set
        {
            field = value;
            Faces.Clear();
            Known.Clear();
        }
    } = static name => BuiltInAssets.Files.Read("fonts/" + name) ?? BuiltInAssets.Shipped.Read("fonts/" + name);

    /// <summary>Whether a font can show a character. What it lacks is drawn as a box.</summary>
    public static bool Has(string font, char character) => Get(font).Has(character);

    internal static Font Get(string name)
    {
        if (Known.Count == 0) ReadList();
        if (Known.TryGetValue(name.Length == 0 ? Default : name, out var font)) return font;
        EngineLog.Error($"There is no font \"{name}\"");
        return Known[name] = Known[Default];
    }

    private static void ReadList()
    {
        Known[Default] = new([]);
        foreach (var line in Encoding.UTF8.GetString(Read("fonts.txt") ?? []).Split('\n'))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length > 1) Known[words[0]] = new([.. words[1..].Select(ReadPart)]);
        }
        if (Known[Default].IsEmpty) EngineLog.Error("There is no font: texts stay invisible");
    }

    private static Font.Part ReadPart(string word)
    {
        var colon = word.IndexOf(':');
        var name = colon < 0 ? word : word[..colon];
        if (!Faces.TryGetValue(name, out var face))
            Faces[name] = face = new(Read(name + ".ttf") ?? throw new FileNotFoundException($"There is no font file {name}.ttf"));
        return new(face, colon < 0 ? 1 : float.Parse(word[(colon + 1)..], CultureInfo.InvariantCulture));
    }
}
