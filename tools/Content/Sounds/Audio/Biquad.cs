/*
 * Filters a stream of samples, one call of Next for each, with coefficients that HighPass or
 * HighShelf work out for Clip.Rate. The struct carries its own memory, so each channel needs a
 * fresh filter, kept in one variable between calls.
 */
namespace Zelk.Content.Sounds;

/// <summary>A second-order filter with fixed coefficients.</summary>
public struct Biquad(double b0, double b1, double b2, double a1, double a2)
{
    private double first;
    private double second;

    public static Biquad HighPass(double frequency, double quality)
    {
        var k = Math.Tan(Math.PI * frequency / Clip.Rate);
        var scale = 1 + k / quality + k * k;
        return new(1 / scale, -2 / scale, 1 / scale, 2 * (k * k - 1) / scale, (1 - k / quality + k * k) / scale);
    }

    public static Biquad HighShelf(double frequency, double decibels, double quality)
    {
        var k = Math.Tan(Math.PI * frequency / Clip.Rate);
        // Decibels as a factor of amplitude: 4 gives 10^0.2, about 1.585.
        var high = Math.Pow(10, decibels / 20);
        var middle = Math.Pow(high, 0.499666774155);
        var scale = 1 + k / quality + k * k;
        return new(
            (high + middle * k / quality + k * k) / scale, 2 * (k * k - high) / scale, (high - middle * k / quality + k * k) / scale,
            2 * (k * k - 1) / scale, (1 - k / quality + k * k) / scale);
    }

    public double Next(double input)
    {
        // Order matters: the output uses the old first, and first takes the old second before that
        // is replaced.
        var output = b0 * input + first;
        first = b1 * input - a1 * output + second;
        second = b2 * input - a2 * output;
        return output;
    }
}
