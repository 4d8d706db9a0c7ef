/*
 * Draws white or tinted effect sprites: discs, glows, shadows, fades, beams and the like. A method
 * takes a SpriteRecipe, reads optional words from it with defaults, paints inside a Plate.Draw
 * callback and returns a plate that its caller must dispose, as Aura does with the one it gets
 * from Rays. No state is kept between calls, so their order is free. Rays, Spark, Spinner, Dish
 * and Aura use half the width as the middle on both axes and so expect square recipes.
 */
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>White shapes of light and shade that screens tint, stretch and turn.</summary>
internal static class EffectKit
{
    public static Plate White(SpriteRecipe recipe) =>
        Plate.Draw(recipe.Width, recipe.Height, canvas => canvas.Clear(SKColors.White));

    public static Plate Circle(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        using var paint = Shapes.Paint(SKColors.White);
        var radius = recipe.Width / 2;
        if (recipe.Words.Has("ring"))
        {
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = recipe.Words.Number("ring", 6);
            // A stroke lies half inside and half outside its path, so the radius gives up half the
            // line. At width 100 and a ring of 6 it becomes 47, and the line stays inside the
            // sprite.
            radius -= paint.StrokeWidth / 2;
        }
        // The half pixel leaves room for the smoothed edge, which would otherwise be cut flat at
        // the sprite's border.
        canvas.DrawCircle(recipe.Width / 2, recipe.Height / 2, radius - 0.5f, paint);
    });

    /// <summary>A light that fades towards the edge; "soft" above 1 keeps more of it in the middle.</summary>
    public static Plate Glow(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        var soft = recipe.Words.Number("soft", 1.6f);
        var colours = new SKColor[12];
        // The twelve stops follow a power curve from 1 in the middle to 0 at the rim. With soft at
        // 1.6, stop 5 gets (6/11)^1.6, about 0.38, where a straight fade would give 0.55.
        for (var i = 0; i < colours.Length; i++)
            colours[i] = SKColors.White.Fade(MathF.Pow(1 - i / (colours.Length - 1f), soft));
        using var paint = Shapes.Paint(SKColors.White);
        // Scaling by half the size makes the canvas 2 by 2 units, so the round gradient of radius
        // 1 becomes an ellipse that fills a sprite that isn't square.
        canvas.Scale(recipe.Width / 2, recipe.Height / 2);
        paint.Shader = SKShader.CreateRadialGradient(new(1, 1), 1, colours, SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, 2, 2, paint);
    });

    /// <summary>The soft shade below panels, to be stretched.</summary>
    public static Plate Shadow(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        var blur = recipe.Words.Number("blur", 8);
        using var paint = Shapes.Paint(Palette.Ink.Fade(0.6f));
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        // The inset of 2.4 times the blur lets the shade run out almost wholly before the border.
        // A blur of 8 takes 19.2 pixels from each side, so the sprite must be larger than 38.4
        // both ways for a box to remain.
        var box = new SKRect(0, 0, recipe.Width, recipe.Height).Inset(blur * 2.4f);
        canvas.DrawRoundRect(box, blur, blur, paint);
    });

    /// <summary>White that fades away downwards or, with "side", from the middle to both ends.</summary>
    public static Plate Fade(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        using var paint = Shapes.Paint(SKColors.White);
        // Clear white, not clear black, keeps the colour white along the whole fade, so only the
        // opacity changes.
        var clear = SKColors.White.Fade(0);
        paint.Shader = recipe.Words.Has("side")
            ? SKShader.CreateLinearGradient(new(0, 0), new(recipe.Width, 0), [clear, SKColors.White, SKColors.White, clear], [0, 0.3f, 0.7f, 1], SKShaderTileMode.Clamp)
            : SKShader.CreateLinearGradient(new(0, 0), new(0, recipe.Height), [SKColors.White, clear], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, recipe.Width, recipe.Height, paint);
    });

    /// <summary>White along the edges that is gone towards the middle, to be stretched over the screen.</summary>
    public static Plate Edge(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        // The width alone sets the inset, blur and corners on both axes. At width 100 the depth is
        // 46, the hole starts 25.3 in and its blur is 13.8.
        var depth = recipe.Width * 0.46f;
        using var paint = Shapes.Paint(SKColors.White);
        // DstOut removes what is already there in proportion to the paint's opacity. The canvas
        // must therefore be filled before the blurred box is drawn, and the paint's own colour
        // doesn't show.
        paint.BlendMode = SKBlendMode.DstOut;
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, depth * 0.3f);
        canvas.Clear(SKColors.White.Fade(0.85f));
        canvas.DrawRoundRect(new SKRect(0, 0, recipe.Width, recipe.Height).Inset(depth * 0.55f), depth * 0.4f, depth * 0.4f, paint);
    });

    /// <summary>Beams of light around a middle, for the back of prizes.</summary>
    public static Plate Rays(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        var middle = recipe.Width / 2;
        var count = (int)recipe.Words.Number("count", 14);
        using var paint = Shapes.Paint(SKColors.White);
        paint.Shader = SKShader.CreateRadialGradient(new(middle, middle), middle,
            [SKColors.White.Fade(0.9f), SKColors.White.Fade(0.45f), SKColors.White.Fade(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        for (var i = 0; i < count; i++)
        {
            // Broad and narrow beams take turns. An odd count puts two broad ones side by side
            // where the circle closes.
            var wide = i % 2 == 0 ? 0.5f : 0.28f;
            var angle = MathF.Tau * i / count;
            // Half a beam's angle, as a share of half its slot. With 14 beams a slot is 25.7
            // degrees, a broad beam about 15.4 and a narrow one about 8.6. Angle 0 points up,
            // hence sine for x and minus cosine for y.
            var half = MathF.PI / count * wide * 1.2f;
            using var beam = Shapes.Polygon(new(middle, middle),
                new(middle + MathF.Sin(angle - half) * middle, middle - MathF.Cos(angle - half) * middle),
                new(middle + MathF.Sin(angle + half) * middle, middle - MathF.Cos(angle + half) * middle));
            canvas.DrawPath(beam, paint);
        }
    });

    /// <summary>A four-pointed gleam.</summary>
    public static Plate Spark(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        var middle = recipe.Width / 2;
        using var path = new SKPathBuilder();
        path.MoveTo(middle, 0);
        // The control points lie a tenth of the half width from the middle, which pulls the sides
        // inwards and leaves four thin tips.
        path.QuadTo(middle * 1.1f, middle * 0.9f, middle * 2, middle);
        path.QuadTo(middle * 1.1f, middle * 1.1f, middle, middle * 2);
        path.QuadTo(middle * 0.9f, middle * 1.1f, 0, middle);
        path.QuadTo(middle * 0.9f, middle * 0.9f, middle, 0);
        using var shape = path.Detach();
        using var paint = Shapes.Paint(SKColors.White);
        canvas.DrawPath(shape, paint);
        // The same paint gets its gradient only now, after the flat star is drawn, and adds a
        // round glow over the star's heart.
        paint.Shader = SKShader.CreateRadialGradient(new(middle, middle), middle * 0.5f, [SKColors.White.Fade(0.9f), SKColors.White.Fade(0)], SKShaderTileMode.Clamp);
        canvas.DrawCircle(middle, middle, middle * 0.5f, paint);
    });

    /// <summary>The wheel that turns while the game waits: dots that trail off.</summary>
    public static Plate Spinner(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        var middle = recipe.Width / 2;
        const int Dots = 10;
        for (var i = 0; i < Dots; i++)
        {
            // Size and opacity grow with the index, from 0.06 to 0.159 of the half width and from
            // 0.15 to 1. The largest dot reaches 0.8 + 0.159 = 0.959 of the half width, just
            // inside the sprite.
            var size = middle * (0.06f + 0.11f * i / Dots);
            using var paint = Shapes.Paint(SKColors.White.Fade(0.15f + 0.85f * i / (Dots - 1)));
            // Dots run clockwise from the top, so the bright last one leads when the wheel turns
            // clockwise.
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Dots);
            canvas.DrawCircle(middle + sin * middle * 0.8f, middle - cos * middle * 0.8f, size, paint);
        }
    });

    /// <summary>The ground of the joystick: a glassy dish with four direction marks.</summary>
    public static Plate Dish(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        var middle = recipe.Width / 2;
        using var paint = Shapes.Paint(SKColors.White);
        paint.Shader = SKShader.CreateRadialGradient(new(middle, middle), middle,
            [Palette.Ink.Fade(0.2f), Palette.Ink.Fade(0.45f), Palette.Ink.Fade(0.5f)], [0, 0.8f, 1], SKShaderTileMode.Clamp);
        canvas.DrawCircle(middle, middle, middle - 1, paint);
        using var ring = Shapes.Paint(SKColors.White.Fade(0.75f));
        ring.Style = SKPaintStyle.Stroke;
        ring.StrokeWidth = 4;
        // The ring covers 2 to 6 pixels from the border, inside the dish that ends 1 pixel from
        // it.
        canvas.DrawCircle(middle, middle, middle - 4, ring);
        using var mark = Shapes.Paint(SKColors.White.Fade(0.6f));
        for (var i = 0; i < 4; i++)
        {
            // Saving and restoring around each turn keeps the angles from adding up: the marks
            // stand at 0, 90, 180 and 270 degrees.
            canvas.Save();
            canvas.RotateDegrees(i * 90, middle, middle);
            using var arrow = Shapes.Polygon(new(middle, 12), new(middle + 11, 24), new(middle - 11, 24));
            canvas.DrawPath(arrow, mark);
            canvas.Restore();
        }
    });

    /// <summary>A coloured light with slow beams, to lie behind something precious.</summary>
    public static Plate Aura(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        var colour = recipe.Words.Colour("colour", Palette.Gold).To(SKColors.White, 0.3f);
        // Rays reads the same recipe, so "count" works here too.
        using var beams = Rays(recipe);
        // SrcIn takes the colour from the tint and the opacity from the white beams, so their fade
        // survives.
        using var tint = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(colour, SKBlendMode.SrcIn) };
        beams.DrawOn(canvas, 0, 0, tint);
        var middle = recipe.Width / 2;
        using var glow = Shapes.Paint(SKColors.White);
        glow.Shader = SKShader.CreateRadialGradient(new(middle, middle), middle, [colour.Fade(0.9f), colour.Fade(0.4f), colour.Fade(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        canvas.DrawCircle(middle, middle, middle, glow);
    });

    /// <summary>A shaft of light that falls aslant through leaves.</summary>
    public static Plate Beam(SpriteRecipe recipe) => Plate.Draw(recipe.Width, recipe.Height, canvas =>
    {
        var (width, height) = (recipe.Width, recipe.Height);
        // The shaft leans to the left and widens on its way down, from 0.24 of the width at the
        // top to 0.62 at the bottom.
        using var shaft = Shapes.Polygon(new(width * 0.5f, 0), new(width * 0.74f, 0), new(width * 0.78f, height), new(width * 0.16f, height));
        using var paint = Shapes.Paint(SKColors.White);
        paint.Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, height), [SKColors.White.Fade(0.75f), SKColors.White.Fade(0)], SKShaderTileMode.Clamp);
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, width * 0.045f);
        canvas.DrawPath(shaft, paint);
    });
}
