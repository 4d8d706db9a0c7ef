/*
 * Resamples a path into points with radii, which the distance test and the mesh then share. The
 * constructor fills both arrays once and needs at least two path points and one thickness.
 * Distance treats the cord as tapered segments, while Build lays rings around the points and
 * closes both ends with rounded caps. Direction gives the heading that orients the rings.
 */
using System.Numerics;
using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

/// <summary>A round cord through a few points, as thick at each as told: limbs, horns, tails, bows.</summary>
internal sealed class Tube : Solid
{
    private const int StepsEach = 4;

    private readonly Vector3[] points;
    private readonly float[] radii;

    public Tube(Vector3[] through, float[] thickness)
    {
        // Two points give a straight line, so one step is enough; three points give 2 * 4 + 1 = 9.
        var steps = through.Length > 2 ? StepsEach : 1;
        var count = (through.Length - 1) * steps + 1;
        points = new Vector3[count];
        radii = new float[count];
        for (var i = 0; i < count; i++)
        {
            var at = (float)i / steps;
            // The last point ends the last span instead of starting one: with three points, at 2
            // gives from 1 and t 1.
            var from = Math.Min((int)at, through.Length - 2);
            points[i] = Curve(through, from, at - from);
            // Thicknesses spread evenly over the path, however many there are; a single one leaves
            // low and high both 0.
            var part = at / (through.Length - 1) * (thickness.Length - 1);
            var low = Math.Min((int)part, Math.Max(0, thickness.Length - 2));
            var high = Math.Min(low + 1, thickness.Length - 1);
            radii[i] = (thickness[low] + (thickness[high] - thickness[low]) * (part - low)) / 2;
        }
    }

    public override float Distance(Vector3 point)
    {
        var nearest = float.MaxValue;
        for (var i = 0; i + 1 < points.Length; i++)
        {
            var along = points[i + 1] - points[i];
            var t = Math.Clamp(Vector3.Dot(point - points[i], along) / Math.Max(along.LengthSquared(), 1e-12f), 0, 1);
            nearest = Math.Min(nearest, Vector3.Distance(point, points[i] + along * t) - radii[i] - (radii[i + 1] - radii[i]) * t);
        }
        return nearest;
    }

    protected override void Build(Surface into, Detail detail)
    {
        var (capRings, stride) = detail switch { Detail.Fine => (3, 1), Detail.Plain => (2, 2), Detail.Small => (1, 2), _ => (1, StepsEach) };
        if (points.Length <= 2) stride = 1;
        // Four steps a span divide evenly by strides of 1, 2 and 4, so the last point keeps its
        // ring.
        var last = (points.Length - 1) / stride;
        var around = StepsAround(radii.Max() * 2, detail);
        if (detail == Detail.Fine) around = Math.Max(6, around - 1);
        // On flat paths a corner right at the side would draw a dark rim: with an odd number of steps and a part of one before them, none is.
        var before = 0f;
        if (detail is Detail.Plain or Detail.Small) (around, before) = (around | 1, 0.25f);
        // The cross product with a nearly parallel axis would be close to zero, so steep cords
        // start from X instead.
        var side = Vector3.Normalize(Vector3.Cross(Direction(0), MathF.Abs(Direction(0).Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var sides = new Vector3[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            // The side is carried along, so that the cord doesn't twist.
            side -= Direction(i) * Vector3.Dot(side, Direction(i));
            sides[i] = side = Vector3.Normalize(side);
        }
        into.AddRings(last + 1 + 2 * capRings, around, (ring, step) =>
        {
            var i = Math.Clamp(ring - capRings, 0, last) * stride;
            var (beyond, sign) = ring < capRings ? (capRings - ring, -1f) : (Math.Max(0, ring - capRings - last), 1f);
            // At the tip beyond equals capRings, so lift is 1 and narrow about 0: the ring shrinks
            // to a point one radius past the end.
            var (lift, narrow) = MathF.SinCos(MathF.PI / 2 * beyond / capRings);
            var (sin, cos) = MathF.SinCos(MathF.Tau * (step + before) / around);
            var out1 = sides[i];
            var out2 = Vector3.Cross(out1, Direction(i));
            return points[i] + (out1 * cos + out2 * sin) * radii[i] * narrow + Direction(i) * (sign * lift * radii[i]);
        });
    }

    private Vector3 Direction(int index)
    {
        var (from, to) = (Math.Max(0, index - 1), Math.Min(points.Length - 1, index + 1));
        return Vector3.Normalize(points[to] - points[from]);
    }

    /// <summary>
    /// Passes through b at t 0 and c at t 1; a and d only bend the way between, mirrored where the
    /// path has no neighbour.
    /// </summary>
    private static Vector3 Curve(Vector3[] through, int from, float t)
    {
        var (b, c) = (through[from], through[from + 1]);
        var a = from > 0 ? through[from - 1] : 2 * b - c;
        var d = from + 2 < through.Length ? through[from + 2] : 2 * c - b;
        var (t2, t3) = (t * t, t * t * t);
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t2 + (3 * b - a - 3 * c + d) * t3);
    }
}
