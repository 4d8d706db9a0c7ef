/*
 * An ellipsoid body, with a distance estimate taken from its scaled length and a mesh of stacked
 * rings that runs from the bottom pole to the top.
 */
using System.Numerics;
using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

internal sealed class Ball(Vector3 size, int sides = 0) : Solid
{
    private readonly Vector3 half = Vector3.Max(size / 2, new(1e-4f));

    public override float Distance(Vector3 point)
    {
        var near = (point / half).Length();
        var slope = (point / (half * half)).Length();
        // The length in scaled space, divided by its slope, gives a distance: half sizes 1 and a
        // point 2 out give 2 * 1 / 2 = 1. At the centre the slope vanishes, so the shortest half
        // size stands in.
        return slope < 1e-6f ? -Math.Min(half.X, Math.Min(half.Y, half.Z)) : near * (near - 1) / slope;
    }

    protected override void Build(Surface into, Detail detail)
    {
        var around = StepsAround(2 * Math.Max(half.X, Math.Max(half.Y, half.Z)), detail);
        if (sides > 0) around = detail == Detail.Fine ? sides : Math.Min(sides, around);
        var rings = around / 2 + (detail is Detail.Plain or Detail.Small ? 1 : 2);
        into.AddRings(rings, around, (ring, step) =>
        {
            var (sinTilt, cosTilt) = MathF.SinCos(MathF.PI * ring / (rings - 1));
            // Every other ring is turned by half a step: triangles stay even.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (step + ring % 2 * 0.5f) / around);
            return new Vector3(sinTilt * sin, -cosTilt, sinTilt * cos) * half;
        });
    }
}
