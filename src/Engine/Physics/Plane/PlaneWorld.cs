/*
 * Runs one fixed step over lists that bodies and colliders join when enabled and leave when
 * disabled. Bodies move first, then overlapping crowd members are pushed apart, then bodies are
 * taken out of walls, so that a push into a wall is answered within the same step. Contacts are
 * sought last, from the places that result. They are only noted while the lists are walked and
 * told afterwards, because listeners may switch colliders on or off and so change those lists.
 */
using System.Numerics;
using Zelk.Frames;

namespace Zelk.Physics.Plane;

/// <summary>Moves the bodies of the x-y plane in each fixed step, keeps crowds loose and the hero out of walls, and tells who met whom.</summary>
internal static class PlaneWorld
{
    // How much of an overlap within a crowd goes in one step: less looks like wading, more like trembling.
    private const float PartingShare = 0.35f;

    private static readonly List<PlaneCollider> Noticing = [];
    private static readonly List<PlaneCollider> Found = [];
    private static readonly List<PlaneCollider> Walls = [];
    private static readonly PlaneGrid FoundGrid = new(2);
    private static readonly PlaneGrid CrowdGrid = new(1);
    private static readonly List<PlaneBody> Crowd = [];
    /// <summary>
    /// Shared by both grid searches; Find only adds to it, so it is cleared before each.
    /// </summary>
    private static readonly List<int> Near = [];
    /// <summary>
    /// Keyed by the ages of the noticing and the found collider; Pass is the last step that saw
    /// them touch.
    /// </summary>
    private static readonly Dictionary<(int, int), (int EpochA, int EpochB, int Pass)> Contacts = [];
    private static readonly List<News> Told = [];
    private static float widest;
    private static int pass;

    public static List<PlaneBody> Bodies { get; } = [];

    public static void Add(PlaneCollider collider) => ListOf(collider).Add(collider);

    public static void Remove(PlaneCollider collider)
    {
        // Mask or IsWall may have changed since the collider was added: Notices sets the new mask
        // before it calls this. The list that fits now is therefore only the first guess, and the
        // others are tried after it.
        if (!ListOf(collider).Remove(collider) && !Noticing.Remove(collider) && !Found.Remove(collider)) Walls.Remove(collider);
    }

    public static void Step()
    {
        if (Bodies.Count == 0 && Noticing.Count == 0) return;
        for (var i = 0; i < Bodies.Count; i++)
            Bodies[i].Move();
        PartCrowd();
        LeaveWalls();
        FindContacts();
        Tell();
    }

    public static void Clear()
    {
        foreach (var list in (List<PlaneCollider>[])[Noticing, Found, Walls])
            list.Clear();
        Bodies.Clear();
        Contacts.Clear();
        Told.Clear();
    }

    /// <summary>
    /// Only Found is searched for contacts, so two colliders that both notice layers don't meet
    /// each other.
    /// </summary>
    private static List<PlaneCollider> ListOf(PlaneCollider collider) => collider.IsWall ? Walls : collider.Mask != 0 ? Noticing : Found;

    private static void PartCrowd()
    {
        Crowd.Clear();
        CrowdGrid.Clear();
        var largest = 0f;
        for (var i = 0; i < Bodies.Count; i++)
        {
            if (!Bodies[i].IsInCrowd) continue;
            Crowd.Add(Bodies[i]);
            // Added in step with Crowd, so that a number from the grid is also an index there.
            CrowdGrid.Add(Bodies[i].Position);
            largest = Math.Max(largest, Bodies[i].Radius);
        }
        for (var i = 0; i < Crowd.Count; i++)
        {
            var own = Crowd[i];
            var at = own.Position;
            Near.Clear();
            // The other's radius isn't known yet, so the largest one stands in for it.
            CrowdGrid.Find(at, own.Radius + largest, Near);
            foreach (var number in Near)
            {
                // Each pair once.
                if (number <= i) continue;
                var other = Crowd[number];
                var between = other.Position - at;
                var reach = own.Radius + other.Radius;
                var distance = between.LengthSquared();
                if (distance >= reach * reach) continue;
                if (distance < 1e-6f)
                {
                    // Two on one spot have no way out of their own.
                    var (sin, cos) = MathF.SinCos(i + number * 2.4f);
                    (between, distance) = (new Vector2(sin, cos) * 0.01f, 1e-4f);
                }
                distance = MathF.Sqrt(distance);
                // With radii of 0.4 and a distance of 0.6 the overlap is 0.2, of which 0.07 goes
                // in this step.
                var way = between * ((reach - distance) / distance * PartingShare);
                // The lighter one yields more: with masses 1 and 3, own takes 3/4 of the way and
                // the other 1/4.
                var share = own.IsStatic ? 0 : other.IsStatic ? 1 : other.Mass / (own.Mass + other.Mass);
                // The next pairs are measured from the new place, not from the one in the grid.
                at = own.Position -= way * share;
                other.Position += way * (1 - share);
            }
        }
    }

