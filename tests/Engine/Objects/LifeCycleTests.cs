/*
 * Pins down when scene objects and their components get their callbacks, and how activity,
 * destruction and parents affect them. Witness components write each callback into one static
 * list, and the tests compare that list with the exact order they expect. Activation and
 * destruction act partly at once and partly during the next step, so most tests check the list
 * both before and after stepping.
 */
using System.Numerics;
using Zelk.Objects;

namespace Zelk.Tests.Objects;

public sealed class LifeCycleTests : EngineTest
{
    private static readonly List<string> Log = [];

    /// <summary>
    /// The list is static because witnesses are created by the engine and have no way to the test
    /// instance. It must be emptied for each test.
    /// </summary>
    public LifeCycleTests() => Log.Clear();

    [Fact]
    public void Callbacks_come_in_their_order_parents_first()
    {
        var root = new SceneObject("root");
        // Asleep while it is built, so no callback may come before the whole tree stands.
        root.SetActive(false);
        root.AddComponent<Witness>();
        Child(root, "child").AddComponent<Witness>();
        Assert.Empty(Log);

        root.SetActive(true);
        // On waking, an object is created and enabled completely before its child begins. In the
        // frame below it is the other way round: each phase runs through the whole tree before the
        // next starts.
        Assert.Equal(["root created", "root enabled", "child created", "child enabled"], Log);

        Log.Clear();
        Engine.StepFrames(1);
        Assert.Equal(["root started", "child started", "root fixed", "child fixed", "root update", "child update", "root late", "child late"], Log);

        Log.Clear();
        root.Destroy();
        // Disabling happens inside Destroy, but the destroyed callback waits for the next step.
        Assert.Equal(["root disabled", "child disabled"], Log);
        Engine.StepFrames(1);
        Assert.Equal(["root disabled", "child disabled", "root destroyed", "child destroyed"], Log);
    }

    [Fact]
    public void A_destroyed_object_is_absent_at_once_and_gets_no_more_updates()
    {
        var root = new SceneObject("root");
        var victim = Child(root, "victim");
        var witness = victim.AddComponent<Witness>();
        // The root updates before its child, so the victim dies in the middle of the update phase,
        // before its own late update.
        root.AddComponent<Killer>().Victim = victim;
        Engine.StepFrames(1);

        Assert.False(victim.IsAlive());
        Assert.False(witness.IsAlive());
        Assert.Null(root.FindChild("victim"));
        Assert.DoesNotContain("victim late", Log);
        // The destroyed callback still comes within the frame in which the object was destroyed.
        Assert.Equal("victim destroyed", Log[^1]);
    }

    [Fact]
    public void Updates_go_on_in_order_when_many_have_left()
    {
        var things = Enumerable.Range(0, 40).Select(i => new SceneObject($"{i}")).ToArray();
        foreach (var thing in things)
            thing.AddComponent<Witness>();
        // The first 30 of 40 leave, so the ten that stay have a large gap before them. However it
        // is closed, 30 to 39 must keep their order.
        foreach (var thing in things[..30])
            thing.Destroy();
        // Lets the teardown finish, so that the cleared list afterwards holds one plain frame.
        Engine.StepFrames(2);
        Log.Clear();
        Engine.StepFrames(1);

        Assert.Equal(things[30..].Select(thing => thing.Name + " update"), Log.Where(line => line.EndsWith("update")));
    }

    [Fact]
    public void One_failing_callback_stops_no_other()
    {
        var faults = new List<string>();
        Frames.EngineLog.ErrorSink = (message, _) => faults.Add(message);
        // Created first, so it throws before the good one has its turn.
        new SceneObject("bad").AddComponent<Thrower>();
        new SceneObject("good").AddComponent<Witness>();
        Engine.StepFrames(2);
        // Two faults in two frames: a component that throws is not switched off but called again.
        Assert.Equal(2, faults.Count);
        Assert.Equal(2, Log.Count(line => line == "good update"));
    }

    [Fact]
    public void Moving_below_a_sleeping_parent_puts_an_object_to_sleep()
    {
        var asleep = new SceneObject("asleep");
        asleep.SetActive(false);
        var moved = new SceneObject("moved");
        moved.AddComponent<Witness>();
        moved.Transform.SetParent(asleep.Transform);
        Assert.False(moved.IsActiveInTree);
        moved.Transform.SetParent(null);
        // Waking up again enables but does not create a second time.
        Assert.Equal(["moved created", "moved enabled", "moved disabled", "moved enabled"], Log);
    }

    [Fact]
    public void A_component_list_by_type_follows_what_runs()
    {
        var one = new SceneObject("one").AddComponent<Witness>();
        Assert.Equal([one], All<Witness>.Running);
        var two = new SceneObject("two").AddComponent<Witness>();
        one.SceneObject.SetActive(false);
        Assert.Equal([two], All<Witness>.Running);
    }

    [Fact]
    public void Parents_carry_their_children_through_space()
    {
        var parent = new SceneObject("parent");
        parent.Transform.Position = new(1, 0, 0);
        parent.Transform.LocalAngles = new(0, 90, 0);
        var child = Child(parent, "child");
        child.Transform.LocalPosition = new(0, 0, 2);
        // The quarter turn about Y carries the child's (0, 0, 2) to (2, 0, 0), and the parent's
        // place adds 1 to X.
        AssertNear(new(3, 0, 0), child.Transform.Position);
        AssertNear(Vector3.UnitX, child.Transform.Forward);

        // Without a parent, local and world values are the same, so the former world place and
        // turn must now stand in the local ones.
        child.Transform.SetParent(null, keepWorld: true);
        AssertNear(new(3, 0, 0), child.Transform.LocalPosition);
        AssertNear(new(0, 90, 0), child.Transform.LocalAngles);
    }

    /// <summary>
    /// Turning leaves small rounding errors, so equality means a distance below 0.0001.
    /// </summary>
    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"{actual} instead of {expected}");

    private sealed class Witness : Component
    {
        protected override void OnCreated() => Note("created");
        protected override void OnEnabled() => Note("enabled");
        protected override void OnStarted() => Note("started");
        protected override void OnFixedUpdate() => Note("fixed");
        protected override void OnUpdate() => Note("update");
        protected override void OnLateUpdate() => Note("late");
        protected override void OnDisabled() => Note("disabled");
        protected override void OnDestroyed() => Note("destroyed");

        /// <summary>
        /// The name is read at the time of the callback, so it must still be readable when the
        /// object is being destroyed.
        /// </summary>
        private void Note(string what) => Log.Add($"{SceneObject.Name} {what}");
    }

    private sealed class Killer : Component
    {
        public SceneObject? Victim { get; set; }

        /// <summary>
        /// Runs each frame, so Destroy may also reach a victim that is already gone.
        /// </summary>
        protected override void OnUpdate() => Victim?.Destroy();
    }

    private sealed class Thrower : Component
    {
        protected override void OnUpdate() => throw new InvalidOperationException("always");
    }
}
