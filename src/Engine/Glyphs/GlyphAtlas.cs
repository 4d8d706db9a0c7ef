using Zelk.Platform;

namespace Zelk.Glyphs;

/// <summary>The pictures of all glyphs in use, drawn on demand at the size in pixels they are shown at.</summary>
internal static class GlyphAtlas
{
    /// <summary>Larger text is stretched, in pixels.</summary>
    public const int LargestSize = 256;

    // In quarters of a pixel; with it, the largest glyph still fits its page.
    private const int LargestGrowth = 64 * 4;

    private const int MostPages = 4;

    // While the window is being resized, text is stretched; it is drawn anew once the size has settled.
    private const int FramesToSettle = 6;

    private static readonly Dictionary<Key, GlyphImage> Images = [];
    private static readonly List<GlyphPage> Pages = [];
    private static readonly GlyphImage Blank = new(null, default, default, default, default);
    private static int page;
    private static float lastScale;
    private static int settledFrames;

    /// <summary>Pixels per design unit that glyphs are drawn for.</summary>
    public static float Density { get; private set; } = Display.Scale;

    /// <summary>Grows when all images became invalid.</summary>
    public static int Version { get; private set; }

    /// <summary>Once a frame, before any text is drawn: follows the window's size and starts anew when the atlas has grown too large.</summary>
    /// <returns>True when all images became invalid.</returns>
    public static bool Refresh()
    {
        var scale = Display.Scale;
        settledFrames = scale == lastScale ? settledFrames + 1 : 0;
        lastScale = scale;
        var isStale = scale != Density && (settledFrames >= FramesToSettle || Images.Count == 0);
        if (!isStale && page < MostPages) return false;
        Density = scale;
        Clear();
        return true;
    }

    public static void Clear()
    {
        Images.Clear();
        foreach (var full in Pages)
            full.Clear();
        page = 0;
        Version++;
    }

    /// <param name="size">The font size in pixels, up to <see cref="LargestSize"/>.</param>
    /// <param name="shift">Moves the glyph right, in quarters of a pixel.</param>
    /// <param name="growth">Makes it thicker on all sides, in quarters of a pixel.</param>
    public static GlyphImage Get(Glyph glyph, int size, int shift, int growth)
    {
        growth = Math.Min(growth, LargestGrowth);
        var key = new Key(glyph.Face.Number, glyph.Index, size, shift, growth);
        if (Images.TryGetValue(key, out var image)) return image;
        var bitmap = glyph.Face.Draw(glyph, size, shift / 4f);
        if (bitmap.IsEmpty) return Images[key] = Blank;
        // An outline is asked for first, the letter on top of it next.
        var plain = key with { Growth = 0 };
        if (growth > 0 && !Images.ContainsKey(plain)) Images[plain] = Add(bitmap);
        return Images[key] = Add(bitmap.Grow(growth / 4f));
    }

    private static GlyphImage Add(GlyphBitmap bitmap)
    {
        while (true)
        {
            if (page == Pages.Count) Pages.Add(new(page));
            if (Pages[page].Add(bitmap) is { } image) return image;
            page++;
        }
    }

    private readonly record struct Key(int Face, int Index, int Size, int Shift, int Growth);
}
