using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>One material's colours from its deepest shade to its brightest light.</summary>
internal sealed record Ramp(SKColor Deep, SKColor Base, SKColor Light, SKColor Shine)
{
    /// <param name="tone">0 is the deepest shade, 1 the brightest light.</param>
    public SKColor At(float tone) => tone switch
    {
        <= 0 => Deep,
        < 0.45f => Mix(Deep, Base, tone / 0.45f),
        < 0.8f => Mix(Base, Light, (tone - 0.45f) / 0.35f),
        < 1 => Mix(Light, Shine, (tone - 0.8f) / 0.2f),
        _ => Shine,
    };

    /// <summary>A ramp around one colour: shades lean towards violet, lights towards warm white.</summary>
    public static Ramp Around(SKColor colour) => new(
        Mix(colour, new SKColor(0x2A, 0x12, 0x55), 0.55f), colour,
        Mix(colour, new SKColor(0xFF, 0xF6, 0xDC), 0.45f), Mix(colour, SKColors.White, 0.85f));

    /// <summary>A ramp for solid toys: shades stay as rich as the colour itself and turn a little towards violet.</summary>
    public static Ramp Painted(SKColor colour)
    {
        colour.ToHsl(out var hue, out var vivid, out var light);
        var towardsViolet = hue is > 75 and < 265 ? 14 : -14;
        var deep = SKColor.FromHsl((hue + towardsViolet + 360) % 360, MathF.Min(100, vivid * 0.92f), light * 0.5f);
        return new(Mix(deep, new SKColor(0x3A, 0x1C, 0x70), 0.22f), colour, Mix(colour, new SKColor(0xFF, 0xF4, 0xD2), 0.42f), Mix(colour, SKColors.White, 0.86f));
    }

    public static SKColor Mix(SKColor from, SKColor to, float share)
    {
        byte Blend(byte a, byte b) => (byte)Math.Clamp(a + (b - a) * share + 0.5f, 0, 255);
        return new SKColor(Blend(from.Red, to.Red), Blend(from.Green, to.Green), Blend(from.Blue, to.Blue), Blend(from.Alpha, to.Alpha));
    }
}
