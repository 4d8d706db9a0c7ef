using Jitter2.Collision;
using Jitter2.LinearMath;
using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Physics;

/// <summary>Remembers who touches whom and tells both sides when that begins and ends.</summary>
internal static class Contacts
{
    // Bodies that lean on each other part by a hair after each push; that must not end their contact.
    private const float Tolerance = 0.02f;

    private static readonly Dictionary<(int, int), Pair> Touching = [];
    private static readonly List<(Pair Pair, bool HasBegun)> News = [];
    private static readonly List<IContactListener> Listeners = [];

    // Endings first, then by age, whatever order the search tree has.
    private static readonly Comparison<(Pair Pair, bool HasBegun)> InOrder = static (a, b) =>
        a.HasBegun != b.HasBegun ? a.HasBegun.CompareTo(b.HasBegun)
        : a.Pair.A.Age != b.Pair.A.Age ? a.Pair.A.Age.CompareTo(b.Pair.A.Age)
        : a.Pair.B.Age.CompareTo(b.Pair.B.Age);

    private static int pass;

    public static void Update()
    {
        pass++;
        var bodies = CollisionWorld.Bodies;
        for (var i = 0; i < bodies.Count; i++)
            FindPairs(bodies[i]);
        foreach (var (key, pair) in Touching)
        {
            if (pair.Pass == pass) continue;
            Touching.Remove(key);
            News.Add((pair, false));
        }
        if (News.Count > 0) Tell();
    }

    public static void Clear()
    {
        Touching.Clear();
        News.Clear();
    }

    private static void FindPairs(Collider own)
    {
        var box = own.Box;
        box.Min -= new JVector(Tolerance);
        box.Max += new JVector(Tolerance);
        var near = CollisionWorld.Find(box);
        for (var i = 0; i < near.Count; i++)
        {
            var other = (Collider)near[i];
            if (other == own || !CanTouch(own, other)) continue;
            // Both have bodies: the pair comes up twice.
            if (other.Body != null && other.Age < own.Age) continue;
            if (JBoundingBox.Disjoint(box, other.Box) || !AreTouching(own, other)) continue;
            Note(own, other);
        }
    }

    private static bool CanTouch(Collider own, Collider other)
    {
        if (other.Body != null && other.Body == own.Body) return false;
        var (ownLayer, otherLayer) = (own.SceneObject.Layer, other.SceneObject.Layer);
        if (!own.IsTrigger && !other.IsTrigger) return LayerRules.AreSolid(ownLayer, otherLayer);
        // Triggers notice every unit, whatever it may pass through; what is no unit any more is not there for them.
        return !own.IsTrigger && LayerRules.IsUnit(ownLayer) || !other.IsTrigger && other.Body != null && LayerRules.IsUnit(otherLayer);
    }

    private static bool AreTouching(Collider a, Collider b) =>
        !NarrowPhase.Distance(a.Shape, b.Shape, a.ShapeRotation, b.ShapeRotation, a.ShapeCenter, b.ShapeCenter, out _, out _, out _, out var distance)
        || distance <= Tolerance;

    private static void Note(Collider a, Collider b)
    {
        var key = (a.Age, b.Age);
        if (Touching.TryGetValue(key, out var pair) && pair.EpochA == a.Epoch && pair.EpochB == b.Epoch)
        {
            Touching[key] = pair with { Pass = pass };
            return;
        }
        if (pair.A != null) News.Add((pair, false));
        pair = new(a, b, a.Epoch, b.Epoch, pass);
        Touching[key] = pair;
        News.Add((pair, true));
    }

    // Listeners may tear down whole rooms: each side is told only while it is still there.
    private static void Tell()
    {
        News.Sort(InOrder);
        for (var i = 0; i < News.Count; i++)
        {
            var (pair, hasBegun) = News[i];
            if (hasBegun && !(pair.A.IsRunning && pair.B.IsRunning))
            {
                // Nobody heard that it began, so nobody shall hear that it ended.
                Touching.Remove((pair.A.Age, pair.B.Age));
                continue;
            }
            Tell(pair.A, pair.EpochA, pair.B, hasBegun);
            if (hasBegun && !(pair.A.IsRunning && pair.B.IsRunning)) continue;
            Tell(pair.B, pair.EpochB, pair.A, hasBegun);
        }
        News.Clear();
    }

    private static void Tell(Collider own, int epoch, Collider other, bool hasBegun)
    {
        if (!own.IsRunning || own.Epoch != epoch) return;
        try
        {
            if (hasBegun) own.TellEntered(other);
            else own.TellLeft(other);
        }
        catch (Exception exception)
        {
            EngineLog.Error($"A contact of \"{own.SceneObject.Name}\" failed", exception);
        }
        var first = Listeners.Count;
        Gather(own.SceneObject);
        if (own.Body is { } body && body.SceneObject != own.SceneObject) Gather(body.SceneObject);
        for (var i = first; i < Listeners.Count; i++)
        {
            if (Listeners[i] is not Component { IsRunning: true }) continue;
            try
            {
                if (hasBegun) Listeners[i].OnContactBegan(new(own, other));
                else Listeners[i].OnContactEnded(new(own, other));
            }
            catch (Exception exception)
            {
                EngineLog.Error($"A contact of \"{own.SceneObject.Name}\" failed", exception);
            }
        }
        Listeners.RemoveRange(first, Listeners.Count - first);
    }

    private static void Gather(SceneObject from)
    {
        foreach (var component in from.Components)
            if (component is IContactListener listener)
                Listeners.Add(listener);
    }

    private readonly record struct Pair(Collider A, Collider B, int EpochA, int EpochB, int Pass);
}
