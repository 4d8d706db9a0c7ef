/*
 * Paints the plates of small interface controls. Each public method takes its size and options
 * from a SpriteRecipe, with defaults for missing words, and gives Plate.Draw a callback that
 * paints from back to front, so each layer leaves only a rim of the one before. Raised parts come
 * from ButtonKit.DrawBlock and frames from PanelKit.DrawFrame. Key and Badge are instance methods
 * because their pictures need the icon styles, which they reach through DrawPictures.
 */
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>Small controls: round buttons, tabs, switches, bars and their knobs, badges.</summary>
internal sealed class ControlKit(IconStyles icons)
{
    /// <summary>A button block with a picture on its face.</summary>
    public Plate Key(SpriteRecipe recipe)
    {
        var words = recipe.Words;
        var (width, height) = (recipe.Width, recipe.Height);
        var line = words.Number("line", 2.8f);
        var lip = words.Number("lip", height * 0.08f);
        var colour = words.Colour("colour", Palette.Iris);
        return Plate.Draw(width, height, canvas =>
        {
            ButtonKit.DrawBlock(canvas, new SKRect(0, 0, width, height), colour, words.Number("radius", height * 0.3f), lip, line);
            // Room is a share of the height and is used on all four sides, so a wide key gives its
            // picture more width but no larger margin.
            var room = height * words.Number("room", 0.2f);
            // The box moves up by half the lip without changing size, which centres it on the face
            // instead of the whole block. At height 100 the lip is 8 and the box goes from 20..80
            // to 16..76, around the face's middle at 46.
            DrawPictures(canvas, recipe, new SKRect(room, room, width - room, height - room).Inset(0, -lip * 0.5f, 0, lip * 0.5f), height * 0.035f);
        });
    }

    /// <summary>What fills a progress bar: a glossy capsule that may be cut anywhere along its length.</summary>
    public static Plate Fill(SpriteRecipe recipe)
    {
        var colour = recipe.Words.Colour("colour", Palette.Green);
        var (width, height) = (recipe.Width, recipe.Height);
        return Plate.Draw(width, height, canvas =>
        {
            var box = new SKRect(0, 0, width, height);
            var radius = recipe.Words.Number("radius", height / 2);
            canvas.Fill(box, radius, colour.To(SKColors.White, 0.35f), colour, colour.To(Palette.Ink, 0.22f));
            // The gloss takes the 32% of the height that the insets leave: on a bar 50 high it
            // runs from 7 to 23. Its sides are inset by height too, so the ends look alike at any
            // length.
            var gloss = box.Inset(height * 0.16f, height * 0.14f, height * 0.16f, height * 0.54f);
            canvas.Fill(gloss, gloss.Height / 2, SKColors.White.Fade(0.6f), SKColors.White.Fade(0.25f));
        });
    }

    /// <summary>A tab or a round-topped flap; the lit one joins the panel below it.</summary>
    public static Plate Tab(SpriteRecipe recipe)
    {
        var words = recipe.Words;
        var (width, height) = (recipe.Width, recipe.Height);
        var radius = words.Number("radius", 20);
        var isLit = words.Has("lit");
        return Plate.Draw(width, height, canvas =>
        {
            // The box reaches below the plate by more than the radius, so the lower corners round
            // off out of sight and the sides run straight down to the edge. With radius 20 it ends
            // 26 lower.
            var box = new SKRect(0, 0, width, height + radius + 6);
            canvas.Fill(box, radius, Palette.Ink);
            var edge = box.Inset(2.8f);
            var (frame, fill) = isLit ? (Palette.Gold, Palette.Iris) : (Palette.Iris, Palette.Night);
            // Radii shrink along with the insets, here 20, 17.2 and 14, so that the curves stay
            // parallel and the rims keep an even width. Change an inset and its radius together.
            PanelKit.DrawFrame(canvas, edge, radius - 2.8f, 4, frame);
            var body = edge.Inset(4);
            canvas.Fill(body, radius - 6, isLit ? fill.To(SKColors.White, 0.25f) : fill.To(Palette.Violet, 0.6f), isLit ? Palette.Violet.To(Palette.Iris, 0.3f) : fill);
        });
    }

    /// <summary>A place in the lobby's tray; the lit one rises above it.</summary>
    public static Plate Flap(SpriteRecipe recipe)
    {
        var (width, height) = (recipe.Width, recipe.Height);
        // An unlit place is only a groove at its left edge, a dark line beside a light one, 2 wide
        // each; the rest stays clear and shows the tray.
        if (!recipe.Words.Has("lit"))
            return Plate.Draw(width, height, canvas =>
            {
                canvas.Fill(new SKRect(0, 6, 2, height), 0, Palette.Ink.Fade(0.5f));
                canvas.Fill(new SKRect(2, 6, 4, height), 0, SKColors.White.Fade(0.12f));
            });
        return Plate.Draw(width, height, canvas =>
        {
            // As with the tab, the lower corners fall below the plate: even the innermost shape,
            // inset by 10, ends 20 lower with a radius of 14. The radii 24, 21, 16 and 14 follow
            // the insets 0, 3, 8 and 10.
            var box = new SKRect(0, 0, width, height + 30);
            canvas.Fill(box, 24, Palette.Ink);
            PanelKit.DrawFrame(canvas, box.Inset(3), 21, 5, Palette.Gold);
            canvas.Fill(box.Inset(8), 16, Palette.Ink);
            canvas.Fill(box.Inset(10), 14, Palette.Iris.To(SKColors.White, 0.3f), Palette.Iris, Palette.Violet);
            using var glow = Shapes.Paint(SKColors.White);
            // Both ends are cream and only the opacity falls, so the glow doesn't turn grey on its
            // way out.
            glow.Shader = SKShader.CreateRadialGradient(new(width / 2, height * 0.42f), width * 0.42f,
                [Palette.Cream.Fade(0.5f), Palette.Cream.Fade(0)], SKShaderTileMode.Clamp);
            canvas.DrawRoundRect(box.Inset(10), 14, 14, glow);
        });
    }

