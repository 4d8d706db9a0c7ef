using Zelk.Graphics;
using Zelk.Maths;

namespace Zelk.Texts;

/// <summary>A drawn glyph on its texture.</summary>
/// <param name="Texture">The page it lies on; none for blanks.</param>
/// <param name="TexCoords">Top left to lower right.</param>
/// <param name="Left">Pixels from the pen to its left edge.</param>
/// <param name="Top">Pixels from the baseline up to its upper edge.</param>
/// <param name="Width">In pixels.</param>
/// <param name="Height">In pixels.</param>
internal readonly record struct GlyphPicture(Texture? Texture, Rect TexCoords, float Left, float Top, float Width, float Height);

/// <summary>Keeps drawn glyphs on textures that fill up as texts ask for them.</summary>
internal static class GlyphAtlas
{
    private const int PageSize = 1024;
    private const int Gap = 1;

    private static readonly Dictionary<(Font, int Glyph, int Pixels, int Outline), GlyphPicture> Pictures = [];
    private static Texture? page;
    private static int x, y, rowHeight;

    /// <param name="font">Whose glyph.</param>
    /// <param name="glyph">Its number in the font.</param>
    /// <param name="pixels">The em size it is drawn at.</param>
    /// <param name="outline">How far the picture reaches beyond the letter, in quarters of a pixel.</param>
    public static GlyphPicture Get(Font font, int glyph, int pixels, int outline)
    {
        var key = (font, glyph, pixels, outline);
        if (!Pictures.TryGetValue(key, out var picture)) Pictures[key] = picture = Draw(font, glyph, pixels, outline / 4f);
        return picture;
    }

    private static GlyphPicture Draw(Font font, int glyph, int pixels, float outline)
    {
        var (coverage, width, height, left, top) = font.Draw(glyph, pixels);
        if (width == 0) return default;
        if (outline > 0)
        {
            var reach = (int)MathF.Ceiling(outline) + 1;
            coverage = Spread(coverage, width, height, outline, reach);
            (width, height, left, top) = (width + 2 * reach, height + 2 * reach, left - reach, top - reach);
        }
        var (texture, atX, atY) = MakeRoom(width, height);
        var target = texture.Pixels!;
        for (var row = 0; row < height; row++)
            for (var column = 0; column < width; column++)
                target.AsSpan(((atY + row) * PageSize + atX + column) * 4, 4).Fill(coverage[row * width + column]);
        texture.MarkChanged(atY, height);
        const float Unit = 1f / PageSize;
        return new(texture, new(atX * Unit, atY * Unit, width * Unit, height * Unit), left, -top, width, height);
    }

    // Every pixel takes the strongest coverage within reach; the rim is softened by its distance.
    private static byte[] Spread(byte[] source, int width, int height, float radius, int reach)
    {
        var (newWidth, newHeight) = (width + 2 * reach, height + 2 * reach);
        var spread = new byte[newWidth * newHeight];
        for (var dy = -reach; dy <= reach; dy++)
            for (var dx = -reach; dx <= reach; dx++)
            {
                var strength = Math.Clamp(radius + 0.5f - MathF.Sqrt(dx * dx + dy * dy), 0, 1);
                if (strength <= 0) continue;
                var factor = (int)(strength * 256);
                for (var row = 0; row < height; row++)
                {
                    var from = source.AsSpan(row * width, width);
                    var to = spread.AsSpan((row + reach + dy) * newWidth + reach + dx, width);
                    for (var i = 0; i < width; i++)
                    {
                        var value = (byte)(from[i] * factor >> 8);
                        if (value > to[i]) to[i] = value;
                    }
                }
            }
        return spread;
    }

    private static (Texture, int X, int Y) MakeRoom(int width, int height)
    {
        if (width + Gap > PageSize || height + Gap > PageSize) throw new InvalidOperationException("A glyph is larger than a texture.");
        if (x + width + Gap > PageSize) (x, y, rowHeight) = (0, y + rowHeight, 0);
        if (page == null || y + height + Gap > PageSize)
        {
            page = new Texture("Glyphs", PageSize, PageSize) { Pixels = new byte[PageSize * PageSize * 4] };
            (x, y, rowHeight) = (0, 0, 0);
        }
        var place = (page, x, y);
        x += width + Gap;
        rowHeight = Math.Max(rowHeight, height + Gap);
        return place;
    }
}
