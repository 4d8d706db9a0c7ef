using System.Globalization;
using System.Text;

namespace Zelk.Glyphs;

/// <summary>Font files that stand in for each other: a character comes from the first that has it.</summary>
internal sealed class Font(Font.Part[] parts)
{
    private readonly Dictionary<int, Glyph?> glyphs = [];

    /// <param name="Face">A font file.</param>
    /// <param name="Scale">Brings its letters to the height of the others.</param>
    public readonly record struct Part(FontFace Face, float Scale);

    public bool IsEmpty => parts.Length == 0;

    /// <summary>How far the middle of a capital lies above the baseline, as a fraction of the font size.</summary>
    public float Middle { get; } = parts.Length > 0 ? parts[0].Face.Middle * parts[0].Scale : 0.37f;

    /// <returns>The character, or the box that stands for an unknown one; null only without any font.</returns>
    public Glyph? Find(int rune)
    {
        if (glyphs.TryGetValue(rune, out var known)) return known;
        if (FindOwn(rune) is { } glyph) return glyphs[rune] = glyph;
        if (IsEmpty) return glyphs[rune] = null;
        return glyphs[rune] = IsUnseen(rune) ? FindOwn(' ')! with { Advance = 0 } : parts[^1].Face.Missing;
    }

    public bool Has(int rune) => FindOwn(rune) != null;

    private Glyph? FindOwn(int rune)
    {
        foreach (var (face, scale) in parts)
            if (face.Find(rune, scale) is { } glyph)
                return glyph;
        return null;
    }

    /// <summary>Joiners, marks of direction and the like tell how others are written.</summary>
    private static bool IsUnseen(int rune) => rune is >= 0xFE00 and <= 0xFE0F
        || Rune.TryCreate(rune, out var character) && Rune.GetUnicodeCategory(character) is UnicodeCategory.Control or UnicodeCategory.Format;
}
