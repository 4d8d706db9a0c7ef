/*
 * Builds the one filter that PictureSource puts on a picture's paint, or null when no word asks
 * for a change. For takes the first case that applies: haze, then tint, then a shift. Haze and
 * Shift are plain colour matrices, while Tint turns the picture grey and sends that grey through a
 * Ramp.
 */
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>Changes a picture's colours: "tint" repaints it from one material, "haze" fogs it, "hue", "vivid" and "bright" shift what it has.</summary>
internal static class ColourFilters
{
    public static SKColorFilter? For(Words words)
    {
        if (words.Has("haze")) return Haze(words.Colour("haze", default), words.Number("fog", 0.5f));
        if (words.Has("tint")) return Tint(words.Colour("tint", default), words.Number("bright", 1));
        if (!words.Has("hue") && !words.Has("vivid") && !words.Has("bright")) return null;
        return Shift(words.Number("hue", 0), words.Number("vivid", 1), words.Number("bright", 1));
    }

    /// <summary>What lies far away takes on the colour of the air.</summary>
    private static SKColorFilter Haze(SKColor air, float fog) => SKColorFilter.CreateColorMatrix(
    [
        1 - fog, 0, 0, 0, air.Red / 255f * fog,
        0, 1 - fog, 0, 0, air.Green / 255f * fog,
        0, 0, 1 - fog, 0, air.Blue / 255f * fog,
        0, 0, 0, 1, 0,
    ]);

    private static SKColorFilter Tint(SKColor colour, float bright)
    {
        // The weights add up to 1, so white stays white at bright 1. Pure red becomes a grey of
        // 0.3, two thirds of the way from the ramp's Deep to its Base.
        float[] toGrey =
        [
            0.3f * bright, 0.59f * bright, 0.11f * bright, 0, 0,
            0.3f * bright, 0.59f * bright, 0.11f * bright, 0, 0,
            0.3f * bright, 0.59f * bright, 0.11f * bright, 0, 0,
            0, 0, 0, 1, 0,
        ];
        var ramp = Ramp.Around(colour);
        var (red, green, blue) = (new byte[256], new byte[256], new byte[256]);
        var same = new byte[256];
        for (var i = 0; i < 256; i++)
            (red[i], green[i], blue[i], same[i]) = (ramp.At(i / 255f).Red, ramp.At(i / 255f).Green, ramp.At(i / 255f).Blue, (byte)i);
        using var grey = SKColorFilter.CreateColorMatrix(toGrey);
        using var table = SKColorFilter.CreateTable(same, red, green, blue);
        // The second filter runs first: the table needs the grey as its index.
        return SKColorFilter.CreateCompose(table, grey);
    }

    private static SKColorFilter Shift(float hue, float vivid, float bright)
    {
        var (sin, cos) = MathF.SinCos(hue * MathF.PI / 180);
        const float R = 0.213f, G = 0.715f, B = 0.072f;
        // Each row adds up to 1, so greys keep their value at any angle; at hue 0 this is the
        // identity.
        float[] turn =
        [
            R + cos * (1 - R) - sin * R, G - cos * G - sin * G, B - cos * B + sin * (1 - B),
            R - cos * R + sin * 0.143f, G + cos * (1 - G) + sin * 0.14f, B - cos * B - sin * 0.283f,
            R - cos * R - sin * (1 - R), G - cos * G + sin * G, B + cos * (1 - B) + sin * B,
        ];
        var matrix = new float[20];
        for (var row = 0; row < 3; row++)
        for (var column = 0; column < 3; column++)
        {
            // What this source channel gives to the turned colour's grey: vivid 0 leaves only
            // that, 1 adds none, and more than 1 pushes colours away from it.
            var grey = (turn[column] * R + turn[3 + column] * G + turn[6 + column] * B) * (1 - vivid);
            matrix[row * 5 + column] = (turn[row * 3 + column] * vivid + grey) * bright;
        }
        // Row 3, column 3 carries alpha over; at 0 the picture would vanish.
        matrix[18] = 1;
        return SKColorFilter.CreateColorMatrix(matrix);
    }
}
