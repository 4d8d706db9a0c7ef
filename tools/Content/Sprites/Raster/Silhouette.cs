/*
 * Measures how far each pixel of a plate lies from the edge of what is drawn on it, and paints new
 * plates from that. The constructor splits the pixels by opacity into two maps, which hold squares
 * until ToDistances takes their roots. Grown reads the outer map for outlines, Carved the inner
 * one for the relief of signs. Both turn design units into plate pixels first and end in Paint.
 */
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>The shape of a plate's content, with every pixel's distance to its edge.</summary>
internal sealed class Silhouette
{
    /// <summary>
    /// A squared distance beyond any real one. On an empty plate it stays, its root is a million
    /// pixels, and Grown paints nothing.
    /// </summary>
    private const float Far = 1e12f;

    /// <summary>
    /// Belongs to the caller and must live until Grown or Carved is done, as they ask it for scale
    /// and size.
    /// </summary>
    private readonly Plate source;
    private readonly int width;
    private readonly int height;

    /// <summary>From pixels outside to the shape, in plate pixels; 0 inside.</summary>
    private readonly float[] outside;

    /// <summary>From pixels inside to the outside, in plate pixels; 0 outside.</summary>
    private readonly float[] inside;

    public Silhouette(Plate plate)
    {
        source = plate;
        width = plate.Width;
        height = plate.Height;
        var pixels = plate.Bitmap.GetPixelSpan();
        outside = new float[width * height];
        inside = new float[width * height];
        for (var i = 0; i < outside.Length; i++)
        {
            var isInside = pixels[i * 4 + 3] >= 128;
            outside[i] = isInside ? 0 : Far;
            inside[i] = isInside ? Far : 0;
        }
        ToDistances(outside);
        ToDistances(inside);
    }

    /// <summary>A plain-coloured copy of the shape, grown by a width in design units and rounded at its corners.</summary>
    public Plate Grown(float units, SKColor colour)
    {
        var reach = units * source.Scale;
        // The edge fades within about a pixel: with a reach of 14.4, opacity is 1 at distance 13,
        // 0.9 at 14 and 0 at 15.
        return Paint(i => (colour, Math.Clamp(reach - outside[i] + 0.5f, 0, 1)));
    }

    /// <summary>The shape as if carved from a block: a face with rounded edges, lit from the top left.</summary>
    /// <param name="edge">Width of the rounded edge in design units.</param>
    public Plate Carved(float edge, Ramp colours)
    {
        var reach = edge * source.Scale;
        var relief = new float[width * height];
        for (var i = 0; i < relief.Length; i++)
        {
            var rise = Math.Clamp(inside[i] / reach, 0, 1);
            relief[i] = MathF.Sqrt(1 - (1 - rise) * (1 - rise)) * reach;
        }
        Smooth(relief, (int)MathF.Max(1, reach * 0.22f));
        var (top, bottom) = Extent();
        return Paint(i =>
        {
            var x = i % width;
            var y = i / width;
            // Relief that rises to the right or downwards faces left or up and is lit; up weighs
            // twice as much.
            var slopeX = relief[y * width + Math.Min(x + 1, width - 1)] - relief[y * width + Math.Max(x - 1, 0)];
            var slopeY = relief[Math.Min(y + 1, height - 1) * width + x] - relief[Math.Max(y - 1, 0) * width + x];
            var light = (slopeX * 0.45f + slopeY * 0.9f) * 0.5f;
            var fall = (y - top) / (float)Math.Max(1, bottom - top);
            // A flat face runs from 0.66 at the top to 0.36 at the bottom; light adds or takes up
            // to 0.42, and Ramp.At holds what goes past 0 or 1.
            var tone = 0.66f - fall * 0.3f + Math.Clamp(light, -1, 1) * 0.42f;
            return (colours.At(tone), inside[i] > 0 ? 1 : 0);
        });
    }

