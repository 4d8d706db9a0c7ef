using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>Buttons: a thick painted block with a lower lip, so that it asks to be pressed.</summary>
internal static class ButtonKit
{
    public static Plate Button(SpriteRecipe recipe)
    {
        var colour = recipe.Words.Colour("colour", Palette.Gold);
        var (width, height) = (recipe.Width, recipe.Height);
        var lip = recipe.Words.Number("lip", height * 0.09f);
        var radius = recipe.Words.Number("radius", height * 0.27f);
        var line = recipe.Words.Number("line", 3);
        return Plate.Draw(width, height, canvas => DrawBlock(canvas, new SKRect(0, 0, width, height), colour, radius, lip, line));
    }

    public static void DrawBlock(SKCanvas canvas, SKRect box, SKColor colour, float radius, float lip, float line)
    {
        var (top, bottom, deep) = Tones(colour);
        canvas.Fill(box, radius, Palette.Ink);
        var body = box.Inset(line);
        canvas.Fill(body, radius - line, deep.To(colour, 0.25f), deep);
        var face = body.Inset(0, 0, 0, lip);
        var inner = radius - line;
        canvas.Fill(face, inner, top, colour.To(top, 0.35f), colour, bottom);

        // The gloss ends in a soft edge below the upper third; text sits across it.
        var gloss = face.Inset(line * 1.1f, line * 1.1f, line * 1.1f, face.Height * 0.56f);
        canvas.Fill(gloss, inner - line, SKColors.White.Fade(0.24f), SKColors.White.Fade(0.1f));
        canvas.Rim(face, inner, line * 0.7f, SKColors.White.Fade(0.75f), SKColors.White.Fade(0.1f), SKColors.White.Fade(0), SKColors.White.Fade(0.12f));

        // A gleam in the corner, inside the part that never stretches.
        using var gleam = Shapes.Paint(SKColors.White.Fade(0.95f));
        var thick = line * 0.95f;
        gleam.Style = SKPaintStyle.Stroke;
        gleam.StrokeWidth = thick;
        gleam.StrokeCap = SKStrokeCap.Round;
        var reach = inner - line * 1.3f;
        var corner = new SKPoint(face.Left + inner, face.Top + inner);
        canvas.DrawArc(new SKRect(corner.X - reach, corner.Y - reach, corner.X + reach, corner.Y + reach), 200, 52, false, gleam);
    }

    /// <summary>Lights lean to warm yellow, shades to violet: the same sun on every colour.</summary>
    private static (SKColor Top, SKColor Bottom, SKColor Deep) Tones(SKColor colour)
    {
        colour.ToHsl(out var hue, out var vivid, out var light);
        var isWarm = hue is > 20 and < 70;
        var top = SKColor.FromHsl(isWarm ? hue + 6 : Turned(hue, -6), vivid, MathF.Min(92, light + 12));
        var bottom = SKColor.FromHsl(isWarm ? hue - 10 : Turned(hue, 4), vivid, light - 6);
        var deep = SKColor.FromHsl(isWarm ? hue - 20 : Turned(hue, 14), vivid * 0.85f, light * 0.56f);
        return (top, bottom, deep);
    }

    /// <summary>Green turns towards blue, blue towards violet, red towards crimson.</summary>
    private static float Turned(float hue, float by) => (hue + (hue < 20 ? -by : by) + 360) % 360;
}
