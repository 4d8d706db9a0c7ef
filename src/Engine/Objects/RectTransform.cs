using System.Numerics;
using Zelk.Canvases;
using Zelk.Layouts;
using Zelk.Maths;

namespace Zelk.Objects;

/// <summary>
/// A rectangle on a canvas, in design units with y up. Its corners hang on two anchors, fractions of the parent's rectangle:
/// where the anchors meet, the size is fixed; where they part, it stretches with the parent.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 size;

    public Vector2 AnchorMin { get; set { field = value; MarkStale(); } } = new(0.5f);

    public Vector2 AnchorMax { get; set { field = value; MarkStale(); } } = new(0.5f);

    /// <summary>The point, as a fraction of the own size, that position, turn and scale refer to.</summary>
    public Vector2 Pivot { get; set { field = value; MarkStale(); } } = new(0.5f);

    /// <summary>The pivot's offset from its place between the anchors.</summary>
    public Vector2 AnchoredPosition { get; set { if (field == value) return; field = value; MarkStale(); } }

    /// <summary>What the size adds to the distance between the anchors.</summary>
    public Vector2 SizeOffset { get; set { if (field == value) return; field = value; MarkStale(); } } = new(100);

    public Vector2 Size
    {
        get
        {
            Settle();
            return size;
        }
        set => SizeOffset = value - AnchorSpan;
    }

    public float Width { get => Size.X; set => Size = Size with { X = value }; }

    public float Height { get => Size.Y; set => Size = Size with { Y = value }; }

    /// <summary>The rectangle in the own space, where the pivot is the origin.</summary>
    public Rect Rect => new(-Pivot * Size, Size);

    /// <summary>The lower left corner's offset from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - SizeOffset * Pivot;
        set
        {
            var grown = value - OffsetMin;
            SizeOffset -= grown;
            AnchoredPosition += grown * (Vector2.One - Pivot);
        }
    }

    /// <summary>The upper right corner's offset from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + SizeOffset * (Vector2.One - Pivot);
        set
        {
            var grown = value - OffsetMax;
            SizeOffset += grown;
            AnchoredPosition += grown * Pivot;
        }
    }

    // The parent is up to date whenever these are asked for.
    private Vector2 ParentSize
    {
        get
        {
            if (Parent is not RectTransform parent) return Vector2.Zero;
            parent.Update();
            return parent.size;
        }
    }

    private Vector2 AnchorSpan => ParentSize * (AnchorMax - AnchorMin);

    private Vector2 AnchorPoint =>
        Parent is RectTransform parent ? ParentSize * (AnchorMin + (AnchorMax - AnchorMin) * Pivot - parent.Pivot) : Vector2.Zero;

    internal override void CopyPlace(Transform from)
    {
        base.CopyPlace(from);
        if (from is not RectTransform rect) return;
        AnchorMin = rect.AnchorMin;
        AnchorMax = rect.AnchorMax;
        Pivot = rect.Pivot;
        AnchoredPosition = rect.AnchoredPosition;
        SizeOffset = rect.SizeOffset;
    }

    internal Canvas? OwnCanvas { get; set; }

    /// <summary>The running component on this object that places its children.</summary>
    internal LayoutGroup? Group { get; set; }

    /// <summary>The running component on this object that fits it to its content.</summary>
    internal SizeFitter? Fitter { get; set; }

    internal bool HasLayout => Group != null || Fitter != null;

    private protected override void Resolve()
    {
        var last = size;
        size = AnchorSpan + SizeOffset;
        if (size != last && HasLayout) LayoutSolver.Mark(this);
    }

    private protected override void OnMoved() => Canvas.MarkStale(this);

    private protected override void OnTreeChanged()
    {
        Canvas.MarkStale(this);
        LayoutSolver.Mark(this);
    }

    private protected override Vector3 ResolveLocalPosition(Vector3 stored) =>
        new(AnchorPoint + AnchoredPosition, stored.Z);

    private protected override Vector3 StoreLocalPosition(Vector3 local)
    {
        AnchoredPosition = new Vector2(local.X, local.Y) - AnchorPoint;
        return local;
    }
}
