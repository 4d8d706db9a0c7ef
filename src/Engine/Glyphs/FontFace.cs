using static StbTrueTypeSharp.StbTrueType;

namespace Zelk.Glyphs;

/// <summary>One TrueType file: its glyphs, their measures as fractions of the font size, and their pictures.</summary>
internal sealed unsafe class FontFace
{
    private const int MissingIndex = 0;

    private static int count;

    private readonly stbtt_fontinfo info;
    private readonly float perUnit;
    private readonly Dictionary<(int, int), float> kernings = [];

    public FontFace(byte[] file)
    {
        info = CreateFont(file, 0) ?? throw new InvalidDataException("The file is no TrueType font.");
        perUnit = stbtt_ScaleForMappingEmToPixels(info, 1);
        Number = count++;
        int bottom = 0, top = 0;
        if (stbtt_GetCodepointBox(info, 'H', null, &bottom, null, &top) != 0) Middle = (bottom + top) * perUnit / 2;
    }

    /// <summary>Tells faces apart in the glyph atlas.</summary>
    public int Number { get; }

    /// <summary>How far the middle of a capital lies above the baseline. Lines are centred on it, so that text sits in the middle of its button whatever the font.</summary>
    public float Middle { get; } = 0.37f;

    /// <returns>Null when the file has no such character.</returns>
    public Glyph? Find(int rune, float scale)
    {
        var index = stbtt_FindGlyphIndex(info, rune);
        return index == 0 ? null : Measure(index, scale);
    }

    /// <summary>What stands for characters that the file lacks: its own sign for that, or an empty box.</summary>
    public Glyph Missing => Measure(MissingIndex, 1);

    /// <summary>What two neighbours add to their distance; mostly below 0.</summary>
    public float Kerning(Glyph left, Glyph right)
    {
        var pair = (left.Index, right.Index);
        if (kernings.TryGetValue(pair, out var kerning)) return kerning;
        return kernings[pair] = stbtt_GetGlyphKernAdvance(info, left.Index, right.Index) * perUnit;
    }

    /// <summary>Draws a glyph at a size in pixels, moved right by a part of a pixel.</summary>
    public GlyphBitmap Draw(Glyph glyph, float size, float shift)
    {
        int left, top, right, bottom;
        var scale = perUnit * size;
        stbtt_GetGlyphBitmapBoxSubpixel(info, glyph.Index, scale, scale, shift, 0, &left, &top, &right, &bottom);
        var bitmap = new GlyphBitmap(left, -top, Math.Max(0, right - left), Math.Max(0, bottom - top));
        if (bitmap.IsEmpty) return glyph.Index == MissingIndex ? GlyphBitmap.Box(glyph.Advance * size, Middle * 2 * size) : bitmap;
        fixed (byte* coverage = bitmap.Coverage)
            stbtt_MakeGlyphBitmapSubpixel(info, coverage, bitmap.Width, bitmap.Height, bitmap.Width, scale, scale, shift, 0, glyph.Index);
        return bitmap;
    }

    private Glyph Measure(int index, float scale)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(info, index, &advance, &bearing);
        return new(this, index, scale, advance * perUnit * scale);
    }
}
