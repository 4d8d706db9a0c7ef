using System.Numerics;

namespace Zelk.Animation;

/// <summary>What a track changes of its part, counted from how the part stands at rest.</summary>
internal enum Channel { Move, Turn, Size, Show }

/// <summary>The keys of one part in one clip. Between keys the movement is smooth.</summary>
internal sealed class Track(string part, Channel channel, (float Time, Vector3 Value)[] keys)
{
    public string Part { get; } = part;

    public Channel Channel { get; } = channel;

    /// <param name="time">From 0 to the clip's length.</param>
    /// <param name="loop">The clip's length if it starts again, else 0.</param>
    public Vector3 At(float time, float loop)
    {
        var last = keys.Length - 1;
        if (last == 0 || loop == 0 && time <= keys[0].Time) return keys[0].Value;
        if (loop == 0 && time >= keys[last].Time) return keys[last].Value;
        var next = 0;
        while (next <= last && keys[next].Time <= time) next++;
        var (b, c) = (Key(next - 1, loop), Key(next, loop));
        if (Channel == Channel.Show) return b.Value;
        var span = c.Time - b.Time;
        if (span <= 1e-5f) return c.Value;
        var t = (time - b.Time) / span;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * b.Value + (t3 - 2 * t2 + t) * span * Slope(next - 1, loop)
            + (3 * t2 - 2 * t3) * c.Value + (t3 - t2) * span * Slope(next, loop);
    }

    // Flat at turning points, so that nothing swings beyond its keys.
    private Vector3 Slope(int index, float loop)
    {
        if (loop == 0 && (index <= 0 || index >= keys.Length - 1)) return Vector3.Zero;
        var (a, b, c) = (Key(index - 1, loop), Key(index, loop), Key(index + 1, loop));
        var before = (b.Value - a.Value) / Math.Max(b.Time - a.Time, 1e-4f);
        var after = (c.Value - b.Value) / Math.Max(c.Time - b.Time, 1e-4f);
        return new(Ease(before.X, after.X), Ease(before.Y, after.Y), Ease(before.Z, after.Z));
    }

    private static float Ease(float before, float after) => before * after <= 0 ? 0 : 2 * before * after / (before + after);

    // Beyond the ends of a loop its keys come again.
    private (float Time, Vector3 Value) Key(int index, float loop)
    {
        var round = index < 0 ? -1 : index >= keys.Length ? 1 : 0;
        if (loop == 0) return keys[Math.Clamp(index, 0, keys.Length - 1)];
        var key = keys[index - round * keys.Length];
        return (key.Time + round * loop, key.Value);
    }
}
