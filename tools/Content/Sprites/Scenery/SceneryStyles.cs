using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>The layers that landscapes are put together from.</summary>
internal sealed class SceneryStyles(IconStyles icons)
{
    /// <summary>Pictures without outlines over the whole sprite; "mist" fades their lower edge into the air, over a "deep" part of the height.</summary>
    public Plate Layer(SpriteRecipe recipe)
    {
        var words = recipe.Words;
        return Plate.Draw(recipe.Width, recipe.Height, canvas =>
        {
            var box = new SKRect(0, 0, recipe.Width, recipe.Height);
            if (words.Has("sky")) DrawSky(canvas, box, words);
            icons.DrawPictures(canvas, recipe, box);
            if (!words.Has("mist")) return;
            var mist = words.Colour("mist", Palette.Mist);
            using var paint = Shapes.Paint(SKColors.White);
            paint.BlendMode = SKBlendMode.SrcATop;
            paint.Shader = SKShader.CreateLinearGradient(new(0, box.Height * (1 - words.Number("deep", 0.6f))), new(0, box.Height),
                [mist.Fade(0), mist.Fade(words.Number("thickness", 0.85f))], SKShaderTileMode.Clamp);
            canvas.DrawRect(box, paint);
        }, Plate.Coarse);
    }

    /// <summary>"sky" lists its colours from the top down: "sky=#123456,#789ABC".</summary>
    private static void DrawSky(SKCanvas canvas, SKRect box, Words words)
    {
        var colours = words.Text("sky", "").Split(',').Select(Palette.Find).ToArray();
        using var paint = Shapes.Falling(box, colours);
        canvas.DrawRect(box, paint);
    }
}
