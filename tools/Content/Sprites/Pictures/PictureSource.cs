using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;
using Svg.Skia;

namespace Zelk.Content.Sprites;

/// <summary>Draws the pictures that recipes name, coloured and placed as they say.</summary>
internal sealed class PictureSource(ArtPackages? packages, string recipes)
{
    private readonly ToyFile toys = new(Path.Combine(recipes, "Toys"));
    private readonly ConcurrentDictionary<(string, string), SKPicture> pictures = [];

    /// <summary>The text of a picture, with those of all others it is put together from.</summary>
    public string SourceOf(PictureWord word) => word.Set == "toy" ? toys.SourceOf(word.Name) : DocumentOf(word);

    /// <summary>Draws a picture into a box, both in design units.</summary>
    public void Draw(SKCanvas canvas, PictureWord word, SKRect box)
    {
        var words = word.Words;
        var scale = words.Number("scale", 1);
        canvas.Save();
        canvas.Translate(box.MidX + words.Number("x", 0) * box.Width, box.MidY + words.Number("y", 0) * box.Height);
        canvas.RotateDegrees(words.Number("turn", 0));
        canvas.Scale(scale * (words.Has("flip") ? -1 : 1), scale);
        var size = MathF.Min(box.Width, box.Height);
        if (word.Set == "sign")
            DrawSign(canvas, word, size);
        else if (word.Set == "toy")
            DrawToy(canvas, word, box);
        else
            DrawColoured(canvas, word, size);
        canvas.Restore();
    }

    /// <summary>The picture's bare outlines scaled to a size, its middle at the origin.</summary>
    private void DrawBare(SKCanvas canvas, PictureWord word, float size)
    {
        var picture = pictures.GetOrAdd((word.Set, word.Name), _ => Load(word));
        var bounds = picture.CullRect;
        var scale = size / MathF.Max(bounds.Width, bounds.Height);
        canvas.Save();
        canvas.Scale(scale);
        canvas.Translate(-bounds.MidX, -bounds.MidY);
        canvas.DrawPicture(picture);
        canvas.Restore();
    }

    private void DrawColoured(SKCanvas canvas, PictureWord word, float size)
    {
        using var filter = ColourFilters.For(word.Words);
        using var paint = new SKPaint();
        paint.ColorFilter = filter;
        paint.Color = SKColors.White.WithAlpha((byte)(255 * word.Words.Number("alpha", 1)));
        canvas.SaveLayer(paint);
        DrawBare(canvas, word, size);
        canvas.Restore();
    }

    /// <summary>One-colour signs are carved from the colour's material instead of lying flat.</summary>
    private void DrawSign(SKCanvas canvas, PictureWord word, float size)
    {
        using var flat = Plate.Draw(size, size, plate =>
        {
            plate.Translate(size / 2, size / 2);
            DrawBare(plate, word, size);
        });
        using var carved = new Silhouette(flat).Carved(
            size * word.Words.Number("edge", 0.035f), Ramp.Around(word.Words.Colour("tint", Palette.Cream)));
        carved.DrawOn(canvas, -size / 2, -size / 2);
    }

    /// <summary>
    /// A picture of a toy: it fills the box, or "span" says how much of it the height shows around "midx" and "midy";
    /// "yaw", "pitch" and "roll" how it stands, "wrap" after which width it begins again, other words repaint its parts.
    /// </summary>
    private void DrawToy(SKCanvas canvas, PictureWord word, SKRect box)
    {
        var words = word.Words;
        var parts = toys.Read(word.Name, words.All);
        if (words.Number("wrap", 0) is > 0 and var wrap)
            parts = [.. new[] { -wrap, 0, wrap }.SelectMany(by => parts.Select(part => part.Moved(new(by, 0, 0), Quaternion.Identity, 1)))];
        var camera = new ToyCamera(parts, new(words.Number("yaw", -18), words.Number("pitch", 10), words.Number("roll", 0)));
        var (middle, span) = words.Has("span")
            ? (new(words.Number("midx", 0), words.Number("midy", 0)), words.Number("span", 44))
            : camera.Frame(box.Width, box.Height);
        var finer = (int)Math.Clamp(canvas.TotalMatrix.ScaleX / Plate.Density + 0.5f, 1, Plate.Coarse);
        using var picture = camera.Take(box.Width, box.Height, middle, span, finer);
        using var filter = ColourFilters.For(words);
        using var paint = new SKPaint();
        paint.ColorFilter = filter;
        paint.Color = SKColors.White.WithAlpha((byte)(255 * words.Number("alpha", 1)));
        picture.DrawOn(canvas, -box.Width / 2, -box.Height / 2, paint);
    }

    private string DocumentOf(PictureWord word) => word.Set switch
    {
        "own" => ReadOwn(word.Name),
        "sign" => ReadOwn("sign-" + word.Name),
        "fluent" => packages?.Find(word.Name),
        _ => throw new FormatException("There is no picture set " + word.Set),
    } ?? throw new FormatException($"There is no picture {word.Set}:{word.Name}");

    private SKPicture Load(PictureWord word)
    {
        var svg = new SKSvg();
        return svg.FromSvg(DocumentOf(word)) ?? throw new FormatException($"{word.Set}:{word.Name} can't be drawn");
    }

    private string ReadOwn(string name) => File.ReadAllText(Path.Combine(recipes, "Drawings", name + ".svg"));
}
