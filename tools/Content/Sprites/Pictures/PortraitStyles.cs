/*
 * Composes pictures in layers from a dark ground up: frame, coloured face, then the recipe's
 * pictures. IconStyles draws those on a separate plate and outlines them there before they are
 * laid over the ground. Round and Banner clip them to a window, Entry lets them rise above its
 * badge, and Bust has neither frame nor ground and returns the outlined plate itself. Corner radii
 * shrink roughly along with the insets, so that borders keep an even width around the corners.
 */
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>Pictures of people and creatures: in a round window, or as a bust that stands on its frame's lower edge.</summary>
internal sealed class PortraitStyles(IconStyles icons)
{
    /// <summary>A round window with a coloured ground; "rim" gives it a frame of its own.</summary>
    public Plate Round(SpriteRecipe recipe)
    {
        var words = recipe.Words;
        var ground = words.Colour("ground", Palette.Iris);
        var size = recipe.Width;
        var rim = words.Number("thick", size * 0.09f);
        return Plate.Draw(size, size, canvas =>
        {
            var box = new SKRect(0, 0, size, size);
            canvas.Fill(box, size / 2, Palette.Ink);
            var window = box.Inset(2);
            // At a width of 100 the window is 96 across; the default rim of 9 takes it to 78 and
            // the dark line inside to 74.4.
            if (words.Has("rim"))
            {
                PanelKit.DrawFrame(canvas, window, window.Width / 2, rim, words.Colour("rim", Palette.Gold));
                window = window.Inset(rim);
                canvas.Fill(window, window.Width / 2, Palette.Ink);
                window = window.Inset(1.8f);
            }
            canvas.Save();
            using var hole = new SKRoundRect(window, window.Width / 2);
            canvas.ClipRoundRect(hole, antialias: true);
            using (var paint = Shapes.Paint(SKColors.White))
            {
                paint.Shader = SKShader.CreateRadialGradient(new(window.MidX, window.Top + window.Height * 0.4f), window.Width * 0.62f,
                    [ground.To(SKColors.White, 0.45f), ground, ground.To(Palette.Ink, 0.35f)], [0, 0.55f, 1], SKShaderTileMode.Clamp);
                canvas.DrawRect(window, paint);
            }
            // The outline is made on the whole plate before the clip applies, so where the window
            // cuts a picture off, no outline runs along the cut.
            using var content = Plate.Draw(size, size, plate => icons.DrawPictures(plate, recipe, window));
            using var outlined = IconStyles.Outlined(content, size, size, size * 0.018f);
            outlined.DrawOn(canvas);
            canvas.Restore();
            // Drawn after Restore, so the clip no longer cuts it.
            canvas.Rim(window, window.Width / 2, 1.6f, SKColors.White.Fade(0.35f), SKColors.White.Fade(0.05f));
        });
    }

    /// <summary>A way into a feature: its thing steps out of a round golden badge.</summary>
    public Plate Entry(SpriteRecipe recipe)
    {
        var ground = recipe.Words.Colour("ground", Palette.Iris);
        var (width, height) = (recipe.Width, recipe.Height);
        return Plate.Draw(width, height, canvas =>
        {
            // The badge leaves the top 16% of the sprite free, while the pictures' room begins 2.4
            // from the top; with no clip set, they can stand out above the badge.
            var plate = new SKRect(0, 0, width, height).Inset(width * 0.08f, height * 0.16f, width * 0.08f, 0);
            var radius = plate.Height * 0.44f;
            canvas.Fill(plate, radius, Palette.Ink);
            canvas.Fill(plate.Inset(2.2f), radius - 2.2f, Palette.Gold.To(Palette.Ink, 0.5f));
            // Ends 3.2 higher than the darker gold beneath, which shows as the badge's thick lower
            // edge.
            PanelKit.DrawFrame(canvas, plate.Inset(2.2f, 2.2f, 2.2f, 5.4f), radius - 2.2f, 4, Palette.Gold);
            var face = plate.Inset(6.8f, 6.8f, 6.8f, 10);
            canvas.Fill(face, radius - 6, Palette.Ink);
            canvas.Fill(face.Inset(1.6f), radius - 7.6f, ground.To(SKColors.White, 0.35f), ground, ground.To(Palette.Ink, 0.4f));
            var room = new SKRect(0, 0, width, height).Inset(width * 0.12f, 2.4f, width * 0.12f, height * 0.15f);
            using var content = Plate.Draw(width, height, part => icons.DrawPictures(part, recipe, room));
            using var outlined = IconStyles.Outlined(content, width, height, 2.3f);
            outlined.DrawOn(canvas);
        });
    }

