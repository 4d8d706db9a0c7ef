/*
 * Packs glyph bitmaps side by side into one square texture, on shelves stacked from the top down.
 * Add asks Find for a shelf with room, claims the next stretch of it and has Copy write the pixels
 * there. A null result sends GlyphAtlas on to its next page. Clear drops the shelves but leaves
 * the pixels, so Copy wipes the ground before writing.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Zelk.Graphics;

namespace Zelk.Glyphs;

/// <summary>One texture of the glyph atlas, filled in shelves from the top.</summary>
internal sealed class GlyphPage(int number)
{
    private const int Size = 2048;

    // A clear edge of one pixel, so that turned and scaled glyphs stay smooth and don't catch their neighbours.
    private const int Edge = 1;

    private readonly List<Shelf> shelves = [];
    private int used;

    private Texture Texture { get; } = new($"Glyphs {number}", Size, Size) { Pixels = new byte[Size * Size * 4] };

    public void Clear()
    {
        // Images handed out earlier now point at places that will be overwritten, so the caller
        // must drop them as well, as GlyphAtlas.Clear does.
        shelves.Clear();
        used = 0;
    }

    /// <returns>Null when the page is full.</returns>
    public GlyphImage? Add(GlyphBitmap bitmap)
    {
        var width = bitmap.Width + 2 * Edge;
        var height = bitmap.Height + 2 * Edge;
        if (Find(width, height) is not { } shelf) return null;
        var at = (X: shelf.Used, Y: shelf.Top);
        shelf.Used += width;
        Copy(bitmap, at.X, at.Y, width, height);
        // Positions run up but texture rows run down: Min is the lower left, TexMin the upper
        // left. An 8 by 12 bitmap with Left 2 and Top 10 gives Min (1, -3) and Max (11, 11).
        var min = new Vector2(bitmap.Left - Edge, bitmap.Top + Edge - height);
        return new(Texture, min, min + new Vector2(width, height),
            new Vector2(at.X, at.Y) / Size, new Vector2(at.X + width, at.Y + height) / Size);
    }

    private Shelf? Find(int width, int height)
    {
        Shelf? best = null;
        foreach (var shelf in shelves)
            if (shelf.Height >= height && Size - shelf.Used >= width && (best == null || shelf.Height < best.Height))
                best = shelf;
        // A height of 40 accepts shelves up to 52. A taller one wastes room and is taken just when
        // no new shelf can be opened.
        var isSnug = best != null && best.Height <= height + height / 4 + 2;
        if (isSnug || width > Size || Size - used < height) return best;
        // The spare eighth lets slightly taller glyphs join later: 40 opens a shelf of 45.
        var opened = new Shelf(used, Math.Min(height + height / 8, Size - used));
        used += opened.Height;
        shelves.Add(opened);
        return opened;
    }

    // What lay around it before the page was used anew would shine through at its border.
    private void Copy(GlyphBitmap bitmap, int left, int top, int width, int height)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(Texture.Pixels.AsSpan());
        var (firstColumn, lastColumn) = (Math.Max(left - 1, 0), Math.Min(left + width, Size - 1));
        var (firstRow, lastRow) = (Math.Max(top - 1, 0), Math.Min(top + height, Size - 1));
        for (var y = firstRow; y <= lastRow; y++)
        {
            // The extra ring reaches no farther than the neighbours' own clear edges, so their
            // coverage survives.
            pixels[(y * Size + firstColumn)..(y * Size + lastColumn + 1)].Clear();
            var line = y - top - Edge;
            if (line < 0 || line >= bitmap.Height) continue;
            var row = pixels.Slice(y * Size + left + Edge, bitmap.Width);
            var coverage = bitmap.Coverage.AsSpan(line * bitmap.Width, bitmap.Width);
            for (var x = 0; x < coverage.Length; x++)
                row[x] = coverage[x] * 0x01010101u;
        }
        Texture.MarkChanged(firstRow, lastRow - firstRow + 1);
    }

    private sealed class Shelf(int top, int height)
    {
        public int Top => top;

        public int Height => height;

        public int Used { get; set; }
    }
}
