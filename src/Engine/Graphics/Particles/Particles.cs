using System.Numerics;
using System.Runtime.InteropServices;
using Zelk.Frames;
using Zelk.Graphics.Flats;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Graphics.Particles;

/// <summary>
/// Many small pictures that fly, fade and vanish. Pairs of numbers are ranges: each particle takes a value between them.
/// It starts anew at each activation of its object.
/// </summary>
public sealed class Particles : Flat
{
    private readonly List<Particle> living = [];
    private float time;
    private float owed;
    private bool isRunning;
    private bool isNew;

    /// <summary>Seconds before the first particle.</summary>
    [Authored] public float Delay { get; set; }

    /// <summary>How long particles come, or how long a round of a looping source is.</summary>
    [Authored] public float Duration { get; set; } = 1;

    [Authored] public bool Loops { get; set; }

    /// <summary>Particles a second.</summary>
    [Authored] public float Rate { get; set; }

    /// <summary>Many at once: time and number of each.</summary>
    [Authored] public Vector2[] Bursts { get; set; } = [];

    /// <summary>Seconds.</summary>
    [Authored] public Vector2 Life { get; set; } = Vector2.One;

    [Authored] public Vector2 Speed { get; set; } = Vector2.One;

    [Authored] public Vector2 Width { get; set; } = new(0.2f);

    /// <summary>How each particle is turned at first, in degrees.</summary>
    [Authored] public Vector2 Angle { get; set; }

    /// <summary>Degrees a second.</summary>
    [Authored] public Vector2 Spin { get; set; }

    [Authored] public ParticleSource Source { get; set; }

    [Authored] public Vector3 Area { get; set; } = Vector3.One;

    /// <summary>Particles fly up, whatever the source's own direction.</summary>
    [Authored] public bool Rises { get; set; }

    /// <summary>How far particles stray from their direction, 0 to 180 degrees.</summary>
    [Authored] public float Spread { get; set; }

    /// <summary>Pulls all particles along, in units a second squared: gravity, wind.</summary>
    [Authored] public Vector3 Pull { get; set; }

    /// <summary>The share of their speed that particles lose in a second.</summary>
    [Authored] public float Drag { get; set; }

    /// <summary>Even steps over a particle's life, as shares of its width.</summary>
    [Authored] public float[] WidthOverLife { get; set; } = [1, 1];

    /// <summary>Even steps over a particle's life.</summary>
    [Authored] public Color[] ColorOverLife { get; set; } = [Color.White, new(1, 1, 1, 0)];

    /// <summary>Each particle takes one of these and multiplies it with its colour over life.</summary>
    [Authored] public Color[] Colors { get; set; } = [Color.White];

    [Authored] public Sprite? Sprite { get; set; }

    /// <summary>Particles move with the object instead of staying behind.</summary>
    [Authored] public bool IsLocal { get; set; }

    /// <summary>Goes on while the game is paused.</summary>
    [Authored] public bool IsUnscaled { get; set; }

    /// <summary>Draws particles out along their flight, by this many seconds of it.</summary>
    [Authored] public float Stretch { get; set; }

    /// <summary>Particles lie on the ground instead of facing the eye.</summary>
    [Authored] public bool IsFlat { get; set; }

    /// <summary>How far particles come towards the eye, so that a body doesn't hide those inside it.</summary>
    [Authored] public float Ahead { get; set; }

    /// <summary>The longest a particle can live.</summary>
    public float LongestLife => Math.Max(Life.X, Life.Y);

    /// <summary>From activation until the last particle is gone, for a source that doesn't loop.</summary>
    public float TotalSeconds => Delay + Duration + LongestLife;

    public int Count => living.Count;

    /// <summary>Whether particles still come or live.</summary>
    public bool IsPlaying => isRunning || living.Count > 0;

    public void Play()
    {
        (time, owed, isRunning) = (-Delay, 0, true);
    }

    /// <summary>No more particles come; those that live go on.</summary>
    public void Stop() => isRunning = false;

    /// <summary>Removes all particles at once; new ones still come.</summary>
    public void Clear() => living.Clear();

