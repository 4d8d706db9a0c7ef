/*
 * Paints an item frame whose hue, corners and emblem depend on a quality from 1 to 7. Frame works
 * in units of a sprite 112 wide and lets the canvas scale them. It asks Corners for four nested
 * outlines, then paints ink, coloured band, shine, inner ink line and ground, and last the corner
 * caps and emblem that lie over them. The gems, stars and crown end in DrawJewel, which gives them
 * the same outline and gloss.
 */
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>The frames of items by quality 1 to 7. Hue, corners and the emblem on top each tell the quality by themselves.</summary>
internal static class QualityKit
{
    public static Plate Frame(SpriteRecipe recipe)
    {
        var quality = (int)recipe.Words.Number("quality", 1);
        // Quality counts from 1 and the colours from 0, so a quality of 0 would throw. Fractions
        // are cut off: 3.9 counts as 3.
        var colour = Palette.Qualities[quality - 1];
        var (width, height) = (recipe.Width, recipe.Height);
        return Plate.Draw(width, height, canvas =>
        {
            var unit = width / 112;
            // The height is turned into the same units. A sprite of 224 by 280 has a unit of 2 and
            // a box that ends at 137.5. The box starts at 5, not 2, which gives the emblem room
            // above the frame.
            var box = new SKRect(2, 5, 110, 110 * height / width);
            canvas.Scale(unit);
            // The distances make an ink line of 3 units, a band of 6 and a second ink line of 2
            // around the ground.
            using var outer = Corners(box, quality, 0);
            using var band = Corners(box.Inset(3), quality, 3);
            using var edge = Corners(box.Inset(9), quality, 8);
            using var ground = Corners(box.Inset(11), quality, 10);

            using var ink = Shapes.Paint(Palette.Ink);
            canvas.DrawPath(outer, ink);
            using (var light = BandPaint(quality, colour, box)) canvas.DrawPath(band, light);
            canvas.Save();
            // The shine is a stroke 4 wide on the band's own path; the clip keeps its inner half,
            // 2 units. The clip has to be lifted before the next layers.
            canvas.ClipPath(band, antialias: true);
            using (var shine = Shapes.Falling(box, SKColors.White.Fade(0.95f), SKColors.White.Fade(0.2f), SKColors.White.Fade(0.05f)))
            {
                shine.Style = SKPaintStyle.Stroke;
                shine.StrokeWidth = 4;
                canvas.DrawPath(band, shine);
            }
            canvas.Restore();
            canvas.DrawPath(edge, ink);
            DrawGround(canvas, ground, colour, box, quality);
            if (quality >= 5) DrawCornerCaps(canvas, box, quality);
            DrawEmblem(canvas, quality, box.MidX, box.Top + 6.5f);
        });
    }

    private static SKPaint BandPaint(int quality, SKColor colour, SKRect box)
    {
        // The caller disposes the paint. Quality 7 leaves the colour aside and runs five fixed
        // ones from the upper left to the lower right.
        if (quality < 7) return Shapes.Falling(box, colour.To(SKColors.White, 0.4f), colour, colour.To(Palette.Ink, 0.25f));
        var paint = Shapes.Paint(SKColors.White);
        paint.Shader = SKShader.CreateLinearGradient(new(box.Left, box.Top), new(box.Right, box.Bottom),
            [new(0xFF, 0x8A, 0xD8), new(0xFF, 0xD7, 0x5E), new(0x6C, 0xEB, 0xC0), new(0x63, 0xB4, 0xFF), new(0xC0, 0x7A, 0xFF)], SKShaderTileMode.Clamp);
        return paint;
    }