    /// <summary>A jagged star for discounts and other news.</summary>
    public static Plate Burst(SpriteRecipe recipe)
    {
        var colour = recipe.Words.Colour("colour", Palette.Red);
        var middle = recipe.Width / 2;
        return Plate.Draw(recipe.Width, recipe.Height, canvas =>
        {
            // Drawn from large to small, so each star leaves a rim of the last: at width 64 the
            // reaches are 31, 27.5 and 24. The width alone sets the centre in both directions,
            // which suits a square recipe.
            foreach (var (reach, tone) in new[] { (middle - 1, Palette.Ink), (middle - 4.5f, Palette.Cream), (middle - 8, colour) })
            {
                using var star = Shapes.Star(middle, middle, reach, reach * 0.82f, 12);
                // The ink star gets zero for both shifts and stays flat; the other two run from
                // lighter to darker.
                using var paint = Shapes.Falling(star.Bounds, tone.To(SKColors.White, tone == Palette.Ink ? 0 : 0.2f), tone.To(Palette.Ink, tone == Palette.Ink ? 0 : 0.12f));
                canvas.DrawPath(star, paint);
            }
        });
    }

    /// <summary>A round knob for sliders, switches and the joystick.</summary>
    public static Plate Knob(SpriteRecipe recipe)
    {
        var colour = recipe.Words.Colour("colour", Palette.Cream);
        // Only the width counts, as the knob is round; a different height in the recipe has no
        // effect.
        var size = recipe.Width;
        return Plate.Draw(size, size, canvas =>
        {
            // The line grows with the knob but never gets thinner than 2.4, the value for sizes up
            // to 80; at 120 it is 3.6.
            var line = MathF.Max(2.4f, size * 0.03f);
            ButtonKit.DrawBlock(canvas, new SKRect(0, 0, size, size), colour, size / 2, size * 0.07f, line);
        });
    }

    /// <summary>A switch: a sunk capsule in the colour of its state with the knob at that end.</summary>
    public static Plate Switch(SpriteRecipe recipe)
    {
        var isOn = recipe.Words.Has("on");
        var (width, height) = (recipe.Width, recipe.Height);
        return Plate.Draw(width, height, canvas =>
        {
            var box = new SKRect(0, 0, width, height);
            canvas.Fill(box, height / 2, Palette.Ink);
            var inside = box.Inset(3);
            var colour = isOn ? Palette.Green : Palette.Violet;
            // The darker tone comes first, at the top, like a shadow cast into the track; raised
            // parts have their light there instead.
            canvas.Fill(inside, inside.Height / 2, colour.To(Palette.Ink, 0.35f), colour);
            // The knob is as wide as the switch is high, so on a switch of 100 by 40 it sits at 60
            // when on and at 0 when off. The width must not be below the height.
            var left = isOn ? width - height : 0;
            ButtonKit.DrawBlock(canvas, new SKRect(left, 0, left + height, height), isOn ? Palette.Cream : Palette.Mist, height / 2, height * 0.07f, 3);
        });
    }

    /// <summary>A badge that calls for a look: a small glossy drop of colour in a white ring.</summary>
    public Plate Badge(SpriteRecipe recipe)
    {
        var colour = recipe.Words.Colour("colour", Palette.Red);
        var (width, height) = (recipe.Width, recipe.Height);
        return Plate.Draw(width, height, canvas =>
        {
            var box = new SKRect(0, 0, width, height);
            canvas.Fill(box, height / 2, Palette.Ink);
            // The ring is what stays visible between this inset and the face's: 4 - 1.8 = 2.2
            // wide.
            canvas.Fill(box.Inset(1.8f), height / 2 - 1.8f, SKColors.White, Palette.Mist);
            var face = box.Inset(4);
            canvas.Fill(face, face.Height / 2, colour.To(SKColors.White, 0.25f), colour, colour.To(Palette.Ink, 0.2f));
            var gloss = face.Inset(face.Height * 0.2f, face.Height * 0.12f, face.Height * 0.2f, face.Height * 0.56f);
            canvas.Fill(gloss, gloss.Height / 2, SKColors.White.Fade(0.7f), SKColors.White.Fade(0.2f));
            // The margin follows the face, not the badge: at height 40 the face is 32 high and the
            // pictures get 32 - 2 * 5.12 = 21.76.
            DrawPictures(canvas, recipe, face.Inset(face.Height * 0.16f), 1.2f);
        });
    }

    private void DrawPictures(SKCanvas canvas, SpriteRecipe recipe, SKRect box, float outline)
    {
        // Pictures are optional; without any, the key or badge stays a plain block or drop.
        if (recipe.Pictures.Count == 0) return;
        // The pictures go onto a clear plate of their own first, so the outline follows their
        // joint shape and not the block under them. It has the recipe's full size, so box means
        // the same place on both and the result needs no shifting.
        using var content = Plate.Draw(recipe.Width, recipe.Height, plate => icons.DrawPictures(plate, recipe, box));
        // Small sprites still get an outline of at least 1: a key 20 high would ask for 0.7, one
        // 80 high gets 2.8.
        using var outlined = IconStyles.Outlined(content, recipe.Width, recipe.Height, MathF.Max(1, outline));
        outlined.DrawOn(canvas);
    }
}
