namespace Zelk.Content.Sounds;

/// <summary>Holds peaks under a ceiling by turning the sound down shortly before them.</summary>
public static class Limiter
{
    private const int LookAhead = 220;
    private const float RecoveryPerSample = 1f / 6000;

    public static void Apply(Clip clip, float ceiling)
    {
        var gains = new float[clip.Length];
        for (var i = 0; i < clip.Length; i++)
        {
            var peak = 0f;
            foreach (var channel in clip.Channels)
                peak = MathF.Max(peak, MathF.Abs(channel[i]));
            gains[i] = peak > ceiling ? ceiling / peak : 1;
        }

        // Backwards, so that the gain reaches each peak's value in time; then forwards for the slow recovery.
        for (var i = clip.Length - 2; i >= 0; i--)
            gains[i] = MathF.Min(gains[i], gains[i + 1] + 1f / LookAhead);
        for (var i = 1; i < clip.Length; i++)
            gains[i] = MathF.Min(gains[i], gains[i - 1] + RecoveryPerSample);

        foreach (var channel in clip.Channels)
            for (var i = 0; i < clip.Length; i++)
                channel[i] *= gains[i];
    }
}
