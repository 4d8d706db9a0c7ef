/*
 * Sorts components into one list per frame phase, so that a phase calls just those whose type
 * overrides its callback. Add asks KindsOf, which looks at a type by reflection once and remembers
 * the answer; Remove uses the same answer to find the lists again. Engine.Step then runs the
 * phases and calls Start between them, so that components made in one phase have started before
 * the next.
 */
using System.Reflection;
using Zelk.Objects;

namespace Zelk.Frames;

/// <summary>Visits the running components that have a per-frame callback, in the order they woke.</summary>
internal static class FrameCalls
{
    private static readonly Dictionary<Type, Kinds> KindsByType = [];
    private static readonly CallList Fixed = new(component => component.RunFixedUpdate());
    private static readonly CallList Updates = new(component => component.RunUpdate());
    private static readonly CallList Late = new(component => component.RunLateUpdate());
    private static readonly List<Component> ToStart = [];

    [Flags]
    private enum Kinds { None = 0, Start = 1, Fixed = 2, Update = 4, Late = 8 }

    public static void Add(Component component)
    {
        var kinds = KindsOf(component.GetType());
        if ((kinds & Kinds.Start) != 0 && !component.IsStarted) ToStart.Add(component);
        if ((kinds & Kinds.Fixed) != 0) Fixed.Add(component);
        if ((kinds & Kinds.Update) != 0) Updates.Add(component);
        if ((kinds & Kinds.Late) != 0) Late.Add(component);
    }

    public static void Remove(Component component)
    {
        var kinds = KindsOf(component.GetType());
        if ((kinds & Kinds.Fixed) != 0) Fixed.Remove(component);
        if ((kinds & Kinds.Update) != 0) Updates.Remove(component);
        if ((kinds & Kinds.Late) != 0) Late.Remove(component);
    }

    /// <summary>Starts all that woke since the last call, and what their starting wakes.</summary>
    public static void Start()
    {
        // Count is read again on each turn because a start may add components to this same list; a
        // foreach would throw then.
        for (var i = 0; i < ToStart.Count; i++)
            ToStart[i].Start();
        ToStart.Clear();
    }

    public static void FixedUpdate() => Fixed.Run();

    public static void Update() => Updates.Run();

    public static void LateUpdate() => Late.Run();

    private static Kinds KindsOf(Type type)
    {
        // On a miss kinds is None, so the flags add up from 0: overriding OnStarted and OnUpdate
        // gives 1 + 4 = 5.
        if (KindsByType.TryGetValue(type, out var kinds)) return kinds;
        if (Overrides(type, "OnStarted")) kinds |= Kinds.Start;
        if (Overrides(type, "OnFixedUpdate")) kinds |= Kinds.Fixed;
        if (Overrides(type, "OnUpdate")) kinds |= Kinds.Update;
        if (Overrides(type, "OnLateUpdate")) kinds |= Kinds.Late;
        return KindsByType[type] = kinds;
    }

    /// <summary>
    /// An override in any class between Component and the type counts. The names are plain strings:
    /// after renaming a callback in Component, GetMethod returns null and this throws.
    /// </summary>
    private static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes)!.DeclaringType != typeof(Component);

    /// <summary>An ordered list that may change while it runs: what left is skipped, what came waits for the next run.</summary>
    private sealed class CallList(Action<Component> call)
    {
        private readonly List<Component?> entries = [];
        /// <summary>
        /// The index of each component in entries, so that Remove needs no search.
        /// </summary>
        private readonly Dictionary<Component, int> places = [];
        private int holes;
        private bool isRunning;

        public void Add(Component component)
        {
            places[component] = entries.Count;
            entries.Add(component);
        }

        public void Remove(Component component)
        {
            if (!places.Remove(component, out var place)) return;
            // A hole instead of RemoveAt keeps later indexes in places valid, and a running loop
            // skips nobody.
            entries[place] = null;
            holes++;
        }

        public void Run()
        {
            if (isRunning) return;
            isRunning = true;
            var count = entries.Count;
            for (var i = 0; i < count; i++)
                if (entries[i] is { } component)
                    call(component);
            isRunning = false;
            // Compacts only after the loop, as it moves entries. With 60 entries 17 holes are
            // enough (60 / 4 = 15); with 100 it takes 26.
            if (holes > 16 && holes > entries.Count / 4) Compact();
        }

        private void Compact()
        {
            var kept = 0;
            for (var i = 0; i < entries.Count; i++)
            {
                if (entries[i] is not { } component) continue;
                places[component] = kept;
                // kept never exceeds i, so no unread entry is overwritten, and the order stays.
                entries[kept++] = component;
            }
            entries.RemoveRange(kept, entries.Count - kept);
            holes = 0;
        }
    }
}
