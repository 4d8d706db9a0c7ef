/*
 * Samples a curve through the given points once in Lay, with the length walked up to each sample,
 * so that At can turn a share of the whole length into a place.
 */
using System.Numerics;

namespace Zelk.Tweens;

/// <summary>A curve through points, walked at an even pace.</summary>
internal sealed class SmoothPath
{
    private const int SamplesPerSegment = 10;

    private readonly List<Vector3> samples = [];
    private readonly List<float> lengths = [];

    public void Lay(Vector3 start, IReadOnlyList<Vector3> points)
    {
        samples.Clear();
        lengths.Clear();
        // Repeats the start and the last point beyond the ends, where the curve has no neighbours.
        Vector3 Point(int index) => index <= 0 ? start : points[Math.Min(index, points.Count) - 1];
        var length = 0f;
        // Later segments skip sample 0, which is the end of the one before: 3 points give 11 + 10
        // + 10 = 31 samples.
        for (var segment = 0; segment < points.Count; segment++)
            for (var i = segment == 0 ? 0 : 1; i <= SamplesPerSegment; i++)
            {
                var at = Mix(Point(segment - 1), Point(segment), Point(segment + 1), Point(segment + 2), i / (float)SamplesPerSegment);
                if (samples.Count > 0) length += Vector3.Distance(samples[^1], at);
                samples.Add(at);
                lengths.Add(length);
            }
    }

    public Vector3 At(float share)
    {
        if (samples.Count == 0) return default;
        var length = share * lengths[^1];
        var next = lengths.BinarySearch(length);
        // A miss returns the complement of the first longer entry, so the place lies between that
        // sample and the one before.
        if (next < 0) next = ~next;
        if (next <= 0) return samples[0];
        if (next >= samples.Count) return samples[^1];
        var span = lengths[next] - lengths[next - 1];
        return span <= 0 ? samples[next] : Vector3.Lerp(samples[next - 1], samples[next], (length - lengths[next - 1]) / span);
    }

    // Catmull-Rom: passes through b and c, heading as its neighbours say.
    private static Vector3 Mix(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
}
