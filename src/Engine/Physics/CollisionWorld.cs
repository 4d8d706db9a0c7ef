using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Zelk.Physics;

/// <summary>Knows where all colliders are, and moves overlapping bodies apart on the ground after each fixed step.</summary>
internal static class CollisionWorld
{
    private const int Rounds = 2;

    private static readonly List<Collider> Moved = [];
    private static readonly List<Collider> OfBodies = [];
    private static readonly List<IDynamicTreeProxy> Near = [];
    private static DynamicTree tree = new(static (_, _) => false);

    public static IReadOnlyList<Collider> Bodies => OfBodies;

    public static void Add(Collider collider)
    {
        tree.AddProxy(collider, true);
        if (collider.Body != null) OfBodies.Add(collider);
    }

    public static void Remove(Collider collider)
    {
        if (collider.IsShapeOnly) return;
        tree.RemoveProxy(collider);
        if (collider.Body != null) OfBodies.Remove(collider);
    }

    /// <summary>Has the collider's place read again before the next look at the world.</summary>
    public static void Queue(Collider collider) => Moved.Add(collider);

    /// <summary>All colliders whose bounds may meet the box. The list is valid until the next call.</summary>
    public static List<IDynamicTreeProxy> Find(in JBoundingBox box)
    {
        Flush();
        Near.Clear();
        tree.Query(Near, box);
        return Near;
    }

    public static void Step()
    {
        for (var round = 0; round < Rounds; round++)
            for (var i = 0; i < OfBodies.Count; i++)
                if (!OfBodies[i].IsTrigger && OfBodies[i].Body!.Yielding > 0)
                    PushApart(OfBodies[i]);
        Report();
    }

    /// <summary>Finds new and ended contacts without moving anything.</summary>
    public static void Report()
    {
        Flush();
        Contacts.Update();
    }

    public static void Clear()
    {
        Moved.Clear();
        OfBodies.Clear();
        tree = new(static (_, _) => false);
        Contacts.Clear();
    }

    private static void Flush()
    {
        for (var i = 0; i < Moved.Count; i++)
        {
            var collider = Moved[i];
            collider.Unqueue();
            if (!collider.IsRunning) continue;
            collider.Refresh();
            tree.Update(collider);
        }
        Moved.Clear();
    }

    private static void PushApart(Collider own)
    {
        var near = Find(own.Box);
        for (var i = 0; i < near.Count; i++)
        {
            var other = (Collider)near[i];
            if (other.IsTrigger || other.Body == own.Body || !LayerRules.AreSolid(own.SceneObject.Layer, other.SceneObject.Layer)) continue;
            if (own.Box.Min.Y >= other.Box.Max.Y || other.Box.Min.Y >= own.Box.Max.Y) continue;
            // Of two that can yield, the older one handles the pair.
            var (ownYielding, otherYielding) = (own.Body!.Yielding, other.Body?.Yielding ?? 0);
            if (otherYielding > 0 && other.Age < own.Age) continue;
            if (!FindWayOut(own, other, out var wayOut)) continue;
            var share = ownYielding / (ownYielding + otherYielding);
            Move(own, wayOut * share);
            if (otherYielding > 0) Move(other, wayOut * (share - 1));
        }
    }

    private static void Move(Collider collider, Vector3 by)
    {
        var transform = collider.Body!.Transform;
        transform.Position += by;
        // The next pair of this round must see the new place.
        collider.Refresh();
    }

    // The shortest level move that takes one out of the other.
    private static bool FindWayOut(Collider own, Collider other, out Vector3 wayOut)
    {
        wayOut = default;
        var a = new Column(own.Shape, own.ShapeRotation);
        var b = new Column(other.Shape, other.ShapeRotation);
        var between = other.ShapeCenter - own.ShapeCenter;
        between.Y = 0;
        if (between.LengthSquared() < 1e-4f)
        {
            // Two on one spot have no way out of their own: each pair takes a direction by its age.
            var (sin, cos) = MathF.SinCos(other.Age * 2.4f);
            between = new Vector3(sin, 0, cos) * 0.01f;
        }
        if (!NarrowPhase.Collision(a, b, JQuaternion.Identity, between, out _, out _, out var normal, out var depth)) return false;
        var direction = new Vector3(normal.X, 0, normal.Z);
        var length = direction.Length();
        if (length < 1e-6f || depth <= 0) return false;
        wayOut = direction * (-depth / length);
        return true;
    }
}
