using System.Numerics;
using Zelk.Canvases;
using Zelk.Layouts;
using Zelk.Maths;

namespace Zelk.Objects;

/// <summary>
/// The place of an object: x right, y up, z forward, left-handed; angles in degrees, clockwise seen from above for turns about y.
/// Also its place in the tree.
/// </summary>
public class Transform : Component
{
    private readonly List<Transform> children = [];
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 toWorld = Matrix4x4.Identity;
    private Quaternion rotation = Quaternion.Identity;
    private bool isStale = true;

    /// <summary>Differs after a move, turn or resize of this object or an ancestor from what it was when its place was last read.</summary>
    public int Version { get; private set; }

    /// <summary>Raised when the place in the world may have changed, once until it is read again.</summary>
    internal event Action? Moved;

    public Transform? Parent { get; private set; }

    public ChildList Children => new(children);

    public int ChildCount => children.Count;

    public Vector3 LocalPosition
    {
        get => ReadLocalPosition();
        set => WriteLocalPosition(value);
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value) return;
            localRotation = value;
            MarkStale();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value) return;
            localScale = value;
            MarkStale();
        }
    }

    /// <summary>Degrees about x, y and z, each 0 to 360; yaw (y) is the outermost turn, then pitch, then roll.</summary>
    public Vector3 LocalAngles
    {
        get => Angles.ToEuler(localRotation);
        set => LocalRotation = Angles.FromEuler(value);
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocalPoint(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Settle();
            return rotation;
        }
        set => LocalRotation = Parent == null ? value : Quaternion.Normalize(Quaternion.Conjugate(Parent.Rotation) * value);
    }

    /// <summary>The scale along the own axes, all ancestors included; exact while no ancestor is turned and stretched at once.</summary>
    public Vector3 WorldScale => Parent == null ? localScale : Parent.WorldScale * localScale;

    /// <summary>Where the object's front looks. Setting a zero direction changes nothing.</summary>
    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set
        {
            if (value.LengthSquared() >= 1e-10f) Rotation = Angles.LookRotation(value);
        }
    }

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public ref readonly Matrix4x4 ToWorld
    {
        get
        {
            Settle();
            return ref toWorld;
        }
    }

    /// <summary>The place among the siblings; the last is drawn on top.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            var siblings = Parent.children;
            var index = Math.Clamp(value, 0, siblings.Count - 1);
            if (siblings[index] == this) return;
            siblings.Remove(this);
            siblings.Insert(index, this);
            Parent.NotifyTreeChange();
        }
    }

    public void LookAt(Vector3 point) => Forward = point - Position;

    /// <summary>Turns about an axis of the own space, or of the world's.</summary>
    public void Rotate(Vector3 axis, float degrees, bool inWorld = false)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), Angles.ToRadians(degrees));
        if (inWorld) Rotation = turn * Rotation;
        else LocalRotation = localRotation * turn;
    }

    public Vector3 ToWorldPoint(Vector3 local) => Vector3.Transform(local, ToWorld);

    /// <summary>The point in the own space; along an axis scaled to 0 it is 0.</summary>
    public Vector3 ToLocalPoint(Vector3 world)
    {
        if (Matrix4x4.Invert(ToWorld, out var inverse)) return Vector3.Transform(world, inverse);
        var turned = Vector3.Transform(world - Position, Quaternion.Conjugate(Rotation));
        var scale = WorldScale;
        return new(Divide(turned.X, scale.X), Divide(turned.Y, scale.Y), Divide(turned.Z, scale.Z));

        static float Divide(float value, float by) => by == 0 ? 0 : value / by;
    }

    /// <summary>Moves the object under another, or to the root of the active scene. It becomes the last child.</summary>
    /// <param name="keepWorld">Keeps the place in the world; otherwise the local values stay and the place in the world changes.</param>
    public void SetParent(Transform? parent, bool keepWorld = false)
    {
        if (IsDestroyed || parent == Parent) return;
        if (parent != null && (parent == this || parent.IsBelow(this)))
            throw new InvalidOperationException($"\"{SceneObject.Name}\" can't move below itself.");

        var (position, turn, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        Detach();
        Parent = parent;
        if (parent == null)
        {
            Scene.Active.Adopt(SceneObject);
        }
        else
        {
            parent.children.Add(this);
            parent.NotifyTreeChange();
        }
        MarkStale();
        if (keepWorld)
        {
            Position = position;
            Rotation = turn;
            var outer = parent?.WorldScale ?? Vector3.One;
            LocalScale = new(Ratio(scale.X, outer.X), Ratio(scale.Y, outer.Y), Ratio(scale.Z, outer.Z));
        }
        SceneObject.Refresh();

        static float Ratio(float own, float outer) => outer == 0 ? own : own / outer;
    }

    public bool IsBelow(Transform ancestor)
    {
        for (var at = Parent; at != null; at = at.Parent)
            if (at == ancestor)
                return true;
        return false;
    }

    /// <summary>Destroys every child with all below it.</summary>
    public void DestroyChildren()
    {
        for (var i = children.Count - 1; i >= 0; i--)
            if (i < children.Count)
                children[i].SceneObject.Destroy();
    }

    /// <summary>Takes over the local place of another transform, as clones do.</summary>
    internal virtual void CopyPlace(Transform from)
    {
        localPosition = from.localPosition;
        localRotation = from.localRotation;
        localScale = from.localScale;
        MarkStale();
    }

    internal void Detach()
    {
        if (Parent == null)
        {
            SceneObject.Scene?.Release(SceneObject);
            SceneObject.Scene = null;
            return;
        }
        var parent = Parent;
        parent.children.Remove(this);
        Parent = null;
        parent.NotifyTreeChange();
    }

    private protected virtual Vector3 ReadLocalPosition() => localPosition;

    private protected virtual void WriteLocalPosition(Vector3 value)
    {
        if (localPosition == value) return;
        localPosition = value;
        MarkStale();
    }

    /// <summary>Works out the local position when it depends on the parent, which is up to date.</summary>
    private protected virtual void Resolve(ref Vector3 local) { }

    /// <summary>Called when the place in the world or the size may have changed, once until the next read.</summary>
    private protected virtual void OnMoved() { }

    /// <summary>Called when children came, went, changed their order or were switched.</summary>
    private protected virtual void OnTreeChanged() => Canvas.MarkStale(this);

    internal void NotifyTreeChange() => OnTreeChanged();

    private protected void MarkStale()
    {
        Version++;
        if (isStale) return;
        isStale = true;
        OnMoved();
        Moved?.Invoke();
        foreach (var child in children)
            child.MarkStale();
    }

    /// <summary>Brings the place up to date; layouts that wait to be solved may move it.</summary>
    private protected void Settle()
    {
        Update();
        while (LayoutSolver.HasWork)
        {
            LayoutSolver.Solve();
            Update();
        }
    }

    private protected void Update()
    {
        if (!isStale) return;
        Parent?.Update();
        Resolve(ref localPosition);
        var local = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
        local.Translation = localPosition;
        toWorld = Parent == null ? local : local * Parent.toWorld;
        rotation = Parent == null ? localRotation : Parent.rotation * localRotation;
        isStale = false;
    }
}
