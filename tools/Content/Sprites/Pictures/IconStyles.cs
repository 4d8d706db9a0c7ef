/*
 * Turns a recipe's pictures into finished icon plates. Thing and Skill both let DrawPictures lay
 * the pictures on a transparent plate of their own, then hand it to Outlined, which finds the
 * shape through Silhouette and adds outline and shadow. The separate plate matters: the outline
 * follows whatever is on it, so a ground drawn there would be outlined as well. PortraitStyles
 * builds on the same DrawPictures and Outlined. Plates made on the way are disposed here; the one
 * returned belongs to the caller.
 */
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>How pictures become icons: one outline, one light, one shadow for all.</summary>
internal sealed class IconStyles(PictureSource source)
{
    private const float Outline = 2.4f;

    /// <summary>A thing to hold: its pictures with a dark outline and a shadow below.</summary>
    public Plate Thing(SpriteRecipe recipe)
    {
        var size = MathF.Min(recipe.Width, recipe.Height);
        // Grows with the sprite within limits: 2.4 at a smaller side of 80, 1.44 from 48 down and
        // 3.36 from 112 up.
        var outline = recipe.Words.Number("outline", Outline * Math.Clamp(size / 80, 0.6f, 1.4f));
        var room = outline + size * 0.02f;
        // The lower margin is wider for the shadow: at 80 by 80 it is 5.6, and outline and shadow
        // together reach 4.32 below the content.
        var box = new SKRect(room, room, recipe.Width - room, recipe.Height - room - size * 0.02f);
        using var content = Plate.Draw(recipe.Width, recipe.Height, canvas =>
        {
            // Must come before the pictures, since it changes the canvas's transform and clip and
            // leaves both on.
            if (recipe.Words.Has("shard")) BreakOff(canvas, box);
            DrawPictures(canvas, recipe, box);
        });
        return Outlined(content, recipe.Width, recipe.Height, outline);
    }

    /// <summary>Leaves a broken third of what is drawn next, large enough to fill the box.</summary>
    private static void BreakOff(SKCanvas canvas, SKRect box)
    {
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width / 100);
        canvas.RotateDegrees(14, 50, 50);
        canvas.Translate(0, 17);
        canvas.Scale(1.46f, 1.46f, 50, 6);
        using var piece = Shapes.Polygon(
            new(14, -12), new(86, -12), new(80, 22), new(73, 31), new(76, 40), new(66, 47), new(64, 38), new(50, 34),
            new(38, 39), new(35, 48), new(26, 42), new(28, 32), new(18, 26));
        canvas.ClipPath(piece, antialias: true);
        // Undoes only the step to a box 100 wide; turn, shift and enlargement stay, so pictures
        // placed by the box come out as the enlarged piece.
        canvas.Scale(100 / box.Width);
        canvas.Translate(-box.Left, -box.Top);
    }

    public void DrawPictures(SKCanvas canvas, SpriteRecipe recipe, SKRect box)
    {
        foreach (var picture in recipe.Pictures)
        {
            if (!picture.Words.Has("line"))
            {
                source.Draw(canvas, picture, box);
                continue;
            }
            // "line" sets a picture off from those behind it by an outline of its own.
            using var alone = Plate.Draw(recipe.Width, recipe.Height, plate => source.Draw(plate, picture, box));
            using var outlined = Outlined(alone, recipe.Width, recipe.Height, picture.Words.Number("line", 2));
            outlined.DrawOn(canvas);
        }
    }

    /// <summary>A skill's tile: its pictures on a glossy coloured stone.</summary>
    public Plate Skill(SpriteRecipe recipe)
    {
        var ground = recipe.Words.Colour("ground", Palette.Blue);
        var (width, height) = (recipe.Width, recipe.Height);
        // Line and insets follow the height: at 100 the line is 2.8, the face starts 8.3 from the
        // edge and the pictures' room 12.8.
        var line = height * 0.028f;
        return Plate.Draw(width, height, canvas =>
        {
            var box = new SKRect(0, 0, width, height);
            var radius = height * 0.25f;
            canvas.Fill(box, radius, Palette.Ink);
            canvas.Fill(box.Inset(line), radius - line, ground.To(SKColors.White, 0.6f), ground.To(SKColors.White, 0.15f), ground.To(Palette.Ink, 0.3f));
            var face = box.Inset(line + height * 0.055f);
            using (var paint = Shapes.Paint(SKColors.White))
            {
                paint.Shader = SKShader.CreateRadialGradient(new(face.MidX, face.Top + face.Height * 0.42f), face.Width * 0.68f,
                    [ground.To(SKColors.White, 0.22f), ground.To(Palette.Ink, 0.12f), ground.To(Palette.Ink, 0.6f)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
                canvas.DrawRoundRect(face, radius * 0.72f, radius * 0.72f, paint);
            }
            canvas.Rim(face, radius * 0.72f, line * 0.8f, Palette.Ink.Fade(0.45f), SKColors.White.Fade(0.15f));
            var room = face.Inset(height * 0.045f);
            using var content = Plate.Draw(width, height, plate => DrawPictures(plate, recipe, room));
            using var outlined = Outlined(content, width, height, line * 0.85f);
            outlined.DrawOn(canvas);
        });
    }

    /// <summary>Puts an outline around a plate's content and a soft shadow under it.</summary>
    public static Plate Outlined(Plate content, float width, float height, float outline)
    {
        using var line = new Silhouette(content).Grown(outline, Palette.Ink);
        return Plate.Draw(width, height, canvas =>
        {
            using var shadow = new SKPaint();
            shadow.ColorFilter = SKColorFilter.CreateBlendMode(Palette.Ink.WithAlpha(110), SKBlendMode.SrcIn);
            // The grown shape is solid, not a ring, so the order counts: shadow lowest, then ink,
            // then the content that hides the ink's middle.
            line.DrawOn(canvas, 0, outline * 0.8f, shadow);
            line.DrawOn(canvas);
            content.DrawOn(canvas);
        });
    }
}
