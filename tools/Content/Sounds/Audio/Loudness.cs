namespace Zelk.Content.Sounds;

/// <summary>How loud a clip seems to a listener, in LUFS as broadcasters measure it.</summary>
public static class Loudness
{
    private const double Silence = -70;

    /// <summary>The whole clip's loudness; quiet passages count little.</summary>
    public static double Of(Clip clip)
    {
        var blocks = Blocks(clip, 0.4, 0.1);
        var heard = blocks.Where(power => ToLoudness(power) > Silence).ToList();
        if (heard.Count == 0)
            return Silence;
        var gate = ToLoudness(heard.Average()) - 10;
        return ToLoudness(heard.Where(power => ToLoudness(power) > gate).Average());
    }

    /// <summary>The loudest tenth of a second, which is what counts in a short effect.</summary>
    public static double OfLoudestMoment(Clip clip) => ToLoudness(Blocks(clip, 0.1, 0.01).Max());

    private static List<double> Blocks(Clip clip, double seconds, double step)
    {
        var length = (int)(seconds * Clip.Rate);
        var sums = new double[clip.Length + 1];
        foreach (var channel in clip.Channels)
        {
            var shelf = Biquad.HighShelf(1681.97, 4, 0.7072);
            var highPass = Biquad.HighPass(38.135, 0.5003);
            var total = 0.0;
            for (var i = 0; i < channel.Length; i++)
            {
                var heard = highPass.Next(shelf.Next(channel[i]));
                total += heard * heard;
                sums[i + 1] += total;
            }
        }
        // A mono clip plays on both speakers.
        var weight = clip.Channels.Length == 1 ? 2.0 : 1.0;
        var blocks = new List<double>();
        for (var start = 0; start == 0 || start + length <= clip.Length; start += (int)(step * Clip.Rate))
            blocks.Add(weight * (sums[Math.Min(start + length, clip.Length)] - sums[start]) / length);
        return blocks;
    }

    private static double ToLoudness(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);
}
