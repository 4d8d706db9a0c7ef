using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Zelk.Physics;

/// <summary>A box with rounded corners: without radius a box, without extents a ball, with one extent a capsule.</summary>
internal readonly struct Shape(Vector3 halfExtents, float radius) : ISupportMappable
{
    public readonly Vector3 HalfExtents = halfExtents;
    public readonly float Radius = radius;

    public bool IsBall => HalfExtents == Vector3.Zero;

    public void SupportMap(in JVector direction, out JVector result)
    {
        var point = new Vector3(
            MathF.CopySign(HalfExtents.X, direction.X), MathF.CopySign(HalfExtents.Y, direction.Y), MathF.CopySign(HalfExtents.Z, direction.Z));
        if (Radius > 0)
        {
            Vector3 along = direction;
            var length = along.Length();
            if (length > 1e-12f) point += along * (Radius / length);
        }
        result = point;
    }

    public void GetCenter(out JVector point) => point = default;

    /// <summary>Half the size of the upright box around the turned shape.</summary>
    public Vector3 HalfBounds(Quaternion rotation)
    {
        if (IsBall) return new(Radius);
        var x = Vector3.Abs(Vector3.Transform(new(HalfExtents.X, 0, 0), rotation));
        var y = Vector3.Abs(Vector3.Transform(new(0, HalfExtents.Y, 0), rotation));
        var z = Vector3.Abs(Vector3.Transform(new(0, 0, HalfExtents.Z), rotation));
        return x + y + z + new Vector3(Radius);
    }
}
