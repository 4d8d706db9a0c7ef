/*
 * Turns a paint's text into two colours and three finish bytes, and packs them into the numbers
 * that vertices carry. Colour names are looked up in a palette that is loaded on first need and
 * shared by all paints until Statics clears it.
 */
using Zelk.Assets;
using Zelk.Frames;
using Zelk.Maths;

namespace Zelk.Graphics.Shapes;

/// <summary>What a solid is painted with: a colour, or one at its foot and one at its top, and a finish.</summary>
internal readonly record struct Paint(Color Foot, Color Top, byte Shine, byte Glow, byte Ripple)
{
    private static Dictionary<string, string>? named;

    /// <summary>
    /// Clearing makes the next named colour read the palette again; paints that were read before
    /// keep their colours.
    /// </summary>
    static Paint() => Statics.Register(typeof(Paint), () => named = null);

    /// <summary>Reads "moss", "#6AB04C", "moss>leaf" and, behind a slash, the finish: gloss, metal, glow or water.</summary>
    public static Paint Read(string text)
    {
        var slash = text.IndexOf('/');
        var finish = slash < 0 ? "" : text[(slash + 1)..];
        var colours = (slash < 0 ? text : text[..slash]).Split('>');
        var (shine, glow, ripple) = finish switch
        {
            "" => (20, 0, 0),
            "matt" => (0, 0, 0),
            "gloss" => (140, 0, 0),
            "metal" => (255, 0, 0),
            "glow" => (0, 255, 0),
            "warm" => (30, 90, 0),
            "water" => (90, 0, 255),
            _ => throw new FormatException($"there is no finish \"{finish}\""),
        };
        // A single colour is both first and last here, so foot and top become equal.
        return new(Find(colours[0]), Find(colours[^1]), (byte)shine, (byte)glow, (byte)ripple);
    }

    /// <summary>
    /// The top byte is cleared because Sculptor puts the light there.
    /// </summary>
    public uint At(float height) => Color.Lerp(Foot, Top, Math.Clamp(height, 0, 1)).Packed & 0xFFFFFF;

    /// <summary>
    /// Shine is in bits 8 to 15, glow in 16 to 23 and ripple in 24 to 31: metal gives 0xFF00.
    /// </summary>
    public uint Surface => (uint)(Shine << 8 | Glow << 16 | Ripple << 24);

    private static Color Find(string name)
    {
        // A text with # that doesn't parse is still tried as a palette name before it fails.
        if (name.StartsWith('#') && Color.TryParse(name, out var own)) return own;
        named ??= ReadPalette();
        return named.TryGetValue(name, out var text) && Color.TryParse(text, out var found) ? found
            : throw new FormatException($"there is no colour \"{name}\"");
    }

    // "name #RRGGBB" a line.
    private static Dictionary<string, string> ReadPalette() =>
        AssetLookup.Get<TextAsset>("ModelColors")?.Text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .Where(words => words.Length > 1).ToDictionary(words => words[0], words => words[1]) ?? [];
}