    public override void Draw(DrawList list, Camera? camera)
    {
        if (living.Count == 0) return;
        list.Use(Sprite?.Texture ?? Texture.White, Look);
        var tex = Sprite?.TexCoords ?? new Rect(0, 0, 1, 1);
        var corners = list.AddQuads(living.Count * 4);
        var toWorld = IsLocal ? Transform.ToWorld : Matrix4x4.Identity;
        var scale = Transform.WorldScale.X;
        var (right, up) = camera == null ? (Vector3.UnitX, Vector3.UnitY)
            : IsFlat ? (Vector3.UnitX, Vector3.UnitZ)
            : (camera.Transform.Right, camera.Transform.Up);
        var corner = 0;
        foreach (ref readonly var particle in CollectionsMarshal.AsSpan(living))
        {
            var t = Math.Clamp(particle.Age / particle.Life, 0, 1);
            var size = particle.Size * scale * At(WidthOverLife, t) / 2;
            var color = (Color.FromPacked(particle.Color) * ColorAt(t)).Packed;
            var at = Vector3.Transform(particle.Position, toWorld);
            if (Ahead != 0 && camera != null) at += TowardsEye(camera, at) * Ahead;
            var (sin, cos) = MathF.SinCos(Angles.ToRadians(particle.Turn));
            var (x, y) = ((right * cos - up * sin) * size, (right * sin + up * cos) * size);
            if (Stretch > 0) Lean(particle, at, camera, toWorld, size, ref x, ref y);
            corners[corner++] = new(at - x - y, new(tex.Min.X, tex.Max.Y), color);
            corners[corner++] = new(at - x + y, tex.Min, color);
            corners[corner++] = new(at + x + y, new(tex.Max.X, tex.Min.Y), color);
            corners[corner++] = new(at + x - y, tex.Max, color);
        }
    }

    protected override void OnEnabled()
    {
        living.Clear();
        Play();
        isNew = true;
    }

    // Whoever switches an effect on puts it into its place afterwards: what comes at once waits for that.
    protected override void OnLateUpdate()
    {
        if (isNew)
        {
            isNew = false;
            Advance(0);
            return;
        }
        var delta = IsUnscaled ? Clock.UnscaledDelta : Clock.Delta;
        if (delta > 0) Advance(delta);
    }

    private void Advance(float delta)
    {
        Age(delta);
        if (!isRunning) return;
        var before = time;
        time += delta;
        if (time < 0) return;
        Emit(Math.Max(before, 0), Math.Min(time, Duration), before < 0 || delta == 0);
        if (time < Duration) return;
        if (!Loops)
        {
            isRunning = false;
            return;
        }
        time = Duration > 0 ? time % Duration : 0;
        Emit(0, time, true);
    }

    private void Age(float delta)
    {
        var span = CollectionsMarshal.AsSpan(living);
        var kept = 0;
        var slow = MathF.Max(0, 1 - Drag * delta);
        for (var i = 0; i < span.Length; i++)
        {
            var particle = span[i];
            particle.Age += delta;
            if (particle.Age >= particle.Life) continue;
            particle.Velocity = (particle.Velocity + Pull * delta) * slow;
            particle.Position += particle.Velocity * delta;
            particle.Turn += particle.Spin * delta;
            span[kept++] = particle;
        }
        living.RemoveRange(kept, living.Count - kept);
    }

    private void Emit(float from, float to, bool isStart)
    {
        foreach (var burst in Bursts)
            if (burst.X <= to && (burst.X > from || isStart && burst.X >= from))
                for (var i = 0; i < (int)burst.Y; i++)
                    Add();
        owed += Rate * (to - from);
        for (; owed >= 1; owed--)
            Add();
    }

    private void Add()
    {
        const int Most = 2000;
        if (living.Count >= Most) return;
        var (place, direction) = Sparks.Place(Source, Area);
        direction = Sparks.Stray(Rises ? Vector3.UnitY : direction, Spread) * Sparks.Between(Speed);
        if (!IsLocal)
        {
            place = Transform.ToWorldPoint(place);
            direction = Vector3.TransformNormal(direction, Transform.ToWorld);
        }
        living.Add(new Particle
        {
            Position = place,
            Velocity = direction,
            Life = Math.Max(Sparks.Between(Life), 0.01f),
            Size = Sparks.Between(Width),
            Turn = Sparks.Between(Angle),
            Spin = Sparks.Between(Spin),
            Color = Colors.Length == 0 ? 0xFFFFFFFF : Colors[(int)(Sparks.Value * 0.999f * Colors.Length)].Packed,
        });
    }

    private void Lean(in Particle particle, Vector3 at, Camera? camera, in Matrix4x4 toWorld, float size, ref Vector3 x, ref Vector3 y)
    {
        var flight = Vector3.TransformNormal(particle.Velocity, toWorld);
        var side = Vector3.Cross(flight, TowardsEye(camera, at));
        if (side.LengthSquared() < 1e-10f) return;
        x = Vector3.Normalize(side) * size;
        y = Vector3.Normalize(flight) * Math.Max(size, flight.Length() * Stretch / 2);
    }

    private static float At(float[] steps, float t)
    {
        if (steps.Length == 0) return 1;
        var at = t * (steps.Length - 1);
        var low = Math.Min((int)at, Math.Max(0, steps.Length - 2));
        var high = Math.Min(low + 1, steps.Length - 1);
        return steps[low] + (steps[high] - steps[low]) * (at - low);
    }

    private Color ColorAt(float t)
    {
        if (ColorOverLife.Length == 0) return Color.White;
        var at = t * (ColorOverLife.Length - 1);
        var low = Math.Min((int)at, Math.Max(0, ColorOverLife.Length - 2));
        return Color.Lerp(ColorOverLife[low], ColorOverLife[Math.Min(low + 1, ColorOverLife.Length - 1)], at - low);
    }
}
