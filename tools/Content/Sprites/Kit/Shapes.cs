/*
 * Gives the kits short ways to make boxes, paints, paths and colours. Inset, Fill and Rim handle
 * rounded boxes, with Falling supplying their vertical gradients, while Star builds on Polygon.
 * The paints and paths handed out belong to the caller, who disposes them. Nothing is stored
 * between calls.
 */
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>Small strokes that the drawing of all controls is made of.</summary>
internal static class Shapes
{
    /// <summary>A box inside another, closer by an amount on each side.</summary>
    public static SKRect Inset(this SKRect box, float left, float top, float right, float bottom) =>
        new(box.Left + left, box.Top + top, box.Right - right, box.Bottom - bottom);

    /// <summary>
    /// Negative amounts widen the box. Nothing stops opposite sides from crossing, so callers keep
    /// the amount below half the box.
    /// </summary>
    public static SKRect Inset(this SKRect box, float by) => box.Inset(by, by, by, by);

    /// <summary>
    /// With a single colour C# picks this overload over the one with params, so no gradient is
    /// made.
    /// </summary>
    public static void Fill(this SKCanvas canvas, SKRect box, float radius, SKColor colour)
    {
        using var paint = Paint(colour);
        canvas.DrawRoundRect(box, radius, radius, paint);
    }

    /// <summary>Fills a rounded box with colours that run from its top to its bottom.</summary>
    public static void Fill(this SKCanvas canvas, SKRect box, float radius, params SKColor[] colours)
    {
        using var paint = Falling(box, colours);
        canvas.DrawRoundRect(box, radius, radius, paint);
    }

    /// <summary>A line along the inside of a rounded box's edge.</summary>
    public static void Rim(this SKCanvas canvas, SKRect box, float radius, float width, params SKColor[] colours)
    {
        using var paint = Falling(box, colours);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        // Moving the path in by half the line puts the line's outer edge on the box; a box of
        // radius 10 with a line of 2 is drawn at radius 9.
        canvas.DrawRoundRect(box.Inset(width / 2), radius - width / 2, radius - width / 2, paint);
    }

    public static SKPaint Paint(SKColor colour) => new() { Color = colour, IsAntialias = true };

    /// <summary>
    /// The gradient is fixed to the box's top and bottom on the canvas, so the paint suits only
    /// shapes in that place. Colours are spaced evenly: three put the second at half height.
    /// </summary>
    public static SKPaint Falling(SKRect box, params SKColor[] colours)
    {
        var paint = new SKPaint { IsAntialias = true };
        if (colours.Length == 1)
            paint.Color = colours[0];
        else
            paint.Shader = SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom), colours, SKShaderTileMode.Clamp);
        return paint;
    }

    public static SKPath Polygon(params SKPoint[] corners)
    {
        using var path = new SKPathBuilder();
        path.AddPoly(corners);
        return path.Detach();
    }

    public static SKPath Star(float x, float y, float outer, float inner, int points)
    {
        var corners = new SKPoint[points * 2];
        for (var i = 0; i < corners.Length; i++)
        {
            // Corners alternate between outer and inner reach, starting straight up and going
            // clockwise. Five points give ten corners, 36 degrees apart.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / points);
            var reach = i % 2 == 0 ? outer : inner;
            corners[i] = new(x + sin * reach, y - cos * reach);
        }
        return Polygon(corners);
    }

    /// <summary>
    /// Replaces the colour's opacity and doesn't multiply it. Opacity must lie between 0 and 1 to
    /// fit a byte; the added half rounds, so 0.5 gives 128.
    /// </summary>
    public static SKColor Fade(this SKColor colour, float opacity) => colour.WithAlpha((byte)(255 * opacity + 0.5f));

    public static SKColor To(this SKColor colour, SKColor other, float share) => Ramp.Mix(colour, other, share);
}
