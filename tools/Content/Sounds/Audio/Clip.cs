namespace Zelk.Content.Sounds;

/// <summary>Sound in memory: one array of samples for each channel, full scale at 1.</summary>
public sealed class Clip(float[][] channels)
{
    public const int Rate = 44100;

    public float[][] Channels { get; } = channels;

    public int Length => Channels[0].Length;

    public double Seconds => (double)Length / Rate;

    public float Peak => Channels.Max(channel => channel.Max(MathF.Abs));

    public Clip Cut(int start, int length) => new([.. Channels.Select(channel => channel.AsSpan(start, length).ToArray())]);

    public void Amplify(double decibels)
    {
        var factor = (float)Math.Pow(10, decibels / 20);
        foreach (var channel in Channels)
            for (var i = 0; i < channel.Length; i++)
                channel[i] *= factor;
    }

    public void Add(Clip other)
    {
        for (var channel = 0; channel < Channels.Length; channel++)
            for (var i = 0; i < other.Length; i++)
                Channels[channel][i] += other.Channels[channel][i];
    }

    /// <summary>Fades the ends to silence, so that the clip begins and ends without a click.</summary>
    public void SoftenEnds(double inSeconds, double outSeconds)
    {
        var fadeIn = Math.Min(Length, (int)(inSeconds * Rate));
        var fadeOut = Math.Min(Length, (int)(outSeconds * Rate));
        foreach (var channel in Channels)
        {
            for (var i = 0; i < fadeIn; i++)
                channel[i] *= (float)i / fadeIn;
            for (var i = 0; i < fadeOut; i++)
                channel[^(i + 1)] *= (float)i / fadeOut;
        }
    }
}
