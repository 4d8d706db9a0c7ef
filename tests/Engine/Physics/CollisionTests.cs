/*
 * Checks how units push each other apart, which contacts are reported, and what rays and swept
 * shapes find. Unit and Block build the scene, and tests move objects by setting positions and let
 * the engine solve the overlaps while stepping. Witness components write "a > b" when a contact
 * begins and "a < b" when it ends into a static list, which After steps for, hands out and
 * empties. Casts need no step: they fill the hit list of the test directly.
 */
using System.Numerics;
using Zelk.Objects;
using Zelk.Physics;

namespace Zelk.Tests.Physics;

public sealed class CollisionTests : EngineTest
{
    private static readonly List<string> Log = [];
    /// <summary>
    /// Reused by several casts within a test; each cast must replace what the one before has left.
    /// </summary>
    private readonly List<CastHit> hits = [];

    public CollisionTests() => Log.Clear();

    /// <summary>
    /// A unit is a sphere of radius 0.5, so two of them touch at a distance of 1, and at a height
    /// of 0.5 they stand exactly on the ground.
    /// </summary>
    private static SceneObject Unit(string name, Vector3 at, float mass = 10, string layer = "Unit")
    {
        var unit = new SceneObject(name) { Layer = Layers.Index(layer) };
        unit.Transform.Position = at;
        unit.AddComponent<Body>().Mass = mass;
        unit.AddComponent<Witness>();
        unit.AddComponent<SphereCollider>();
        return unit;
    }

    private static BoxCollider Block(string name, Vector3 at, Vector3 size, string layer, bool isTrigger = false)
    {
        var block = new SceneObject(name) { Layer = Layers.Index(layer) };
        block.Transform.Position = at;
        var collider = block.AddComponent<BoxCollider>();
        collider.Size = size;
        collider.IsTrigger = isTrigger;
        return collider;
    }

    /// <summary>
    /// Emptying the list after copying means that each call returns just what was said since the
    /// last one.
    /// </summary>
    private static string[] After(int frames = 1)
    {
        Engine.StepFrames(frames);
        string[] said = [.. Log];
        Log.Clear();
        return said;
    }

    /// <summary>
    /// The units overlap by 0.2, and each moves by the share of the other's mass. With 10 and 30
    /// the first goes 0.2 * 30 / 40 = 0.15 and the second 0.05; against a million the light one
    /// goes nearly the whole way.
    /// </summary>
    [Theory]
    [InlineData(10, 10, -0.1f, 0.1f)]
    [InlineData(10, 30, -0.15f, 0.05f)]
    [InlineData(1000000, 10, 0, 0.2f)]
    public void Overlapping_units_part_on_the_ground_and_the_lighter_gives_way(float massA, float massB, float movedA, float movedB)
    {
        var a = Unit("a", new(0, 0.5f, 0), massA);
        var b = Unit("b", new(0.8f, 0.5f, 0), massB);
        Engine.StepFrames(3);
        Assert.Equal(movedA, a.Transform.Position.X, 0.01f);
        Assert.Equal(0.8f + movedB, b.Transform.Position.X, 0.01f);
        // Compared without tolerance: units are pushed sideways only, never up or down.
        Assert.Equal(0.5f, a.Transform.Position.Y);
    }

    [Fact]
    public void Units_dropped_on_one_spot_spread_out()
    {
        // With all centres on one point there is no direction to part in, so the engine has to
        // choose one by itself.
        var crowd = Enumerable.Range(0, 12).Select(i => Unit("unit" + i, new(0, 0.5f, 0)).Transform).ToList();
        Engine.StepFrames(120);
        foreach (var a in crowd)
            foreach (var b in crowd)
                Assert.True(a == b || Vector3.Distance(a.Position, b.Position) > 0.9f);
    }

