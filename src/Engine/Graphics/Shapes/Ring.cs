/*
 * A torus around the y axis, measured in its cross-section and meshed as a tube bent into a
 * circle.
 */
using System.Numerics;
using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

/// <summary>A ring that lies flat.</summary>
internal sealed class Ring(float diameter, float thickness) : Solid
{
    /// <summary>
    /// The diameter is the outer one: 1 with a thickness of 0.2 puts the tube's middle at 0.4.
    /// </summary>
    private readonly float radius = (diameter - thickness) / 2;

    public override float Distance(Vector3 point) =>
        new Vector2(new Vector2(point.X, point.Z).Length() - radius, point.Y).Length() - thickness / 2;

    protected override void Build(Surface into, Detail detail)
    {
        var (along, around) = (StepsAround(diameter, detail), Math.Max(detail == Detail.Shadow ? 3 : 5, StepsAround(thickness, detail) - 2));
        // The extra ring falls on the first one and closes the circle.
        into.AddRings(along + 1, around, (ring, step) =>
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * ring / along);
            var (lift, reach) = MathF.SinCos(MathF.Tau * step / around);
            var out1 = radius + reach * thickness / 2;
            return new(sin * out1, lift * thickness / 2, cos * out1);
        });
    }
}
