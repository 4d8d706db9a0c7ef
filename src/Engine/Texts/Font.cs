using System.Runtime.InteropServices;
using StbTrueTypeSharp;

namespace Zelk.Texts;

/// <summary>One TrueType font. Sizes are heights of the em box; measures are fractions of it.</summary>
public sealed unsafe class Font
{
    private readonly StbTrueType.stbtt_fontinfo info = new();
    private readonly float emScale;
    private readonly Dictionary<int, int> glyphs = [];
    private readonly Dictionary<int, float> advances = [];

    public Font(string name, byte[] file)
    {
        Name = name;
        // The font is read in place for the life of the process.
        var data = (byte*)NativeMemory.Alloc((nuint)file.Length);
        file.CopyTo(new Span<byte>(data, file.Length));
        if (StbTrueType.stbtt_InitFont(info, data, 0) == 0) throw new InvalidDataException($"\"{name}\" is no TrueType font.");
        emScale = StbTrueType.stbtt_ScaleForMappingEmToPixels(info, 1);
    }

    public string Name { get; }

    /// <returns>0 when the font has no picture for the character.</returns>
    public int GlyphOf(int character)
    {
        if (!glyphs.TryGetValue(character, out var glyph))
            glyphs[character] = glyph = StbTrueType.stbtt_FindGlyphIndex(info, character);
        return glyph;
    }

    public float AdvanceOf(int glyph)
    {
        if (advances.TryGetValue(glyph, out var advance)) return advance;
        int width, bearing;
        StbTrueType.stbtt_GetGlyphHMetrics(info, glyph, &width, &bearing);
        return advances[glyph] = width * emScale;
    }

    public float KerningOf(int left, int right) => StbTrueType.stbtt_GetGlyphKernAdvance(info, left, right) * emScale;

    /// <summary>Draws a glyph at a size in pixels.</summary>
    /// <returns>Its coverage in rows from the top, and where its upper left lies: right of the pen and, in y, below the baseline.</returns>
    internal (byte[] Coverage, int Width, int Height, int Left, int Top) Draw(int glyph, float pixels)
    {
        var scale = emScale * pixels;
        int left, top, right, bottom;
        StbTrueType.stbtt_GetGlyphBitmapBox(info, glyph, scale, scale, &left, &top, &right, &bottom);
        var (width, height) = (right - left, bottom - top);
        if (width <= 0 || height <= 0) return ([], 0, 0, 0, 0);
        var coverage = new byte[width * height];
        fixed (byte* target = coverage)
            StbTrueType.stbtt_MakeGlyphBitmap(info, target, width, height, width, scale, scale, glyph);
        return (coverage, width, height, left, top);
    }
}
