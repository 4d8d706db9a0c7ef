/*
 * Paints boards, ribbons, trays and their small parts by laying filled shapes over each other from
 * the outside in, so that what stays uncovered of a lower layer becomes an edge. Board, Beak, Tray
 * and Ribbon return new plates, which the caller disposes; the Draw methods paint on a canvas they
 * are given. DrawFrame and DrawStud can also be called from other kits. The order of the layers
 * matters throughout, since a later one hides the middle of the one before.
 */
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>Panels: dark blue-violet boards in light frames, from windows down to input fields.</summary>
internal static class PanelKit
{
    /// <summary>A rounded board. "frame" and "thick" give its light edge, "fill" and "floor" its colours at the top and bottom.</summary>
    public static Plate Board(SpriteRecipe recipe)
    {
        var words = recipe.Words;
        var radius = words.Number("radius", 20);
        var line = words.Number("line", 2.6f);
        var thick = words.Number("thick", 0);
        var lip = words.Number("lip", 0);
        var alpha = words.Number("alpha", 1);
        var fill = words.Colour("fill", Palette.Violet);
        var floor = words.Colour("floor", fill.To(Palette.Night, 0.55f));
        return Plate.Draw(recipe.Width, recipe.Height, canvas =>
        {
            var box = new SKRect(0, 0, recipe.Width, recipe.Height);
            if (line > 0)
            {
                canvas.Fill(box, radius, Palette.Ink);
                (box, radius) = (box.Inset(line), radius - line);
            }
            if (thick > 0)
            {
                var frame = words.Colour("frame", Palette.Mist);
                // The dark lip fills the whole box first. The frame then ends "lip" pixels higher,
                // which leaves a strip below it as the board's thickness. Without "thick" no lip
                // is drawn.
                if (lip > 0) canvas.Fill(box, radius, frame.To(Palette.Ink, 0.62f));
                box = box.Inset(0, 0, 0, lip);
                DrawFrame(canvas, box, radius, thick, frame);
                (box, radius) = (box.Inset(thick), MathF.Max(4, radius - thick * 0.8f));
                // DrawFrame fills its whole box, so this ink hides the middle and leaves a dark
                // line of 2 pixels between frame and board.
                canvas.Fill(box, radius, Palette.Ink);
                (box, radius) = (box.Inset(2), radius - 2);
            }
            // "alpha" thins only this fill; ink laid down for the line or frame stays beneath it.
            canvas.Fill(box, radius, fill.Fade(alpha), floor.Fade(alpha));
            // "sunk" wins when both words are given.
            if (words.Has("sunk"))
                DrawSunk(canvas, box, radius);
            else if (words.Has("raised"))
                canvas.Rim(box, radius, 2, SKColors.White.Fade(0.4f), SKColors.White.Fade(0.08f), SKColors.White.Fade(0.04f));
            if (words.Has("studs")) DrawStuds(canvas, recipe, words.Number("studs", 17));
        });
    }

