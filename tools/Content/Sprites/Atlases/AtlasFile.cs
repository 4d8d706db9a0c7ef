/*
 * Builds an atlas page: Write packs the distinct pictures through Pack, copies them onto one
 * sheet, and saves it as a PNG next to a text list of names, places, sizes and borders. Pack runs
 * a fresh Skyline for each sheet width it tries. WritePicture and Encode also serve pictures that
 * need no atlas.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>Packs sprites onto one picture, a page, and writes it beside the list of their places.</summary>
internal static class AtlasFile
{
    public const int LargestSide = 2048;

    private const int Gap = 2;

    /// <param name="sprites">Sprites with the same pixels object share one place.</param>
    public static void Write(string path, IReadOnlyList<AtlasSprite> sprites)
    {
        // Tall pictures go first, which leaves a flatter skyline with fewer holes under later
        // ones. There must be at least one sprite, or Pack's Max throws.
        var pictures = sprites.Select(sprite => sprite.Pixels).Distinct()
            .OrderByDescending(picture => picture.Height).ThenByDescending(picture => picture.Width).ToList();
        var (places, width, height) = Pack(pictures);
        var sheet = new Pixels(width, height);
        foreach (var picture in pictures)
        {
            picture.SpreadColours(2);
            sheet.Place(picture, places[picture].X, places[picture].Y);
        }
        WritePicture(path + ".png", sheet);

        var list = new StringBuilder();
        list.Append(CultureInfo.InvariantCulture, $"density {Plate.Density}\n");
        // Ordinal order makes the list independent of the order of the sprites and of the
        // machine's culture.
        foreach (var sprite in sprites.OrderBy(sprite => sprite.Name, StringComparer.Ordinal))
        {
            var (x, y) = places[sprite.Pixels];
            list.Append(CultureInfo.InvariantCulture, $"{sprite.Name} {x} {y} {sprite.Pixels.Width} {sprite.Pixels.Height}");
            // Borders are converted from design units to pixels, like the sizes before them; an
            // empty border simply ends the line after the height.
            foreach (var border in sprite.Border) list.Append(' ').Append(Plate.PixelsOf(border));
            list.Append('\n');
        }
        File.WriteAllText(path + ".atlas", list.ToString());
    }

    public static void WritePicture(string path, Pixels pixels) => File.WriteAllBytes(path, Encode(pixels));

    /// <returns>A PNG file.</returns>
    public static byte[] Encode(Pixels pixels)
    {
        // The bytes are copied unconverted, so Pixels has to hold four bytes a pixel, in the order
        // red, green, blue, alpha, with colours not multiplied by alpha.
        using var bitmap = new SKBitmap(new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        pixels.Bytes.CopyTo(bitmap.GetPixelSpan());
        using var map = bitmap.PeekPixels();
        using var data = map.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.AllFilters, 9)) ?? throw new InvalidOperationException("The picture can't be written.");
        return data.ToArray();
    }

    /// <summary>Tries growing sheets until all pictures fit.</summary>
    private static (Dictionary<Pixels, (int X, int Y)> Places, int Width, int Height) Pack(List<Pixels> pictures)
    {
        // Skyline keeps a gap on both sides of a picture. On a sheet narrower than this it would
        // find no place at all, so such widths are skipped.
        var widest = pictures.Max(picture => picture.Width) + 2 * Gap;
        foreach (var width in new[] { 256, 512, 1024, 1536, LargestSide })
        {
            if (width < widest) continue;
            var places = new Dictionary<Pixels, (int, int)>();
            var skyline = new Skyline(width, Gap);
            foreach (var picture in pictures)
                places[picture] = skyline.Place(picture.Width, picture.Height);
            // A sheet is taken once it is no taller than wide: a skyline of 300 fails at 256 and
            // passes at 512. The height is rounded up to a multiple of 4, so 301 becomes 304.
            if (skyline.Height <= width || width == LargestSide && skyline.Height <= LargestSide)
                return (places, width, (skyline.Height + 3) / 4 * 4);
        }
        throw new InvalidOperationException($"The sprites don't fit on {LargestSide} x {LargestSide} pixels: give some a page of their own (docs/content.md).");
    }
}
