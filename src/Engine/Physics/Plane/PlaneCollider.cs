using System.Numerics;
using Zelk.Objects;

namespace Zelk.Physics.Plane;

/// <summary>
/// A shape on the x-y plane. One that <see cref="Notices"/> layers looks for the shapes there and tells both sides; all others are only
/// found. Size and place follow the object at any moment, and one that is switched on again finds everybody inside anew.
/// </summary>
public abstract class PlaneCollider : Component
{
    private static int nextAge;

    private PlaneShape shape;

    /// <summary>Raised with the other collider when a contact begins, on both sides.</summary>
    public event Action<PlaneCollider>? Entered;

    /// <summary>Raised in every fixed step of a contact, on the side that notices.</summary>
    public event Action<PlaneCollider>? Touching;

    /// <summary>From the object's own place, in its own size.</summary>
    [Authored] public Vector2 Offset { get; set; }

    /// <summary>Names of the layers it looks for.</summary>
    [Authored]
    public string[] Notices
    {
        get;
        set
        {
            field = value;
            Mask = value.Length == 0 ? 0 : Layers.Mask(value);
            if (!IsRunning) return;
            PlaneWorld.Remove(this);
            PlaneWorld.Add(this);
        }
    } = [];

    /// <summary>Keeps bodies out instead of being found.</summary>
    [Authored] public bool IsWall { get; set; }

    internal int Mask { get; private set; }

    internal int Age { get; } = nextAge++;

    /// <summary>Differs after each activation, so that old contacts don't count for the new one.</summary>
    internal int Epoch { get; private set; }

    internal bool HasTouchListener => Touching != null;

    internal ref readonly PlaneShape Shape => ref shape;

    protected override void OnEnabled()
    {
        Epoch++;
        PlaneWorld.Add(this);
    }

    protected override void OnDisabled()
    {
        Epoch++;
        PlaneWorld.Remove(this);
    }

    private protected abstract PlaneShape MakeShape(Vector2 center, Vector2 right, Vector2 up);

    internal void Refresh()
    {
        ref readonly var place = ref Transform.ToWorld;
        var (right, up) = (new Vector2(place.M11, place.M12), new Vector2(place.M21, place.M22));
        shape = MakeShape(new Vector2(place.M41, place.M42) + right * Offset.X + up * Offset.Y, right, up);
    }

    internal void TellEntered(PlaneCollider other) => Entered?.Invoke(other);

    internal void TellTouching(PlaneCollider other) => Touching?.Invoke(other);
}

public sealed class CircleCollider : PlaneCollider
{
    [Authored] public float Radius { get; set; } = 0.5f;

    private protected override PlaneShape MakeShape(Vector2 center, Vector2 right, Vector2 up) =>
        new(center, default, default, Radius * MathF.Sqrt(MathF.Max(right.LengthSquared(), up.LengthSquared())));
}

public sealed class RectCollider : PlaneCollider
{
    [Authored] public Vector2 Size { get; set; } = Vector2.One;

    private protected override PlaneShape MakeShape(Vector2 center, Vector2 right, Vector2 up)
    {
        (right, up) = (right * (Size.X / 2), up * (Size.Y / 2));
        return new(center, right, up, (right + up).Length());
    }
}