    private static void DrawGround(SKCanvas canvas, SKPath shape, SKColor colour, SKRect box, int quality)
    {
        canvas.Save();
        // The light is painted as a plain rectangle and the beams run past the edges, so the clip
        // gives both the ground's shape.
        canvas.ClipPath(shape, antialias: true);
        var (deep, bright) = (colour.To(Palette.Ink, 0.62f), colour.To(Palette.Ink, 0.12f));
        using var paint = Shapes.Paint(SKColors.White);
        paint.Shader = SKShader.CreateRadialGradient(new(box.MidX, box.MidY + 4), box.Width * 0.62f,
            [bright.To(SKColors.White, 0.22f), bright, deep], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        canvas.DrawRect(box, paint);
        if (quality >= 4)
        {
            using var ray = Shapes.Paint(SKColors.White.Fade(0.1f));
            for (var i = 0; i < 8; i++)
            {
                canvas.Save();
                // Steps of 45 degrees spread eight beams around the point where the light is
                // centred; the extra 11 keeps them off the upright and level axes. Each is 28 wide
                // at a distance of 90, about 18 degrees.
                canvas.RotateDegrees(i * 45 + 11, box.MidX, box.MidY + 4);
                using var beam = Shapes.Polygon(new(box.MidX, box.MidY + 4), new(box.MidX - 14, box.MidY - 90), new(box.MidX + 14, box.MidY - 90));
                canvas.DrawPath(beam, ray);
                canvas.Restore();
            }
        }
        canvas.Restore();
    }

    /// <summary>Round corners up to 2, cut ones for 3 and 4, notched ones for 5 and more.</summary>
    private static SKPath Corners(SKRect box, int quality, float inset)
    {
        using var path = new SKPathBuilder();
        if (quality <= 2)
        {
            // Taking the inset from the radius keeps nested corners nearly concentric: 21 outside,
            // 18 for the band.
            path.AddRoundRect(box, 21 - inset, 21 - inset);
            return path.Detach();
        }
        if (quality <= 4)
        {
            // A slanted corner moved inwards by d needs its cut shortened by (2 - √2)d, about
            // 0.586d, to keep an even distance. So 17 outside becomes 11.2 at inset 10.
            var cut = 17 - inset * 0.58f;
            return Shapes.Polygon(
                new(box.Left, box.Top + cut), new(box.Left + cut, box.Top), new(box.Right - cut, box.Top), new(box.Right, box.Top + cut),
                new(box.Right, box.Bottom - cut), new(box.Right - cut, box.Bottom), new(box.Left + cut, box.Bottom), new(box.Left, box.Bottom - cut));
        }
        path.AddRoundRect(box, 4, 4);
        using var notches = new SKPathBuilder();
        foreach (var x in new[] { box.Left - inset, box.Right + inset })
        foreach (var y in new[] { box.Top - inset, box.Bottom + inset })
            notches.AddCircle(x, y, 10 + inset * 1.35f);
        using var whole = path.Detach();
        using var holes = notches.Detach();
        return whole.Op(holes, SKPathOp.Difference) ?? whole;
    }

    private static void DrawCornerCaps(SKCanvas canvas, SKRect box, int quality)
    {
        // Called only for 5 and above: 5 gets round studs, 6 and 7 get gems.
        var colour = quality == 6 ? new SKColor(0xFF, 0xD2, 0x4A) : quality == 7 ? Palette.Cream : Palette.Gold;
        foreach (var x in new[] { box.Left + 8, box.Right - 8 })
        foreach (var y in new[] { box.Top + 8, box.Bottom - 8 })
        {
            if (quality == 5)
                PanelKit.DrawStud(canvas, x, y, 6.4f, colour);
            else
                DrawGem(canvas, x, y, quality == 6 ? 8.5f : 9, colour);
        }
    }

    private static void DrawEmblem(SKCanvas canvas, int quality, float x, float y)
    {
        var colour = Palette.Qualities[quality - 1].To(SKColors.White, 0.35f);
        // Quality 1 has no case and so no emblem. Where side pieces reach under the middle one, as
        // at 4 and 6, the middle one is drawn last to lie on top.
        switch (quality)
        {
            case 2:
                DrawGem(canvas, x, y, 7, colour);
                break;
            case 3:
                DrawGem(canvas, x - 8, y, 7, colour);
                DrawGem(canvas, x + 8, y, 7, colour);
                break;
            case 4:
                DrawGem(canvas, x - 14, y, 6.5f, colour);
                DrawGem(canvas, x + 14, y, 6.5f, colour);
                DrawGem(canvas, x, y, 9, colour);
                break;
            case 5:
                DrawStar(canvas, x, y + 1, 12, Palette.Gold);
                break;
            case 6:
                DrawStar(canvas, x - 15, y + 2, 8.5f, Palette.Gold);
                DrawStar(canvas, x + 15, y + 2, 8.5f, Palette.Gold);
                DrawStar(canvas, x, y + 1, 12, Palette.Gold);
                break;
            case 7:
                DrawCrown(canvas, x, y + 1, 17);
                break;
        }
    }

    private static void DrawGem(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        using var path = Shapes.Polygon(new(x, y - radius), new(x + radius, y), new(x, y + radius), new(x - radius, y));
        DrawJewel(canvas, path, colour);
    }

    private static void DrawStar(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        // Inner corners at 0.52 of the radius make a plump star that still reads when small.
        using var path = Shapes.Star(x, y, radius, radius * 0.52f, 5);
        DrawJewel(canvas, path, colour);
    }

    private static void DrawCrown(SKCanvas canvas, float x, float y, float half)
    {
        // Seven corners from the left foot over three tips to the right foot. With half at 17 the
        // feet stand at 13.6 and the outer tips at 17 from the middle, so the crown flares
        // upwards.
        using var path = Shapes.Polygon(
            new(x - half * 0.8f, y + 7), new(x - half, y - 5), new(x - half * 0.45f, y + 0.5f), new(x, y - 9),
            new(x + half * 0.45f, y + 0.5f), new(x + half, y - 5), new(x + half * 0.8f, y + 7));
        DrawJewel(canvas, path, Palette.Gold);
    }

    private static void DrawJewel(SKCanvas canvas, SKPath path, SKColor colour)
    {
        using var line = Shapes.Paint(Palette.Ink);
        line.Style = SKPaintStyle.StrokeAndFill;
        // The fill hides the inner half of this stroke, which leaves 2.2 units of ink around the
        // jewel.
        line.StrokeWidth = 4.4f;
        line.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, line);
        using var fill = Shapes.Falling(path.Bounds, colour.To(SKColors.White, 0.75f), colour, colour.To(Palette.Ink, 0.15f));
        canvas.DrawPath(path, fill);
    }
}
