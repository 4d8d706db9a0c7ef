/*
 * Runs a small shooting match on timers: foes walk about or shoot at a hero, who turns to the
 * nearest of them and shoots back. OnCreated builds the hero and the foes; OnUpdate then moves the
 * foes, lets the hero attack, flies the shots and clears away finished effects, in that order.
 * Times such as Next, End and nextShot are points on Clock.Time, not durations. Shots and effects
 * go through Make and Return, which keep finished objects for reuse, while foes are just switched
 * off and on.
 */
using System.Numerics;
using Zelk.Animation;
using Zelk.Assets;
using Zelk.Frames;
using Zelk.Graphics.Models;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Physics;
using Zelk.Templates;

namespace Zelk.Desktop.Looking;

/// <summary>Fills the sample room with life, to look at models, clips and effects without the game's rules.</summary>
public sealed class SampleFight : Component
{
    private const float HeroInterval = 0.55f;

    private readonly List<Foe> foes = [];
    private readonly List<Shot> shots = [];
    private readonly List<(SceneObject Effect, float End)> effects = [];
    private readonly Dictionary<string, Stack<SceneObject>> spare = [];
    // Made at the start; a template can't bind it.
    private SceneObject? hero;
    private float nextShot = 0.5f;
    private int kills;

    [Authored] public string Hero { get; set; } = "character_1006";

    [Authored] public string Weapon { get; set; } = "weapon_1010106";

    /// <summary>How the hero holds the weapon, and in which hand.</summary>
    [Authored] public string Hold { get; set; } = "Arch";

    [Authored] public string Hand { get; set; } = "L_Hand";

    [Authored] public SceneObject[] Kinds { get; set; } = [];

    [Authored] public int Count { get; set; } = 20;

    [Authored] public SceneObject? Gate { get; set; }

    /// <summary>Half the room's width and depth.</summary>
    [Authored] public Vector2 Room { get; set; } = new(8, 6.5f);

    protected override void OnCreated()
    {
        Chance.Seed(4);
        GameFramework.CameraControl.Instance?.SwitchBattleLight(true);
        hero = Make(Hero, new(0, 0, -Room.Y + 2));
        // A hundred times a foe's mass, so that foes bumping into the hero hardly shift it.
        MakeSolid(hero, 1000);
        var hand = hero.FindInTree(Hand)!;
        AssetLookup.Get<SceneObject>(Weapon)?.Clone(hand.Transform);
        hero.GetComponent<Animator>()!.SetBool(Hold, true);
        for (var i = 0; i < Count; i++)
            Add(i);
    }

    protected override void OnUpdate()
    {
        if (Clock.Delta <= 0) return;
        foreach (var foe in foes)
            Move(foe);
        Attack();
        // Backwards, since Fly may remove the shot it is given.
        for (var i = shots.Count - 1; i >= 0; i--)
            Fly(i);
        for (var i = effects.Count - 1; i >= 0; i--)
            if (Clock.Time > effects[i].End)
            {
                Return(effects[i].Effect);
                effects.RemoveAt(i);
            }
    }

    private void Add(int number)
    {
        // The kinds take turns: with three of them, foe 4 gets Kinds[1]. At least one is needed if
        // Count is above 0.
        var kind = Kinds[number % Kinds.Length];
        var body = kind.Clone(Transform);
        body.Transform.Position = new(Chance.Range(-Room.X, Room.X), 0, Chance.Range(-Room.Y * 0.5f, Room.Y));
        MakeSolid(body, 10);
        foes.Add(new Foe(number, body, body.GetComponent<Animator>()!, body.GetComponent<Model>()!) { Next = Chance.Range(0, 2f) });
    }

    private void Move(Foe foe)
    {
        var place = foe.Body.Transform;
        // Fades from 1 to 0 in a sixth of a second, even for the fallen, so the flash is gone
        // before they return.
        foe.Model.Flash = Math.Max(0, foe.Model.Flash - Clock.Delta * 6);
        if (foe.Health <= 0)
        {
            if (Clock.Time < foe.Next) return;
            // It comes back elsewhere.
            foe.Health = 3;
            place.Position = new(Chance.Range(-Room.X, Room.X), 0, Chance.Range(0, Room.Y));
            foe.Body.SetActive(true);
            foe.Animator.SetTrigger("Born");
            foe.Next = Clock.Time + 0.6f;
            return;
        }
        var toHero = hero!.Transform.Position - place.Position;
        if (Clock.Time > foe.Next)
        {
            // Foes alternate between walking and attacking, but numbers 1, 4, 7 and so on never
            // walk and attack at each turn.
            foe.Walks = !foe.Walks && foe.Number % 3 != 1;
            foe.Next = Clock.Time + Chance.Range(1.2f, 2.6f);
            foe.Goal = new(Chance.Range(-Room.X, Room.X), 0, Chance.Range(-Room.Y * 0.4f, Room.Y));
            if (!foe.Walks)
            {
                place.Forward = toHero;
                foe.Animator.SetTrigger("AttackPrev");
                foe.Shoots = Clock.Time + 0.5f;
            }
            else foe.Animator.SetTrigger("Run");
        }
        // Zero means that no shot is pending. The aim is taken when the shot leaves, half a second
        // after the foe turned, so it goes to where the hero is by then.
        if (foe.Shoots > 0 && Clock.Time > foe.Shoots)
        {
            foe.Shoots = 0;
            foe.Animator.SetTrigger("AttackEnd");
            Shoot("Seed", place.Position + new Vector3(0, 0.7f, 0), toHero, 5, false);
        }
        if (!foe.Walks) return;
        var way = foe.Goal - place.Position;
        // Mirrors the goal, so the foe paces across the room at one depth: from X 3 it goes to X
        // -3. The way still points to the old goal in this frame.
        if (way.Length() < 0.3f) foe.Goal = new(-foe.Goal.X, 0, foe.Goal.Z);
        way = Vector3.Normalize(way);
        place.Position += way * Clock.Delta * 1.7f;
        // Turns by about 0.13 of the difference in a frame of 1/60 s; the cap keeps a frame longer
        // than 1/8 s from turning too far.
        place.Forward = Vector3.Lerp(place.Forward, way, Math.Min(1, Clock.Delta * 8));
    }