    [Fact]
    public void Walls_and_frozen_units_never_yield_and_what_flies_above_is_not_pushed()
    {
        Block("wall", new(2, 0.5f, 0), new(1, 2, 10), "Wall");
        // The top of the floor is at -0.005, just below the units, so it does not touch them.
        Block("floor", new(0, -0.505f, 0), new(20, 1, 20), "Wall");
        var frozen = Unit("frozen", new(-1, 0.5f, 0));
        frozen.GetComponent<Body>()!.IsFrozen = true;
        var walker = Unit("walker", new(1.2f, 0.5f, 0));
        var pressed = Unit("pressed", new(-0.5f, 0.5f, 0));
        var flyer = Unit("flyer", new(2, 5, 0));
        Engine.StepFrames(5);
        // The wall's face is at 1.5, less the radius of 0.5.
        Assert.Equal(1, walker.Transform.Position.X, 0.01f);
        Assert.Equal(-1, frozen.Transform.Position.X);
        // The frozen unit at -1 takes no share, so the pressed one goes the whole way to a
        // distance of 1.
        Assert.Equal(0, pressed.Transform.Position.X, 0.02f);
        // Exact again: nothing pulls the flyer down, although wall and floor lie beneath it.
        Assert.Equal(new(2, 5, 0), flyer.Transform.Position);
    }

