using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Zelk.Physics;

/// <summary>A shape's outline on the ground, drawn out upwards and downwards, so that the way out of another one is always level.</summary>
internal readonly struct Column(Shape shape, Quaternion rotation) : ISupportMappable
{
    private const float HalfHeight = 20;

    private readonly Quaternion inverse = Quaternion.Conjugate(rotation);

    public void SupportMap(in JVector direction, out JVector result)
    {
        var level = new Vector3(direction.X, 0, direction.Z);
        if (level.LengthSquared() < 1e-12f)
        {
            result = new(0, MathF.CopySign(HalfHeight, direction.Y), 0);
            return;
        }
        shape.SupportMap(Vector3.Transform(level, inverse), out var local);
        var point = Vector3.Transform(local, rotation);
        result = new(point.X, MathF.CopySign(HalfHeight, direction.Y), point.Z);
    }

    public void GetCenter(out JVector point) => point = default;
}
