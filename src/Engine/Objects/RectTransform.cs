using System.Numerics;
using Zelk.Canvases;
using Zelk.Layouts;
using Zelk.Maths;

namespace Zelk.Objects;

/// <summary>
/// A rectangle on a canvas, in design units with y up. Its corners hang on two anchors, fractions of the parent's rectangle:
/// where the anchors meet, the size is fixed; where they part, it stretches with the parent. What it answers is always laid out.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 anchorMin = new(0.5f);
    private Vector2 anchorMax = new(0.5f);
    private Vector2 pivot = new(0.5f);
    private Vector2 anchoredPosition;
    private Vector2 sizeOffset = new(100);
    private Vector2 givenSize = new(100);
    private Vector2 size;

    public Vector2 AnchorMin { get => Settled.anchorMin; set => Set(ref anchorMin, value); }

    public Vector2 AnchorMax { get => Settled.anchorMax; set => Set(ref anchorMax, value); }

    /// <summary>The point, as a fraction of the own size, that position, turn and scale refer to.</summary>
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>The pivot's offset from its place between the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => Settled.anchoredPosition;
        set
        {
            if (anchoredPosition == value) return;
            anchoredPosition = value;
            MarkStale();
        }
    }

    /// <summary>What the size adds to the distance between the anchors.</summary>
    public Vector2 SizeOffset
    {
        get => Settled.sizeOffset;
        set
        {
            givenSize = value;
            Set(ref sizeOffset, value);
        }
    }

    /// <summary>Setting it keeps the anchors.</summary>
    public Vector2 Size
    {
        get => Settled.size;
        set
        {
            givenSize = value;
            Set(ref sizeOffset, value - AnchorSpan);
        }
    }

    public float Width
    {
        get => Size.X;
        set
        {
            givenSize.X = value;
            Set(ref sizeOffset, sizeOffset with { X = value - AnchorSpan.X });
        }
    }

    public float Height
    {
        get => Size.Y;
        set
        {
            givenSize.Y = value;
            Set(ref sizeOffset, sizeOffset with { Y = value - AnchorSpan.Y });
        }
    }

    /// <summary>The rectangle in the own space, where the pivot is the origin.</summary>
    public Rect Rect => new(-pivot * Size, size);

    /// <summary>The lower left corner's offset from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - sizeOffset * pivot;
        set
        {
            var grown = value - OffsetMin;
            SizeOffset -= grown;
            AnchoredPosition += grown * (Vector2.One - pivot);
        }
    }

    /// <summary>The upper right corner's offset from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + sizeOffset * (Vector2.One - pivot);
        set
        {
            var grown = value - OffsetMax;
            SizeOffset += grown;
            AnchoredPosition += grown * pivot;
        }
    }

    internal Canvas? OwnCanvas { get; set; }

    internal LayoutMemory Layout;

    internal bool AwaitsLayout { get; set; }

    /// <summary>The size that a template or code gave it, whatever layouts made of it since.</summary>
    internal Vector2 GivenSize => givenSize;

    private RectTransform Settled
    {
        get
        {
            Settle();
            return this;
        }
    }

    private Vector2 AnchorSpan => anchorMin != anchorMax && Parent is RectTransform parent ? parent.Size * (anchorMax - anchorMin) : default;

    /// <summary>Hangs it on other anchors without moving or resizing it.</summary>
    public void MoveAnchors(Vector2 min, Vector2 max)
    {
        var kept = LocalPosition;
        Hang(min, max);
        LocalPosition = kept;
    }

    /// <summary>Hangs it on other anchors without resizing it.</summary>
    internal void Hang(Vector2 min, Vector2 max)
    {
        if (anchorMin == min && anchorMax == max) return;
        var kept = Size;
        if (anchorMin != anchorMax) givenSize = kept;
        (anchorMin, anchorMax) = (min, max);
        sizeOffset = kept - AnchorSpan;
        MarkStale();
    }

    /// <summary>Places it along one axis, at an offset from the upper left corner, where it hangs. For layouts only: it counts as no change of its own.</summary>
    internal void Place(bool isVertical, float offset, float length)
    {
        var (place, extent) = isVertical
            ? (anchoredPosition with { Y = -offset - length * (1 - pivot.Y) }, sizeOffset with { Y = length })
            : (anchoredPosition with { X = offset + length * pivot.X }, sizeOffset with { X = length });
        if (place == anchoredPosition && extent == sizeOffset) return;
        (anchoredPosition, sizeOffset) = (place, extent);
        MarkStale();
    }

    /// <summary>Gives it a length and keeps its anchors. For layouts only.</summary>
    internal void Fit(bool isVertical, float length)
    {
        var span = AnchorSpan;
        var extent = isVertical ? sizeOffset with { Y = length - span.Y } : sizeOffset with { X = length - span.X };
        if (extent == sizeOffset) return;
        sizeOffset = extent;
        MarkStale();
    }

    internal override void CopyPlace(Transform from)
    {
        base.CopyPlace(from);
        if (from is not RectTransform rect) return;
        (anchorMin, anchorMax, pivot) = (rect.AnchorMin, rect.anchorMax, rect.pivot);
        (anchoredPosition, sizeOffset, givenSize) = (rect.anchoredPosition, rect.sizeOffset, rect.givenSize);
    }

    private protected override void Resolve(ref Vector3 local)
    {
        var last = size;
        var origin = anchoredPosition;
        size = sizeOffset;
        if (Parent is RectTransform parent)
        {
            size += parent.size * (anchorMax - anchorMin);
            origin += parent.size * (anchorMin + (anchorMax - anchorMin) * pivot - parent.pivot);
        }
        local = new(origin, local.Z);
        if (size != last) LayoutSolver.Await(this);
    }

    private protected override void OnMoved() => Canvas.MarkStale(this);

    private protected override void OnTreeChanged()
    {
        base.OnTreeChanged();
        LayoutSolver.Mark(this);
    }

    private protected override Vector3 ReadLocalPosition()
    {
        Settle();
        return base.ReadLocalPosition();
    }

    private protected override void WriteLocalPosition(Vector3 value)
    {
        var now = ReadLocalPosition();
        if (now == value) return;
        var anchor = new Vector2(now.X, now.Y) - anchoredPosition;
        AnchoredPosition = new Vector2(value.X, value.Y) - anchor;
        base.WriteLocalPosition(value);
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        MarkStale();
        LayoutSolver.Mark(this);
    }
}
