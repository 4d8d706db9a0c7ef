using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Zelk.Physics;

/// <param name="Distance">From the start; 0 when a cast shape overlapped from the beginning.</param>
public readonly record struct CastHit(Collider Collider, float Distance, Vector3 Point, Vector3 Normal);

/// <summary>
/// Looks for colliders along a line. Every hit is reported once per collider, triggers included, nearest first, into a list the caller keeps.
/// A direction of length 0 hits nothing; a length of 0 finds what a shape overlaps.
/// </summary>
public static class Casts
{
    /// <summary>A thin line. What it starts inside of is not reported.</summary>
    public static void Ray(Vector3 origin, Vector3 direction, float length, int mask, List<CastHit> hits)
    {
        hits.Clear();
        if (!Prepare(ref direction) || length <= 0) return;
        var near = CollisionWorld.Find(BoxAround(origin, origin + direction * length, Vector3.Zero));
        for (var i = 0; i < near.Count; i++)
        {
            var collider = (Collider)near[i];
            if ((mask & 1 << collider.SceneObject.Layer) == 0) continue;
            if (!NarrowPhase.RayCast(collider.Shape, collider.ShapeRotation, collider.ShapeCenter, origin, direction * length, out var share, out var normal))
                continue;
            // Lambda 0 without a normal: the origin lies inside.
            if (share > 1 || share <= 0 && ((Vector3)normal).LengthSquared() < 0.5f) continue;
            Add(hits, new(collider, share * length, origin + direction * (share * length), normal));
        }
    }

    public static void Sphere(Vector3 center, float radius, Vector3 direction, float length, int mask, List<CastHit> hits) =>
        Sweep(new(Vector3.Zero, radius), Quaternion.Identity, center, direction, length, mask, hits);

    public static void Box(Vector3 center, Vector3 halfSize, Quaternion rotation, Vector3 direction, float length, int mask, List<CastHit> hits) =>
        Sweep(new(halfSize, 0), rotation, center, direction, length, mask, hits);

    private static void Sweep(Shape shape, Quaternion rotation, Vector3 center, Vector3 direction, float length, int mask, List<CastHit> hits)
    {
        hits.Clear();
        if (!Prepare(ref direction)) return;
        var way = direction * Math.Max(0, length);
        var near = CollisionWorld.Find(BoxAround(center, center + way, shape.HalfBounds(rotation)));
        for (var i = 0; i < near.Count; i++)
        {
            var collider = (Collider)near[i];
            if ((mask & 1 << collider.SceneObject.Layer) == 0) continue;
            if (NarrowPhase.Overlap(shape, collider.Shape, rotation, collider.ShapeRotation, center, collider.ShapeCenter))
                Add(hits, new(collider, 0, center, -direction));
            else if (length > 0 && NarrowPhase.Sweep(shape, collider.Shape, rotation, collider.ShapeRotation, center, collider.ShapeCenter,
                         way, JVector.Zero, out _, out var point, out var normal, out var share) && share <= 1)
                Add(hits, new(collider, share * length, point, -(Vector3)normal));
        }
    }

    private static bool Prepare(ref Vector3 direction)
    {
        var length = direction.Length();
        if (!(length > 1e-5f)) return false;
        direction /= length;
        return true;
    }

    private static JBoundingBox BoxAround(Vector3 from, Vector3 to, Vector3 half) => new(Vector3.Min(from, to) - half, Vector3.Max(from, to) + half);

    // Few hits at a time: putting each in its place is the cheapest order.
    private static void Add(List<CastHit> hits, CastHit hit)
    {
        var at = hits.Count;
        while (at > 0 && (hits[at - 1].Distance > hit.Distance
                   || hits[at - 1].Distance == hit.Distance && hits[at - 1].Collider.Age > hit.Collider.Age)) at--;
        hits.Insert(at, hit);
    }
}