    private void Attack()
    {
        if (Clock.Time < nextShot) return;
        // Set before the search, so with nobody alive the hero looks again only after a full
        // interval.
        nextShot = Clock.Time + HeroInterval;
        Foe? nearest = null;
        foreach (var foe in foes)
            if (foe.Health > 0 && (nearest == null || Distance(foe) < Distance(nearest)))
                nearest = foe;
        if (nearest == null) return;
        var aim = nearest.Body.Transform.Position - hero!.Transform.Position;
        hero!.Transform.Forward = aim;
        hero!.GetComponent<Animator>()!.SetTrigger("AttackEnd");
        Shoot("Arrow", hero!.Transform.Position + new Vector3(0, 0.8f, 0), aim, 14, true);

        float Distance(Foe foe) => Vector3.DistanceSquared(foe.Body.Transform.Position, hero!.Transform.Position);
    }

    private void Shoot(string template, Vector3 from, Vector3 aim, float speed, bool isHeros)
    {
        var body = Make(template, from);
        body.Transform.Forward = aim with { Y = 0 };
        shots.Add(new(body, speed, isHeros, Clock.Time + 2.5f));
    }

    private void Fly(int index)
    {
        var (body, speed, isHeros, end) = shots[index];
        var place = body.Transform;
        place.Position += place.Forward * speed * Clock.Delta;
        // With the default Room a shot ends beyond 8.5 sideways or 7 in depth, or after 2.5 s,
        // whichever comes first.
        var isOver = Clock.Time > end || MathF.Abs(place.Position.X) > Room.X + 0.5f || MathF.Abs(place.Position.Z) > Room.Y + 0.5f;
        // Height is left out of the distance. isOver is checked for each foe, so an arrow hits
        // just one: the first in the list within reach, not the nearest.
        if (isHeros)
            foreach (var foe in foes)
                if (!isOver && foe.Health > 0 && Vector3.Distance(foe.Body.Transform.Position with { Y = place.Position.Y }, place.Position) < 0.7f)
                {
                    Hit(foe, place.Position);
                    isOver = true;
                }
        if (!isHeros && Vector3.Distance(hero!.Transform.Position with { Y = place.Position.Y }, place.Position) < 0.5f)
        {
            Play("EntityHittedEffect_Normal", place.Position);
            isOver = true;
        }
        if (!isOver) return;
        Return(body);
        shots.RemoveAt(index);
    }

    private void Hit(Foe foe, Vector3 at)
    {
        Play("EntityHittedEffect_Normal", at);
        foe.Model.Flash = 1;
        if (--foe.Health > 0)
        {
            foe.Animator.SetTrigger("Hitted");
            // A hit brings the next decision forward to 0.3 s from now at the latest, but never
            // puts it off.
            foe.Next = Math.Min(foe.Next, Clock.Time + 0.3f);
            return;
        }
        Play("UnitDie", foe.Body.Transform.Position);
        foe.Body.SetActive(false);
        foe.Next = Clock.Time + 1.6f;
        // Equality makes the gate open once, at the third kill among all foes.
        if (++kills == 3) Open();
    }

    private void Open()
    {
        if (Gate is not { } gate) return;
        gate.GetComponent<Animator>()!.SetTrigger("Open");
        Play("DoorOpen_1", gate.Transform.Position);
        Play("DoorOpened_1", gate.Transform.Position, 60);
    }

    private void Play(string effect, Vector3 at, float seconds = 2) => effects.Add((Make(effect, at), Clock.Time + seconds));

    private SceneObject Make(string name, Vector3 at)
    {
        if (spare.TryGetValue(name, out var known) && known.TryPop(out var old))
        {
            old.Transform.Position = at;
            old.SetActive(true);
            return old;
        }
        var made = AssetLookup.Get<SceneObject>(name)!.Clone(Transform);
        made.Transform.Position = at;
        return made;
    }

    private static void MakeSolid(SceneObject unit, float mass)
    {
        unit.Layer = Layers.Index("Unit");
        unit.AddComponent<Body>().Mass = mass;
        var collider = unit.AddComponent<SphereCollider>();
        // Raised by its radius, the sphere rests on the unit's origin instead of reaching half
        // below it.
        collider.Center = new(0, collider.Radius, 0);
    }

    /// <summary>
    /// Stores the object under its own Name, while Make looks under the name it is asked for: reuse
    /// depends on the two being equal. The caller must drop its entry, as the object may soon be
    /// handed out again.
    /// </summary>
    private void Return(SceneObject done)
    {
        done.SetActive(false);
        if (!spare.TryGetValue(done.Name, out var known)) spare[done.Name] = known = [];
        known.Push(done);
    }

    private sealed record Foe(int Number, SceneObject Body, Animator Animator, Model Model)
    {
        public int Health { get; set; } = 3;
        public float Next { get; set; }
        public float Shoots { get; set; }
        public bool Walks { get; set; }
        public Vector3 Goal { get; set; }
    }

    private readonly record struct Shot(SceneObject Body, float Speed, bool IsHeros, float End);
}