    /// <summary>The arrow that joins a bubble to the thing it speaks of. It points up and covers the bubble's edge.</summary>
    public static Plate Beak(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        var (width, height) = (recipe.Width, recipe.Height);
        using var outer = Shapes.Polygon(new(3, height - 4), new(width / 2, 4), new(width - 3, height - 4));
        DrawPiece(canvas, outer, Palette.Gold.To(SKColors.White, 0.4f), Palette.Gold);
        // The inner triangle has no outline and runs to the very bottom, 4 pixels lower than the
        // outer one. It thus hides the dark line along the outer base and leaves the arrow open
        // towards the bubble.
        using var inner = Shapes.Polygon(new(10, height), new(width / 2, 11), new(width - 10, height));
        using var fill = Shapes.Paint(new SKColor(0x3B, 0x2C, 0x84));
        canvas.DrawPath(inner, fill);
    });

    /// <summary>The board along the bottom of the screen that carries the lobby's tabs.</summary>
    public static Plate Tray(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        var box = new SKRect(0, 0, recipe.Width, recipe.Height);
        // Each layer starts lower than the last: ink shows from 0 to 3, the light band from 3 to
        // 10, ink again to 12, then the board itself.
        canvas.Fill(box, 0, Palette.Ink);
        // The gradient spans the whole height below 3, but only its first 7 pixels stay in sight,
        // so the band looks mostly like its upper colour.
        canvas.Fill(box.Inset(0, 3, 0, 0), 0, Palette.Mist, Palette.Iris);
        canvas.Fill(new SKRect(0, 3, box.Right, 5), 0, SKColors.White.Fade(0.8f));
        canvas.Fill(box.Inset(0, 10, 0, 0), 0, Palette.Ink);
        canvas.Fill(box.Inset(0, 12, 0, 0), 0, Palette.Violet.To(Palette.Iris, 0.3f), Palette.Night);
        canvas.Fill(new SKRect(0, 12, box.Right, 14), 0, SKColors.White.Fade(0.16f));
    });

    /// <summary>The plate that holds a window's title: a folded ribbon with golden edges.</summary>
    public static Plate Ribbon(SpriteRecipe recipe)
    {
        var colour = recipe.Words.Colour("colour", Palette.Purple);
        var (width, height) = (recipe.Width, recipe.Height);
        return Plate.Draw(width, height, canvas =>
        {
            var tail = height * 0.62f;
            var drop = height * 0.2f;
            // Both ends are drawn with the same coordinates; the second pass mirrors the canvas
            // about the middle of the width.
            foreach (var side in new[] { 1, -1 })
            {
                canvas.Save();
                if (side < 0) canvas.Scale(-1, 1, width / 2, 0);
                // The fifth corner lies inwards at half the end's height and cuts the notch. At
                // height 100 the end is 62 long, hangs from 20 to 98 and has its notch at 18.6,
                // 60.
                using var end = Shapes.Polygon(new(2, drop), new(tail, drop), new(tail, height - 2), new(2, height - 2), new(tail * 0.3f, (drop + height) / 2));
                DrawPiece(canvas, end, colour.To(Palette.Ink, 0.22f), colour.To(Palette.Ink, 0.42f));
                using var fold = Shapes.Polygon(new(tail * 0.55f + 3, height - drop - 3), new(tail, height - drop - 3), new(tail, height - 2));
                DrawPiece(canvas, fold, colour.To(Palette.Ink, 0.7f), colour.To(Palette.Ink, 0.7f));
                canvas.Restore();
            }
            // The body comes after the ends because it covers their inner parts. At height 100 it
            // starts at 34.1, while the ends reach to 62, and only the fold's lower part shows
            // under it.
            var body = new SKRect(tail * 0.55f, 1.5f, width - tail * 0.55f, height - drop);
            canvas.Fill(body, 12, Palette.Ink);
            canvas.Fill(body.Inset(2.6f), 9.5f, Palette.Gold.To(Palette.Cream, 0.5f), Palette.Gold, Palette.Fire.To(Palette.Gold, 0.4f));
            canvas.Fill(body.Inset(6.2f), 6.5f, Palette.Ink.Fade(0.75f));
            canvas.Fill(body.Inset(7.6f), 5.5f, colour.To(SKColors.White, 0.18f), colour, colour.To(Palette.Ink, 0.22f));
            canvas.Rim(body.Inset(7.6f), 5.5f, 1.8f, SKColors.White.Fade(0.5f), SKColors.White.Fade(0));
        });
    }

    /// <summary>A frame's band, lit from above.</summary>
    public static void DrawFrame(SKCanvas canvas, SKRect box, float radius, float thick, SKColor colour)
    {
        // The hue is in degrees. Yellow and golden frames, between 20 and 70, darken towards Fire
        // and other hues towards Iris. The whole box is filled, so the caller has to cover the
        // middle.
        colour.ToHsl(out var hue, out _, out _);
        var floor = hue is > 20 and < 70 ? colour.To(Palette.Fire, 0.75f) : colour.To(Palette.Iris, 0.75f);
        canvas.Fill(box, radius, colour.To(SKColors.White, 0.45f), colour, floor);
        // The shine is 35% of the band up to a limit of 2.2: a band of 4 gets 1.4, one of 10 gets
        // 2.2.
        canvas.Rim(box, radius, MathF.Min(2.2f, thick * 0.35f), SKColors.White.Fade(0.95f), SKColors.White.Fade(0.25f), SKColors.White.Fade(0.1f));
    }

    private static void DrawSunk(SKCanvas canvas, SKRect box, float radius)
    {
        canvas.Save();
        using var hole = new SKRoundRect(box, radius);
        // The shade is stroked around a larger box, so without this clip it would spill over the
        // frame.
        canvas.ClipRoundRect(hole, antialias: true);
        using var shade = Shapes.Paint(Palette.Ink.Fade(0.55f));
        shade.Style = SKPaintStyle.Stroke;
        shade.StrokeWidth = 9;
        shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.6f);
        // Negative insets widen the box unevenly. Half the stroke is 4.5, so it reaches 3.5 in at
        // the top, 1.5 at the sides and, but for its blur, not at all at the bottom, as if the
        // upper edge threw the shade.
        canvas.DrawRoundRect(box.Inset(-3, -1, -3, -7), radius + 2, radius + 2, shade);
        canvas.Restore();
        canvas.Rim(box, radius, 1.2f, SKColors.White.Fade(0), SKColors.White.Fade(0.02f), SKColors.White.Fade(0.22f));
    }

    private static void DrawStuds(SKCanvas canvas, SpriteRecipe recipe, float at)
    {
        // Studs are placed from the sprite's corners, not from the shrunken box, and the lower two
        // rise by the lip.
        foreach (var x in new[] { at, recipe.Width - at })
        foreach (var y in new[] { at, recipe.Height - at - recipe.Words.Number("lip", 0) })
            DrawStud(canvas, x, y, 6.6f, Palette.Gold);
    }

    public static void DrawStud(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        using var ink = Shapes.Paint(Palette.Ink);
        canvas.DrawCircle(x, y, radius, ink);
        var box = new SKRect(x - radius, y - radius, x + radius, y + radius).Inset(1.7f);
        // A corner radius of half the width turns the box into a circle. At radius 6.6 it is 9.8
        // wide inside the ink, so the radius must be above 1.7.
        canvas.Fill(box, box.Width / 2, colour.To(SKColors.White, 0.55f), colour, colour.To(Palette.Fire, 0.6f));
        using var gleam = Shapes.Paint(SKColors.White.Fade(0.9f));
        canvas.DrawCircle(x - radius * 0.25f, y - radius * 0.28f, radius * 0.2f, gleam);
    }

    private static void DrawPiece(SKCanvas canvas, SKPath path, SKColor top, SKColor bottom)
    {
        using var line = Shapes.Paint(Palette.Ink);
        line.Style = SKPaintStyle.StrokeAndFill;
        // Half the stroke lies outside the path and the fill then covers the inner half, which
        // leaves a line of 2 pixels. Shapes passed in need that much room to the sprite's border.
        line.StrokeWidth = 4;
        line.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, line);
        using var fill = Shapes.Falling(path.Bounds, top, bottom);
        canvas.DrawPath(path, fill);
    }
}
