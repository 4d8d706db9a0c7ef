/*
 * Mixes an echo into samples in place. Six delay lines with feedback run side by side on the dry
 * sound, and their average then passes through two all-pass delays in a row, which blur the single
 * repeats.
 */
namespace Zelk.Content.Sounds;

/// <summary>Adds the echo of a small or large room.</summary>
public static class EchoRoom
{
    /// <summary>
    /// Delays in samples, without common divisors, so that their repeats seldom coincide.
    /// </summary>
    private static readonly int[] Walls = [1117, 1301, 1493, 1687, 1871, 2053];
    private static readonly int[] Corners = [557, 241];

    public static void AddTo(float[] samples, double amount, double seconds)
    {
        var echo = new double[samples.Length];
        foreach (var wall in Walls)
        {
            var line = new double[wall];
            // Chosen so that repeats fall to a thousandth, or -60 dB, after `seconds`; the
            // softening dulls high tones sooner.
            var feedback = Math.Pow(0.001, wall / (seconds * Clip.Rate));
            var softened = 0.0;
            for (var i = 0; i < samples.Length; i++)
            {
                var heard = line[i % wall];
                softened += (heard - softened) * 0.6;
                line[i % wall] = samples[i] + softened * feedback;
                echo[i] += heard / Walls.Length;
            }
        }
        foreach (var corner in Corners)
        {
            var line = new double[corner];
            for (var i = 0; i < samples.Length; i++)
            {
                var heard = line[i % corner];
                var entering = echo[i] + heard * 0.5;
                line[i % corner] = entering;
                echo[i] = heard - entering * 0.5;
            }
        }
        // The echo ends with the array, so the caller must leave room for it to fade.
        for (var i = 0; i < samples.Length; i++)
            samples[i] += (float)(echo[i] * amount);
    }
}
