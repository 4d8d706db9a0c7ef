using System.Numerics;
using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Physics.Plane;

/// <summary>Moves its object on the x-y plane: by its own velocity, or a step at a time as scripts say.</summary>
public sealed class PlaneBody : Component
{
    private Vector2 force;

    /// <summary>How much a push moves it: the heavier, the less.</summary>
    [Authored] public float Mass { get; set; } = 1;

    /// <summary>How near walls and others of its crowd may come.</summary>
    [Authored] public float Radius { get; set; } = 0.4f;

    /// <summary>Bodies of a crowd don't stand on one spot.</summary>
    [Authored] public bool IsInCrowd { get; set; }

    [Authored] public bool StopsAtWalls { get; set; }

    /// <summary>Stands still whatever happens.</summary>
    [Authored] public bool IsStatic { get; set; }

    /// <summary>Units a second, kept until it is changed.</summary>
    public Vector2 Velocity { get; set; }

    public Vector2 Position
    {
        get
        {
            var at = Transform.Position;
            return new(at.X, at.Y);
        }
        set => Transform.Position = new(value, Transform.Position.Z);
    }

    /// <summary>Pushes for one fixed step.</summary>
    public void AddForce(Vector2 push) => force += push;

    protected override void OnEnabled()
    {
        (Velocity, force) = (default, default);
        PlaneWorld.Bodies.Add(this);
    }

    protected override void OnDisabled() => PlaneWorld.Bodies.Remove(this);

    internal void Move()
    {
        if (IsStatic) return;
        if (force != default)
        {
            Velocity += force * (Clock.FixedDelta / Mass);
            force = default;
        }
        if (Velocity != default) Position += Velocity * Clock.FixedDelta;
    }
}