    [Fact]
    public void The_heaviest_can_not_press_a_unit_through_a_wall()
    {
        Block("wall", new(2, 0.5f, 0), new(1, 2, 10), "Wall");
        var pressed = Unit("pressed", new(0.9f, 0.5f, 0)).Transform;
        var boss = Unit("boss", new(-1, 0.5f, 0), 1000000).Transform;
        for (var i = 0; i < 60; i++)
        {
            // Alone it would get from -1 to 2. After about 20 frames the pressed unit has its back
            // to the wall at X = 1, and the remaining frames try to force it through.
            boss.Position += new Vector3(0.05f, 0, 0);
            Engine.StepFrames(1);
            // Checked in every frame, as a unit that slips through for a moment could be missed at
            // the end.
            Assert.InRange(pressed.Position.X, 0, 1.01f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_catches_on_the_seams_of_a_row_of_blocks(bool isBox)
    {
        // Eight blocks side by side form one wall with its face at Z = 0.5, which the walker
        // touches from the start.
        for (var i = 0; i < 8; i++)
            Block("rock", new(i, 0.5f, 1), Vector3.One, "MapObject");
        var walker = Unit("walker", new(0, 0.5f, 0));
        if (isBox)
        {
            // The sphere must go first, or the unit would have two shapes and the box case would
            // still slide on the round one.
            walker.GetComponent<SphereCollider>()!.Destroy();
            walker.AddComponent<BoxCollider>();
        }
        for (var i = 0; i < 100; i++)
        {
            // Each step goes along the wall and into it. X must come through whole, 100 * 0.05 =
            // 5, while Z is pushed back to 0. A seam that catches would shorten X.
            walker.Transform.Position += new Vector3(0.05f, 0, 0.05f);
            Engine.StepFrames(1);
        }
        Assert.Equal(5, walker.Transform.Position.X, 0.1f);
        Assert.Equal(0, walker.Transform.Position.Z, 0.01f);
    }

    [Fact]
    public void Units_pass_what_their_layer_ignores()
    {
        Block("rock", new(0, 0.5f, 0), Vector3.One, "MapObject");
        // The layer name is looked up as spelled here. The unit overlaps the rock, so it would be
        // moved if the layers met.
        var ghost = Unit("ghost", new(0.4f, 0.5f, 0), layer: "UnitIngoreMapObject");
        Engine.StepFrames(2);
        Assert.Equal(0.4f, ghost.Transform.Position.X);
    }

    /// <summary>
    /// These steps build on each other: each starts from what the one before has left, so they
    /// can't be reordered or taken out singly. An empty text means that nothing may be reported.
    /// </summary>
    private static readonly (string What, Action<SceneObject, BoxCollider> Change, string Expected)[] Changes =
    [
        ("hero comes", (hero, _) => hero.Transform.Position = Vector3.Zero, "hero > door"),
        ("hero goes far", (hero, _) => hero.Transform.Position = new(50, 0, 0), "hero < door"),
        ("door grows over the hero", (_, door) => door.Size = new(120), "hero > door"),
        ("hero is no unit any more", (hero, _) => hero.Layer = Layers.Default, "hero < door"),
        ("hero passes everything solid", (hero, _) => hero.Layer = Layers.Index("UnitIngoreAll"), "hero > door"),
        ("hero is torn down and used again", (hero, _) => { hero.SetActive(false); hero.SetActive(true); }, "hero > door"),
        ("door is switched off", (_, door) => door.Enabled = false, "hero < door"),
        ("door is switched on", (_, door) => door.Enabled = true, "hero > door"),
        ("door is switched off and on", (_, door) => { door.Enabled = false; door.Enabled = true; }, "hero < door, hero > door"),
        ("room is switched off", (_, door) => door.SceneObject.SetActive(false), "hero < door"),
        ("room is switched on", (_, door) => door.SceneObject.SetActive(true), "hero > door"),
        ("door only lends its shape", (_, door) => door.IsShapeOnly = true, "hero < door"),
        ("its shape changes", (_, door) => door.Size = new(110), ""),
        ("door is one again", (_, door) => door.IsShapeOnly = false, "hero > door"),
        ("hero's body is made anew", (hero, _) => { hero.GetComponent<Body>()!.Destroy(); hero.AddComponent<Body>(); }, ""),
        ("door hangs on the hero", (hero, door) => door.Transform.SetParent(hero.Transform), "hero < door"),
        ("door is let go", (_, door) => door.Transform.SetParent(null), "hero > door"),
        ("door is destroyed", (_, door) => door.SceneObject.Destroy(), "hero < door"),
    ];

    [Fact]
    public void A_trigger_reports_each_entry_and_each_leaving_once()
    {
        var door = Block("door", Vector3.Zero, new(2), "Default", isTrigger: true);
        var hero = Unit("hero", new(5, 0, 0));
        Assert.Empty(After(3));
        // Three frames for each step show that a lasting contact is not reported again. The name
        // of the step is part of both strings, so a failure tells which one it was.
        foreach (var (what, change, expected) in Changes)
        {
            change(hero, door);
            Assert.Equal($"{what}: {expected}", $"{what}: {string.Join(", ", After(3))}");
        }
    }

    [Theory]
    [InlineData("is moved away", "hero > first, hero < first")]
    [InlineData("is no unit any more", "hero > first, hero < first")]
    [InlineData("has the other one used again elsewhere", "hero > first")]
    [InlineData("goes", "hero > first")]
    [InlineData("can't be touched any more", "hero > first, hero < first")]
    public void What_a_contact_changes_holds_for_those_still_to_be_told(string hero, string expected)
    {
        // This trigger listens too, but its lines begin with its own name and are filtered out
        // below.
        Block("first", Vector3.Zero, new(2), "Default", isTrigger: true).SceneObject.AddComponent<Witness>();
        var second = Block("second", Vector3.Zero, new(2), "Default", isTrigger: true);
        var unit = Unit("hero", Vector3.Zero);
        // Runs inside the report of the first contact, while the one with the second trigger is
        // still to be told. The hero must never hear of the second, as it no longer touches it by
        // then.
        unit.GetComponent<Witness>()!.OnTouch = () =>
        {
            switch (hero)
            {
                case "is moved away":
                    unit.Transform.Position = new(30, 0, 0);
                    break;
                case "is no unit any more":
                    unit.Layer = Layers.Default;
                    break;
                case "has the other one used again elsewhere":
                    // The second trigger wakes up elsewhere within the same report. The hero stays
                    // in the first, so no leaving follows.
                    second.SceneObject.SetActive(false);
                    second.Transform.Position = new(30, 0, 0);
                    second.SceneObject.SetActive(true);
                    break;
                case "can't be touched any more":
                    unit.GetComponent<SphereCollider>()!.Enabled = false;
                    break;
                case "goes":
                    // Once destroyed, the hero hears nothing more, not even that it left the first
                    // trigger.
                    unit.Destroy();
                    break;
            }
        };
        Assert.Equal(expected, string.Join(", ", After(3).Where(said => said.StartsWith("hero", StringComparison.Ordinal))));
    }

    [Fact]
    public void Pressing_against_each_other_is_one_contact()
    {
        var monster = Unit("monster", new(0.9f, 0.5f, 0));
        Unit("hero", new(0, 0.5f, 0), 1000000);
        for (var i = 0; i < 20; i++)
        {
            // Each frame pushes the monster in again and the engine parts the two. Being parted to
            // just touching must not end the contact, or every frame would report a new one.
            monster.Transform.Position -= new Vector3(0.05f, 0, 0);
            Engine.StepFrames(1);
        }
        // Sorted, because which side hears first does not matter here.
        Assert.Equal(["hero > monster", "monster > hero"], Log.Order());
    }

    [Fact]
    public void A_room_may_be_torn_down_and_the_next_one_built_inside_a_contact()
    {
        var room = new SceneObject("room");
        Block("door", Vector3.Zero, new(2), "Default", isTrigger: true).Transform.SetParent(room.Transform);
        Block("second", Vector3.Zero, new(2), "Default", isTrigger: true).Transform.SetParent(room.Transform);
        var hero = Unit("hero", Vector3.Zero);
        hero.GetComponent<Witness>()!.OnTouch = () =>
        {
            // The contact with the next door calls this again. The room is asleep by then, so no
            // further room is built.
            if (!room.IsActive) return;
            room.SetActive(false);
            Block("next", new(20, 0, 0), new(2), "Default", isTrigger: true);
            hero.Transform.Position = new(20, 0, 0);
        };
        // The second door touched the hero as well, but it went to sleep with the room before its
        // turn and is never named.
        Assert.Equal(["hero > door", "hero < door", "hero > next"], After(3));
    }

    [Fact]
    public void Rays_pass_over_what_they_start_in_and_find_the_rest_in_order()
    {
        // Created before the near one, so the expected order can come only from the distance.
        Block("far", new(5, 0, 0), Vector3.One, "Wall");
        Block("near", new(3, 0, 0), Vector3.One, "Wall", isTrigger: true);
        Block("around", Vector3.Zero, Vector3.One, "Wall");
        Block("other", new(4, 0, 0), Vector3.One, "Water");
        // Finds the near one although it is a trigger, leaves out the block around the start, and
        // the mask drops the one in between.
        Casts.Ray(Vector3.Zero, Vector3.UnitX, 10, Layers.Mask("Wall"), hits);
        Assert.Equal(["near", "far"], hits.Select(hit => hit.Collider.SceneObject.Name));
        // The near face of the block at 3 is at 2.5, and its normal points back along the ray.
        Assert.Equal(2.5f, hits[0].Distance, 0.001f);
        Assert.Equal(-1, hits[0].Normal.X, 0.001f);
        // A ray without direction finds nothing, but it still has to clear the earlier hits.
        Casts.Ray(Vector3.Zero, Vector3.Zero, 10, Layers.Everything, hits);
        Assert.Empty(hits);
    }

    [Fact]
    public void Shapes_find_what_they_start_in_at_distance_0_and_see_moves_of_the_same_frame()
    {
        var wall = Block("wall", new(4, 0, 0), new(1, 1, 8), "Wall");
        Block("around", new(0.2f, 0, 0), Vector3.One, "Wall");
        Casts.Sphere(Vector3.Zero, 0.5f, Vector3.UnitX, 10, Layers.Everything, hits);
        // Unlike a ray, a shape reports what it starts in, at 0. The wall's face at 3.5 less the
        // radius of 0.5 gives 3.
        Assert.Equal([("around", 0f), ("wall", 3f)], hits.Select(hit => (hit.Collider.SceneObject.Name, MathF.Round(hit.Distance, 2))));

        // No frame is stepped from here on, so the casts must see the new place and later the
        // switching off by themselves.
        wall.Transform.Position = new(0, 0, 6);
        // A length of 0 makes this a plain overlap test. Both hits are then at the same distance,
        // so their names are sorted before comparing.
        Casts.Box(Vector3.Zero, new(0.1f, 0.1f, 5.6f), Quaternion.Identity, Vector3.UnitY, 0, Layers.Everything, hits);
        Assert.Equal(["around", "wall"], hits.Select(hit => hit.Collider.SceneObject.Name).Order());

        wall.SceneObject.SetActive(false);
        Casts.Sphere(new(0, 0, 6), 0.5f, Vector3.UnitX, 1, Layers.Everything, hits);
        Assert.Empty(hits);
    }

    private sealed class Witness : Component, IContactListener
    {
        public Action? OnTouch { get; set; }

        public void OnContactBegan(Contact contact)
        {
            // Written before the action runs, so that contacts which the action brings about come
            // later in the list.
            Log.Add($"{SceneObject.Name} > {contact.Other.SceneObject.Name}");
            OnTouch?.Invoke();
        }

        public void OnContactEnded(Contact contact) => Log.Add($"{SceneObject.Name} < {contact.Other.SceneObject.Name}");
    }
}
