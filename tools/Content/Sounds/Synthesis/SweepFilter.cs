/*
 * Filters one stream of samples in order: Next derives its coefficients anew for every sample, so
 * the cutoff can glide, and carries two integrator states over to the next call.
 */
namespace Zelk.Content.Sounds;

/// <summary>A filter whose cutoff may move with every sample.</summary>
public struct SweepFilter(FilterKind kind, double resonance)
{
    private double first;
    private double second;

    public double Next(double input, double cutoff)
    {
        // Stopping at 0.45 of the sample rate keeps the tangent short of its pole at one half,
        // where g would run off to infinity.
        var g = Math.Tan(Math.PI * Math.Clamp(cutoff, 20, Clip.Rate * 0.45) / Clip.Rate);
        var damping = 1 / resonance;
        var high = (input - (damping + g) * first - second) / (1 + g * (g + damping));
        var band = g * high + first;
        var low = g * band + second;
        first = g * high + band;
        second = g * band + low;
        return kind switch
        {
            FilterKind.Low => low,
            FilterKind.Band => band * damping,
            FilterKind.High => high,
            _ => input,
        };
    }
}