    /// <summary>A wide picture with a frame, for the rows that lead to dungeons, modes and offers.</summary>
    public Plate Banner(SpriteRecipe recipe)
    {
        var words = recipe.Words;
        var ground = words.Colour("ground", Palette.Iris);
        var (width, height) = (recipe.Width, recipe.Height);
        return Plate.Draw(width, height, canvas =>
        {
            var box = new SKRect(0, 0, width, height);
            canvas.Fill(box, 22, Palette.Ink);
            // These borders don't grow with the sprite. The frame starts at 2.4 and is 4.4 thick,
            // so the next fill starts just where it ends, at 6.8; change them together.
            PanelKit.DrawFrame(canvas, box.Inset(2.4f), 19.6f, 4.4f, words.Colour("frame", Palette.Mist));
            canvas.Fill(box.Inset(6.8f), 16, Palette.Ink);
            var window = box.Inset(8.4f);
            canvas.Save();
            using var hole = new SKRoundRect(window, 14.5f);
            canvas.ClipRoundRect(hole, antialias: true);
            using (var paint = Shapes.Paint(SKColors.White))
            {
                paint.Shader = SKShader.CreateLinearGradient(new(window.Left, window.Top), new(window.Right, window.Bottom),
                    [ground.To(SKColors.White, 0.3f), ground, ground.To(Palette.Ink, 0.45f)], SKShaderTileMode.Clamp);
                canvas.DrawRect(window, paint);
            }
            // The square of rays is 2.6 heights wide. Starting 1.3 heights left of 81% of the
            // width and 0.8 above the top, it has its middle there at half the height.
            using (var beams = EffectKit.Rays(recipe with { Width = height * 2.6f, Height = height * 2.6f }))
            using (var pale = new SKPaint { Color = SKColors.White.Fade(0.2f) })
                beams.DrawOn(canvas, width * 0.81f - height * 1.3f, height * -0.8f, pale);
            using (var content = Plate.Draw(width, height, part => icons.DrawPictures(part, recipe, window), Plate.Coarse))
            using (var outlined = IconStyles.Outlined(content, width, height, 2.2f))
                outlined.DrawOn(canvas);

            // Names and buttons lie on the left; it stays calm and dark enough to read them.
            using var calm = Shapes.Paint(SKColors.White);
            calm.Shader = SKShader.CreateLinearGradient(new(window.Left, 0), new(window.MidX + window.Width * 0.1f, 0),
                [ground.To(Palette.Ink, 0.7f).Fade(0.72f), ground.To(Palette.Ink, 0.7f).Fade(0)], SKShaderTileMode.Clamp);
            // Comes after the pictures so that it darkens them too; the shade fades out at 60% of
            // the window, and the rest stays unchanged.
            canvas.DrawRect(window, calm);
            canvas.Restore();
        }, Plate.Coarse);
    }

    /// <summary>Cut off by the sprite's lower edge, without an outline there.</summary>
    public Plate Bust(SpriteRecipe recipe)
    {
        var line = recipe.Words.Number("outline", 2.4f);
        // The box leaves room for the outline above but none below: there the outline and shadow
        // of whatever touches the edge fall off the plate.
        var box = new SKRect(0, line, recipe.Width, recipe.Height);
        using var content = Plate.Draw(recipe.Width, recipe.Height, canvas => icons.DrawPictures(canvas, recipe, box));
        return IconStyles.Outlined(content, recipe.Width, recipe.Height, line);
    }
}