    private (int Top, int Bottom) Extent()
    {
        var top = Array.FindIndex(inside, distance => distance > 0) / width;
        var bottom = Array.FindLastIndex(inside, distance => distance > 0) / width;
        return (top, bottom);
    }

    private Plate Paint(Func<int, (SKColor Colour, float Opacity)> colourAt)
    {
        var plate = source.Like();
        var target = plate.Bitmap.GetPixelSpan();
        for (var i = 0; i < width * height; i++)
        {
            var (colour, opacity) = colourAt(i);
            var alpha = colour.Alpha / 255f * opacity;
            // The bitmap holds premultiplied colour: 200 at half opacity is stored as 100 with
            // alpha 128.
            target[i * 4] = (byte)(colour.Red * alpha + 0.5f);
            target[i * 4 + 1] = (byte)(colour.Green * alpha + 0.5f);
            target[i * 4 + 2] = (byte)(colour.Blue * alpha + 0.5f);
            target[i * 4 + 3] = (byte)(255 * alpha + 0.5f);
        }
        return plate;
    }

    private void Smooth(float[] values, int radius)
    {
        for (var pass = 0; pass < 2; pass++)
        {
            for (var y = 0; y < height; y++) SmoothLine(values, y * width, 1, width, radius);
            for (var x = 0; x < width; x++) SmoothLine(values, x, width, height, radius);
        }
    }

    private static void SmoothLine(float[] values, int start, int step, int count, int radius)
    {
        var line = new float[count];
        for (var i = 0; i < count; i++) line[i] = values[start + i * step];
        var sum = 0f;
        for (var i = -radius; i <= radius; i++) sum += line[Math.Clamp(i, 0, count - 1)];
        for (var i = 0; i < count; i++)
        {
            values[start + i * step] = sum / (radius * 2 + 1);
            // The sum slides along instead of being added up anew, and past either end the last
            // value counts again. With radius 1 it starts as line[0] twice plus line[1], then
            // gains line[2] and loses one line[0].
            sum += line[Math.Min(i + radius + 1, count - 1)] - line[Math.Max(i - radius, 0)];
        }
    }

    /// <summary>Turns 0 and far into exact distances: the lower envelope of parabolas, along columns, then rows.</summary>
    private void ToDistances(float[] squares)
    {
        for (var x = 0; x < width; x++) Envelope(squares, x, width, height);
        for (var y = 0; y < height; y++) Envelope(squares, y * width, 1, width);
        for (var i = 0; i < squares.Length; i++) squares[i] = MathF.Sqrt(squares[i]);
    }

    /// <summary>
    /// Gives each place i the least of (i - j)² + line[j] over all j. Feet keeps the parabolas that
    /// are lowest somewhere, borders where each takes over. So 0, Far, Far becomes 0, 1, 4.
    /// </summary>
    private static void Envelope(float[] squares, int start, int step, int count)
    {
        var line = new float[count];
        for (var i = 0; i < count; i++) line[i] = squares[start + i * step];
        var feet = new int[count];
        var borders = new float[count + 1];
        var last = 0;
        borders[0] = float.NegativeInfinity;
        borders[1] = float.PositiveInfinity;
        for (var i = 1; i < count; i++)
        {
            float meeting;
            do
            {
                // Drops parabolas that the new one beats over their whole stretch; the first
                // border is minus infinity, so one is always left.
                var foot = feet[last];
                // In double, because floats near 1e12 lie 65536 apart and would lose small
                // squares.
                meeting = (float)(((double)line[i] + (double)i * i - line[foot] - (double)foot * foot) / (2.0 * (i - foot)));
            }
            while (meeting <= borders[last] && --last >= 0);
            feet[++last] = i;
            borders[last] = meeting;
            borders[last + 1] = float.PositiveInfinity;
        }
        for (int i = 0, at = 0; i < count; i++)
        {
            while (borders[at + 1] < i) at++;
            var way = i - feet[at];
            squares[start + i * step] = (float)way * way + line[feet[at]];
        }
    }
}
