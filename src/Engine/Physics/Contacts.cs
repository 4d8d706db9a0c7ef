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
        if (!own.IsTrigger && !other.IsTrigger) return LayerRules.AreSolid(own.SceneObject, other.SceneObject);
        // Triggers notice every unit, whatever it may pass through; what is no unit any more is not there for them.
        return other.IsTrigger && IsUnit(own) || own.IsTrigger && IsUnit(other);
    }

    // Triggers that hang on a unit, such as a ring of fire, are not the unit itself.
    private static bool IsUnit(Collider collider) =>
        collider.Body != null && LayerRules.IsUnit(collider.SceneObject.Layer) && (!collider.IsTrigger || collider.Body.SceneObject == collider.SceneObject);

    private static bool AreTouching(Collider a, Collider b)
    {
        if (a.IsRound && b.IsRound)
        {
            var reach = a.Shape.Radius + b.Shape.Radius + Tolerance;
            var apart = a.ShapeCenter - b.ShapeCenter;
            apart.Y = MathF.Max(MathF.Abs(apart.Y) - a.Shape.HalfExtents.Y - b.Shape.HalfExtents.Y, 0);
            return apart.LengthSquared() <= reach * reach;
        }
        return !NarrowPhase.Distance(a.Shape, b.Shape, a.ShapeRotation, b.ShapeRotation, a.ShapeCenter, b.ShapeCenter, out _, out _, out _, out var distance)
            || distance <= Tolerance;
    }

    private static void Note(Collider a, Collider b)
    {
        if (a.Age > b.Age) (a, b) = (b, a);
        var key = (a.Age, b.Age);
        if (Touching.TryGetValue(key, out var pair) && pair.EpochA == a.Epoch && pair.EpochB == b.Epoch)
        {
            Touching[key] = pair with { Pass = pass };
            return;
        }
        if (pair.A != null) News.Add((pair, false));
        pair = new(a, b, a.Epoch, b.Epoch, a.SceneObject.Activations, b.SceneObject.Activations, pass);
        Touching[key] = pair;
        News.Add((pair, true));
    }

    // Listeners may tear down whole rooms, and fill them again: each side is told only of what is still so.
    private static void Tell()
    {
        News.Sort(InOrder);
        for (var i = 0; i < News.Count; i++)
        {
            var (pair, hasBegun) = News[i];
            if (hasBegun && !StillHolds(pair))
            {
                // Nobody heard that it began, so nobody shall hear that it ended.
                Touching.Remove(pair.Key);
                continue;
            }
            if (pair.HasListenersA) Tell(pair.A, pair.B, hasBegun);
            // One that left on hearing it never meets the other, who needs no end of it either.
            if (hasBegun && !pair.IsWhole) Touching[pair.Key] = pair with { IsOneSided = true };
            else if (pair.HasListenersB && !pair.IsOneSided) Tell(pair.B, pair.A, hasBegun);
        }
        News.Clear();
    }

    private static bool StillHolds(in Pair pair)
    {
        if (!pair.IsWhole) return false;
        CollisionWorld.Settle();
        return CanTouch(pair.A, pair.B) && AreTouching(pair.A, pair.B);
    }

    private static void Tell(Collider own, Collider other, bool hasBegun)
    {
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
        if (own.Body is { } body && body != other.Body && body.SceneObject != own.SceneObject) Gather(body.SceneObject);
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

    /// <param name="Pass">When the two were last seen together.</param>
    /// <param name="IsOneSided">Only A heard that it began.</param>
    private readonly record struct Pair(Collider A, Collider B, int EpochA, int EpochB, int LifeA, int LifeB, int Pass, bool IsOneSided = false)
    {
        public (int, int) Key => (A.Age, B.Age);

        /// <summary>Neither was switched off since, not even for a moment.</summary>
        public bool IsWhole => A.IsPresent && A.Epoch == EpochA && B.IsPresent && B.Epoch == EpochB;

        /// <summary>Those who heard that it began; a switched-off object forgets everything.</summary>
        public bool HasListenersA => A.SceneObject.IsActiveInTree && A.SceneObject.Activations == LifeA;

        public bool HasListenersB => B.SceneObject.IsActiveInTree && B.SceneObject.Activations == LifeB;
    }
}
