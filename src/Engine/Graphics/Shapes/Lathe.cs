using System.Numerics;
using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

/// <summary>A profile turned about the y axis, perhaps pressed flat: jars, hats, leaves, blades.</summary>
/// <param name="profile">Distance from the axis and height, from the foot up.</param>
/// <param name="flat">How thick the body is along z, compared with x.</param>
/// <param name="sides">Steps around; 0 for round ones.</param>
internal sealed class Lathe(Vector2[] profile, float flat = 1, int sides = 0) : Solid
{
    public override float Distance(Vector3 point)
    {
        var distance = Revolved(point);
        if (flat == 1) return distance;
        // Pressing the body changed how fast the distance grows.
        const float Step = 0.002f;
        var slope = new Vector3(Revolved(point + new Vector3(Step, 0, 0)), Revolved(point + new Vector3(0, Step, 0)), Revolved(point + new Vector3(0, 0, Step)))
            - new Vector3(distance);
        return distance / Math.Max(1, slope.Length() / Step);
    }

    protected override void Build(Surface into, Detail detail)
    {
        var widest = 0f;
        foreach (var corner in profile)
            widest = Math.Max(widest, corner.X);
        var around = StepsAround(widest * 2, detail);
        if (sides > 0) around = detail == Detail.Fine ? sides : Math.Min(sides, around);
        var kept = detail == Detail.Fine ? profile : Simplify(Tolerance(widest, detail));
        into.AddRings(kept.Length, around, (ring, step) =>
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (step + 0.5f) / around);
            return new(kept[ring].X * sin, kept[ring].Y, kept[ring].X * cos * flat);
        });
    }

    // Leaves out corners as long as none lies farther from the line that remains.
    private Vector2[] Simplify(float tolerance)
    {
        var kept = new List<Vector2> { profile[0] };
        Keep(0, profile.Length - 1);
        return [.. kept];

        void Keep(int first, int last)
        {
            var (farthest, most) = (-1, tolerance);
            for (var i = first + 1; i < last; i++)
            {
                var along = profile[last] - profile[first];
                var t = Math.Clamp(Vector2.Dot(profile[i] - profile[first], along) / Math.Max(along.LengthSquared(), 1e-12f), 0, 1);
                var distance = Vector2.Distance(profile[i], profile[first] + along * t);
                if (distance > most) (farthest, most) = (i, distance);
            }
            if (farthest > 0) Keep(first, farthest);
            if (farthest > 0) Keep(farthest, last);
            else kept.Add(profile[last]);
        }
    }

    private float Revolved(Vector3 point)
    {
        var at = new Vector2(MathF.Sqrt(point.X * point.X + point.Z * point.Z / (flat * flat)), point.Y);
        // The profile and its mirror image make a closed outline.
        var nearest = float.MaxValue;
        var isInside = false;
        for (var i = 0; i < profile.Length; i++)
        {
            var (a, b) = (profile[i], i + 1 < profile.Length ? profile[i + 1] : new Vector2(0, profile[i].Y));
            Edge(a, b);
        }
        Edge(new(0, profile[0].Y), profile[0]);
        return isInside ? -MathF.Sqrt(nearest) : MathF.Sqrt(nearest);

        void Edge(Vector2 a, Vector2 b)
        {
            var along = b - a;
            var t = Math.Clamp(Vector2.Dot(at - a, along) / Math.Max(along.LengthSquared(), 1e-12f), 0, 1);
            nearest = Math.Min(nearest, Vector2.DistanceSquared(at, a + along * t));
            if (a.Y > at.Y != b.Y > at.Y && at.X < a.X + (at.Y - a.Y) / (b.Y - a.Y) * along.X) isInside = !isInside;
        }
    }
}
