/*
 * Builds the logo by stacking plates made from one drawing of the text. DrawLetters paints white
 * letters, a Silhouette of them yields the carved face, the rim and the block, and these are piled
 * up and outlined. Pictures from the recipe get an outline of their own and go on top. The plates,
 * font and typeface are disposed when Logo returns, so the code relies on Plate.Draw running its
 * callback before it returns.
 */
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>The game's name in thick carved letters.</summary>
internal sealed class LogoKit(IconStyles icons, string fontFile)
{
    /// <summary>"text" in letters of the material "colour", standing on a block of "side"; pictures lie on top.</summary>
    public Plate Logo(SpriteRecipe recipe)
    {
        var words = recipe.Words;
        var (width, height) = (recipe.Width, recipe.Height);
        var size = words.Number("size", height * 0.8f);
        var depth = size * 0.085f;
        using var face = SKTypeface.FromFile(fontFile);
        using var font = new SKFont(face, size);
        using var letters = Plate.Draw(width, height, canvas => DrawLetters(canvas, font, words.Text("text", "Zelk"), width / 2, height * 0.76f));
        var shape = new Silhouette(letters);
        using var carved = shape.Carved(size * 0.045f, Ramp.Painted(words.Colour("colour", Palette.Gold)));
        using var rim = shape.Grown(size * 0.028f, Palette.Cream);
        using var block = shape.Grown(size * 0.03f, words.Colour("side", new SKColor(0xC2, 0x52, 0x1E)));
        using var thick = Plate.Draw(width, height, canvas =>
        {
            // Copies of the block 0.3 pixels apart merge into a solid side. At size 100 the depth
            // is 8.5, which takes 29 copies; rim and face must follow, or the block would cover
            // them.
            for (var y = depth; y > 0; y -= 0.3f) block.DrawOn(canvas, 0, y);
            rim.DrawOn(canvas);
            carved.DrawOn(canvas);
        });
        using var name = IconStyles.Outlined(thick, width, height, size * 0.035f);
        using var things = Plate.Draw(width, height, canvas => icons.DrawPictures(canvas, recipe, new SKRect(0, 0, width, height)));
        using var outlined = IconStyles.Outlined(things, width, height, size * 0.02f);
        return Plate.Draw(width, height, canvas =>
        {
            name.DrawOn(canvas);
            outlined.DrawOn(canvas);
        });
    }

    /// <summary>Letters stand close, each a little turned, so that the name seems to dance.</summary>
    private static void DrawLetters(SKCanvas canvas, SKFont font, string text, float middle, float line)
    {
        using var paint = Shapes.Paint(SKColors.White);
        var gap = font.Size * 0.035f;
        // The left end of the centred line. Four letters 50 wide at size 100 take 200 + 3 * 3.5 =
        // 210.5, so it starts 105.25 left of the middle. Letters are measured singly here and in
        // the loop, so both agree.
        var x = middle - (text.Sum(letter => font.MeasureText(letter.ToString())) + gap * (text.Length - 1)) / 2;
        for (var i = 0; i < text.Length; i++)
        {
            var letter = text[i].ToString();
            var wide = font.MeasureText(letter);
            canvas.Save();
            // Moving to the letter's foot before turning makes it tilt about its own middle on the
            // line, not about the canvas corner.
            canvas.Translate(x + wide / 2, line);
            canvas.RotateDegrees(i % 2 == 0 ? -4 : 3);
            canvas.DrawText(letter, 0, i % 2 == 0 ? font.Size * 0.02f : -font.Size * 0.02f, SKTextAlign.Center, font, paint);
            canvas.Restore();
            x += wide + gap;
        }
    }
}