    private static void LeaveWalls()
    {
        if (Walls.Count == 0) return;
        foreach (var wall in Walls)
            wall.Refresh();
        foreach (var body in Bodies)
        {
            if (!body.StopsAtWalls) continue;
            // The position is read again for each wall, so the ways out of several walls add up.
            foreach (var wall in Walls)
                if (wall.Shape.WayOutOf(body.Position, body.Radius) is var way && way != default)
                    body.Position += way;
        }
    }

    private static void FindContacts()
    {
        pass++;
        FoundGrid.Clear();
        widest = 0;
        foreach (var collider in Found)
        {
            collider.Refresh();
            FoundGrid.Add(collider.Shape.Center);
            // The grid knows centres only; without the widest radius, a large shape whose edge
            // touches from afar would be missed.
            widest = Math.Max(widest, collider.Shape.Radius);
        }
        foreach (var own in Noticing)
        {
            own.Refresh();
            Near.Clear();
            FoundGrid.Find(own.Shape.Center, own.Shape.Radius + widest, Near);
            foreach (var number in Near)
                if ((own.Mask & 1 << Found[number].SceneObject.Layer) != 0 && own.Shape.Touches(Found[number].Shape))
                    Note(own, Found[number]);
        }
        // What this pass didn't note has ended, and touching again will count as a beginning.
        // Dictionary allows removal during its own enumeration.
        foreach (var (key, contact) in Contacts)
            if (contact.Pass != pass)
                Contacts.Remove(key);
    }

    private static void Note(PlaneCollider own, PlaneCollider other)
    {
        var key = (own.Age, other.Age);
        // Switching a collider off and on raises its epoch by two, so a contact from before counts
        // as new even if no step came between.
        var isOld = Contacts.TryGetValue(key, out var known) && known.EpochA == own.Epoch && known.EpochB == other.Epoch;
        Contacts[key] = (own.Epoch, other.Epoch, pass);
        if (!isOld || own.HasTouchListener) Told.Add(new(own, other, own.Epoch, other.Epoch, !isOld));
    }

    // Listeners may end either side, and what comes after must not hear of it.
    private static void Tell()
    {
        // Counted by index, since a listener may call Clear, which empties the list and ends the
        // loop.
        for (var i = 0; i < Told.Count; i++)
        {
            var news = Told[i];
            try
            {
                if (news.HasBegun && news.Holds) news.Own.TellEntered(news.Other);
                // Asked again before each call, as the listener just told may have switched off
                // either side.
                if (news.HasBegun && news.Holds) news.Other.TellEntered(news.Own);
                if (news.Holds) news.Own.TellTouching(news.Other);
            }
            catch (Exception exception)
            {
                // A failing listener costs the rest of this entry only; the entries after it are
                // still told.
                EngineLog.Error($"A contact of \"{news.Own.SceneObject.Name}\" failed", exception);
            }
        }
        Told.Clear();
    }

    private readonly record struct News(PlaneCollider Own, PlaneCollider Other, int EpochA, int EpochB, bool HasBegun)
    {
        public bool Holds => Own.Epoch == EpochA && Other.Epoch == EpochB;
    }
}
