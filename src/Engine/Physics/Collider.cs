using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;
using Zelk.Objects;

namespace Zelk.Physics;

/// <summary>
/// A shape that others touch, are stopped by, or find with casts. Shape, size, centre and switches may change at any time.
/// Without a <see cref="Body"/> on its object or an ancestor it stands in the way like a wall.
/// </summary>
public abstract class Collider : Component, IDynamicTreeProxy
{
    private static int nextAge;

    private Shape shape;
    private Vector3 center;
    private Quaternion rotation;
    private JBoundingBox bounds;
    private bool isQueued;
    // Bullets come and go by the dozen.
    private Action? markMoved;

    /// <summary>Raised with the other collider when a contact begins, besides the calls on <see cref="IContactListener"/>.</summary>
    public event Action<Collider>? Entered;

    /// <summary>Raised with the other collider when a contact ends.</summary>
    public event Action<Collider>? Left;

    [Authored] public Vector3 Center { get; set { field = value; MarkMoved(); } }

    /// <summary>Reports units inside instead of stopping them.</summary>
    [Authored] public bool IsTrigger { get; set; }

    /// <summary>Only lends its shape to casts: touches nothing and is never found.</summary>
    [Authored]
    public bool IsShapeOnly
    {
        get;
        set
        {
            field = value;
            if (!IsRunning) return;
            if (value) Leave();
            else Enter();
        }
    }

    /// <summary>What this collider moves with: the nearest on its object and the ancestors.</summary>
    public Body? Body { get; private set; }

    /// <summary>The upright box around the shape, right at any moment.</summary>
    public (Vector3 Center, Vector3 HalfSize) Bounds
    {
        get
        {
            Refresh();
            return ((bounds.Min + bounds.Max) * 0.5f, (bounds.Max - bounds.Min) * 0.5f);
        }
    }

    public Vector3 WorldCenter
    {
        get
        {
            Refresh();
            return center;
        }
    }

    int IDynamicTreeProxy.NodePtr { get; set; }

    int Jitter2.DataStructures.IPartitionedSetIndex.SetIndex { get; set; } = -1;

    JVector IDynamicTreeProxy.Velocity => default;

    JBoundingBox IDynamicTreeProxy.WorldBoundingBox => bounds;

    internal int Age { get; } = nextAge++;

    /// <summary>Others touch and find it.</summary>
    internal bool IsPresent { get; private set; }

    /// <summary>Differs after each activation, so that old contacts don't count for the new one.</summary>
    internal int Epoch { get; private set; }

    internal ref readonly Shape Shape => ref shape;

    internal Vector3 ShapeCenter => center;

    internal Quaternion ShapeRotation => rotation;

    /// <summary>A ball or a standing capsule: round, seen from above.</summary>
    internal bool IsRound { get; private set; }

    internal ref readonly JBoundingBox Box => ref bounds;

    protected override void OnEnabled()
    {
        if (!IsShapeOnly) Enter();
    }

    protected override void OnDisabled() => Leave();

    /// <summary>The shape in world units; its extents lie along the object's own axes.</summary>
    private protected abstract Shape MakeShape(Vector3 scale);

    /// <summary>A turn of the shape within the object, for capsules that lie.</summary>
    private protected virtual Quaternion OwnTurn => Quaternion.Identity;

    internal void MarkMoved()
    {
        if (isQueued || !IsPresent) return;
        isQueued = true;
        CollisionWorld.Queue(this);
    }

    internal void Unqueue() => isQueued = false;

    /// <summary>Looks what the collider moves with now: it may have been hung elsewhere.</summary>
    /// <returns>Whether that is another body than before.</returns>
    internal bool FindBody()
    {
        var found = SceneObject.GetComponentInParents<Body>();
        if (found == Body) return false;
        Body = found;
        return true;
    }

    internal void Refresh()
    {
        shape = MakeShape(Vector3.Abs(Transform.WorldScale));
        center = Transform.ToWorldPoint(Center);
        rotation = Transform.Rotation * OwnTurn;
        IsRound = shape.HalfExtents is { X: 0, Z: 0 } && (shape.IsBall || MathF.Abs(rotation.X) + MathF.Abs(rotation.Z) < 1e-4f);
        var half = shape.HalfBounds(rotation);
        bounds = new JBoundingBox(center - half, center + half);
    }

    internal void TellEntered(Collider other) => Entered?.Invoke(other);

    internal void TellLeft(Collider other) => Left?.Invoke(other);

    private void Enter()
    {
        if (IsPresent) return;
        IsPresent = true;
        Epoch++;
        FindBody();
        Refresh();
        Transform.Moved += markMoved ??= MarkMoved;
        CollisionWorld.Add(this);
    }

    private void Leave()
    {
        if (!IsPresent) return;
        IsPresent = false;
        Transform.Moved -= markMoved;
        CollisionWorld.Remove(this);
    }
}
