using System.Numerics;

namespace Zelk.Glyphs;

/// <summary>How much of each pixel a glyph covers, 0 to 255, in rows from the top.</summary>
/// <param name="left">The first column's place right of the pen.</param>
/// <param name="top">The upper edge's height above the baseline.</param>
internal sealed class GlyphBitmap(int left, int top, int width, int height)
{
    public int Left => left;

    public int Top => top;

    public int Width => width;

    public int Height => height;

    public bool IsEmpty => width == 0 || height == 0;

    public byte[] Coverage { get; } = new byte[width * height];

    /// <summary>An empty box that stands on the baseline.</summary>
    /// <param name="advance">The room it has, its margins included.</param>
    /// <param name="height">Of a capital.</param>
    public static GlyphBitmap Box(float advance, float height)
    {
        const float Margin = 0.12f;
        const float Stroke = 0.1f;
        var margin = (int)MathF.Round(advance * Margin);
        var box = new GlyphBitmap(margin, (int)MathF.Round(height), Math.Max(3, (int)advance - 2 * margin), Math.Max(3, (int)MathF.Round(height)));
        var stroke = Math.Max(1, (int)MathF.Round(height * Stroke));
        for (var y = 0; y < box.Height; y++)
            for (var x = 0; x < box.Width; x++)
                if (Math.Min(Math.Min(x, box.Width - 1 - x), Math.Min(y, box.Height - 1 - y)) < stroke)
                    box.Coverage[y * box.Width + x] = byte.MaxValue;
        return box;
    }

    /// <summary>The same shape grown by a number of pixels on all sides, with round corners: outlines and bold letters.</summary>
    public GlyphBitmap Grow(float radius)
    {
        if (IsEmpty || radius <= 0) return this;
        var reach = (int)MathF.Ceiling(radius);
        var grown = new GlyphBitmap(left - reach, top + reach, width + 2 * reach, height + 2 * reach);
        var stride = width + 4 * reach + Vector<byte>.Count;
        var source = new byte[stride * (height + 4 * reach)];
        for (var y = 0; y < height; y++)
            Coverage.AsSpan(y * width, width).CopyTo(source.AsSpan((y + 2 * reach) * stride + 2 * reach));

        // A pixel is covered by its nearest neighbour's coverage, less a pixel's worth for every pixel it lies farther than the radius.
        Span<(int Offset, int Weight)> neighbours = new (int, int)[(2 * reach + 1) * (2 * reach + 1)];
        var used = 0;
        for (var y = -reach; y <= reach; y++)
        {
            for (var x = -reach; x <= reach; x++)
            {
                var weight = (int)((radius - MathF.Sqrt(x * x + y * y)) * 255);
                if (weight > -255) neighbours[used++] = ((y + reach) * stride + x + reach, weight);
            }
        }

        var row = new byte[grown.Width + Vector<byte>.Count];
        for (var y = 0; y < grown.Height; y++)
        {
            for (var x = 0; x < grown.Width; x += Vector<byte>.Count)
            {
                var most = Vector<byte>.Zero;
                foreach (var (offset, weight) in neighbours[..used])
                {
                    var there = new Vector<byte>(source, y * stride + x + offset);
                    var here = weight < 0
                        ? Vector.SubtractSaturate(there, new Vector<byte>((byte)-weight))
                        : Vector.AndNot(Vector.AddSaturate(there, new Vector<byte>((byte)Math.Min(weight, 255))), Vector.Equals(there, Vector<byte>.Zero));
                    most = Vector.Max(most, here);
                }
                most.CopyTo(row, x);
            }
            row.AsSpan(0, grown.Width).CopyTo(grown.Coverage.AsSpan(y * grown.Width));
        }
        return grown;
    }
}
