/*
 * Turns authored sizes into the world-space Shape that Collider.Refresh requests through
 * MakeShape. A ball is only a radius, a box only half extents, a capsule an upright segment with a
 * radius around it. Setters just queue a present collider through MarkMoved; the shape is rebuilt
 * later.
 */
using System.Numerics;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Physics;

public sealed class SphereCollider : Collider
{
    [Authored] public float Radius { get; set { field = value; MarkMoved(); } } = 0.5f;

    private protected override Shape MakeShape(Vector3 scale) => new(Vector3.Zero, Radius * Math.Max(scale.X, Math.Max(scale.Y, scale.Z)));
}

public sealed class BoxCollider : Collider
{
    [Authored] public Vector3 Size { get; set { field = value; MarkMoved(); } } = Vector3.One;

    private protected override Shape MakeShape(Vector3 scale) => new(Vector3.Abs(Size) * scale / 2, 0);
}

public enum Axis { X, Y, Z }

public sealed class CapsuleCollider : Collider
{
    [Authored] public float Radius { get; set { field = value; MarkMoved(); } } = 0.5f;

    /// <summary>The whole length, both caps included.</summary>
    [Authored] public float Height { get; set { field = value; MarkMoved(); } } = 2;

    [Authored] public Axis Axis { get; set { field = value; MarkMoved(); } } = Axis.Y;

    /// <summary>
    /// MakeShape lays every capsule along Y, and Refresh applies this turn before the object's own
    /// rotation.
    /// </summary>
    private protected override Quaternion OwnTurn => Axis switch
    {
        Axis.X => Angles.FromEuler(0, 0, 90),
        Axis.Z => Angles.FromEuler(90, 0, 0),
        _ => Quaternion.Identity,
    };

    private protected override Shape MakeShape(Vector3 scale)
    {
        var (along, across) = Axis switch
        {
            Axis.X => (scale.X, Math.Max(scale.Y, scale.Z)),
            Axis.Z => (scale.Z, Math.Max(scale.X, scale.Y)),
            _ => (scale.Y, Math.Max(scale.X, scale.Z)),
        };
        var radius = Radius * across;
        // Half the length less one cap: height 2 and radius 0.5 at scale 1 leave 0.5. Height below
        // the diameter gives 0, a ball.
        return new(new(0, Math.Max(0, Height * along / 2 - radius), 0), radius);
    }
}
