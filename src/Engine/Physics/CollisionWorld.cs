using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Zelk.Physics;

/// <summary>Knows where all colliders are, and moves overlapping bodies apart on the ground after each fixed step.</summary>
internal static class CollisionWorld
{
    private const int Rounds = 2;

    // Walls are one unit thick: whoever is pushed less than half of that into one comes out again on its own side.
    private const float FurthestPush = 0.4f;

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
        tree.RemoveProxy(collider);
        if (collider.Body != null) OfBodies.Remove(collider);
    }

    /// <summary>Has the collider's place read again before the next look at the world.</summary>
    public static void Queue(Collider collider) => Moved.Add(collider);

    /// <summary>All colliders whose bounds may meet the box. The list is valid until the next call.</summary>
    public static List<IDynamicTreeProxy> Find(in JBoundingBox box)
    {
        Settle();
        Near.Clear();
        tree.Query(Near, box);
        return Near;
    }

    public static void Step()
    {
        for (var i = 0; i < OfBodies.Count; i++)
            OfBodies[i].Body!.BeforePush = OfBodies[i].Body!.Transform.Position;
        for (var round = 0; round < Rounds; round++)
            for (var i = 0; i < OfBodies.Count; i++)
                if (GivesWay(OfBodies[i]))
                    PartFromUnits(OfBodies[i]);
        // Walls have the last word, or a heavy unit would press a light one through them.
        for (var i = 0; i < OfBodies.Count; i++)
        {
            if (!GivesWay(OfBodies[i])) continue;
            LimitPush(OfBodies[i]);
            LeaveWalls(OfBodies[i]);
        }
        Report();
    }

    /// <summary>Finds new and ended contacts without moving anything.</summary>
    public static void Report()
    {
        Settle();
        Contacts.Update();
    }

    public static void Clear()
    {
        Moved.Clear();
        OfBodies.Clear();
        tree = new(static (_, _) => false);
        Contacts.Clear();
    }

    /// <summary>Takes note of every move since the last look.</summary>
    public static void Settle()
    {
        for (var i = 0; i < Moved.Count; i++)
        {
            var collider = Moved[i];
            collider.Unqueue();
            if (!collider.IsPresent) continue;
            var hadBody = collider.Body != null;
            if (collider.FindBody() && hadBody != (collider.Body != null))
            {
                if (hadBody) OfBodies.Remove(collider);
                else OfBodies.Add(collider);
            }
            collider.Refresh();
            tree.Update(collider);
        }
        Moved.Clear();
    }

    private static bool GivesWay(Collider collider) => !collider.IsTrigger && collider.Body is { Yielding: > 0 };

    private static bool InTheWay(Collider own, Collider other) =>
        !other.IsTrigger && other.Body != own.Body && own.Box.Min.Y < other.Box.Max.Y && other.Box.Min.Y < own.Box.Max.Y
        && LayerRules.AreSolid(own.SceneObject, other.SceneObject);

    private static void PartFromUnits(Collider own)
    {
        var near = Find(own.Box);
        for (var i = 0; i < near.Count; i++)
        {
            var other = (Collider)near[i];
            // The older one handles the pair.
            if (other.Age <= own.Age || !GivesWay(other) || !InTheWay(own, other) || !FindWayOut(own, other, out var wayOut)) continue;
            var share = own.Body!.Yielding / (own.Body.Yielding + other.Body!.Yielding);
            Move(own, wayOut * share);
            Move(other, wayOut * (share - 1));
        }
    }

    private static void LimitPush(Collider own)
    {
        var body = own.Body!;
        var push = body.Transform.Position - body.BeforePush;
        var length = push.Length();
        if (length > FurthestPush) Move(own, push * (FurthestPush / length - 1));
    }

    private static void LeaveWalls(Collider own)
    {
        const int MostWalls = 4;
        var near = Find(own.Box);
        for (var turn = 0; turn < MostWalls; turn++)
        {
            // Out of the deepest first: so a row of blocks is one wall, and nobody catches on its seams.
            var way = Vector3.Zero;
            for (var i = 0; i < near.Count; i++)
            {
                var other = (Collider)near[i];
                if (!GivesWay(other) && InTheWay(own, other) && FindWayOut(own, other, out var wayOut) && wayOut.LengthSquared() > way.LengthSquared())
                    way = wayOut;
            }
            if (way.LengthSquared() < 1e-9f) return;
            Move(own, way);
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
        var between = other.ShapeCenter - own.ShapeCenter;
        between.Y = 0;
        if (between.LengthSquared() < 1e-4f)
        {
            // Two on one spot have no way out of their own: each pair takes a direction by its ages.
            var (sin, cos) = MathF.SinCos((other.Age - own.Age) * 2.4f);
            between = new Vector3(sin, 0, cos) * 0.01f;
        }
        if (own.IsRound && other.IsRound)
        {
            var overlap = own.Shape.Radius + other.Shape.Radius - between.Length();
            wayOut = Vector3.Normalize(between) * -overlap;
            return overlap > 0;
        }
        var a = new Column(own.Shape, own.ShapeRotation);
        var b = new Column(other.Shape, other.ShapeRotation);
        if (!NarrowPhase.Collision(a, b, JQuaternion.Identity, between, out _, out _, out var normal, out var depth)) return false;
        var direction = new Vector3(normal.X, 0, normal.Z);
        var length = direction.Length();
        if (length < 1e-6f || depth <= 0) return false;
        wayOut = direction * (-depth / length);
        return true;
    }
}
