using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>A picture in the making, drawn in design units at several times the density it ends with.</summary>
internal sealed class Plate : IDisposable
{
    /// <summary>Pixels per design unit of the finished sprites.</summary>
    public const float Density = 1.5f;

    /// <summary>How many times finer than the finished sprite icons and controls are drawn.</summary>
    public const int Fine = 4;

    /// <summary>The same for large pictures.</summary>
    public const int Coarse = 2;

    private readonly int finer;

    private Plate(SKBitmap bitmap, int finer) => (Bitmap, this.finer) = (bitmap, finer);

    public SKBitmap Bitmap { get; }

    /// <summary>Plate pixels per design unit.</summary>
    public float Scale => Density * finer;

    public int Width => Bitmap.Width;

    public int Height => Bitmap.Height;

    /// <summary>Draws on an empty plate, the origin at the top left.</summary>
    /// <param name="width">In design units.</param>
    public static Plate Draw(float width, float height, Action<SKCanvas> draw, int finer = Fine)
    {
        var plate = Empty(width, height, finer);
        using var canvas = new SKCanvas(plate.Bitmap);
        canvas.Scale(plate.Scale);
        draw(canvas);
        return plate;
    }

    public static Plate Empty(float width, float height, int finer = Fine) =>
        Empty(PixelsOf(width) * finer, PixelsOf(height) * finer, finer);

    /// <summary>An empty plate of another's size.</summary>
    public Plate Like() => Empty(Width, Height, finer);

    private static Plate Empty(int width, int height, int finer)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        return new Plate(bitmap, finer);
    }

    /// <summary>The pixels of a finished sprite for a length in design units.</summary>
    public static int PixelsOf(float units) => (int)MathF.Round(units * Density);

    /// <summary>Lays this plate onto a canvas that draws in design units.</summary>
    public void DrawOn(SKCanvas canvas, float x = 0, float y = 0, SKPaint? paint = null)
    {
        using var image = SKImage.FromBitmap(Bitmap);
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(1 / Scale);
        canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Restore();
    }

    /// <summary>The finished sprite: every block of fine pixels averaged into one, with opacity kept apart from colour.</summary>
    public Pixels Finish()
    {
        var width = Width / finer;
        var height = Height / finer;
        var result = new Pixels(width, height);
        var source = Bitmap.GetPixelSpan();
        var stride = Bitmap.RowBytes;
        for (var y = 0; y < height; y++)
        for (var x = 0; x < width; x++)
        {
            int red = 0, green = 0, blue = 0, alpha = 0;
            for (var row = 0; row < finer; row++)
            for (var column = 0; column < finer; column++)
            {
                var at = (y * finer + row) * stride + (x * finer + column) * 4;
                red += source[at];
                green += source[at + 1];
                blue += source[at + 2];
                alpha += source[at + 3];
            }
            if (alpha == 0) continue;
            result.Set(x, y, Share(red, alpha), Share(green, alpha), Share(blue, alpha),
                (byte)((alpha + finer * finer / 2) / (finer * finer)));
        }
        return result;
    }

    public void Dispose() => Bitmap.Dispose();

    private static byte Share(int colour, int alpha) => (byte)Math.Min(255, (colour * 255 + alpha / 2) / alpha);
}
