using System.Numerics;
using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>Room kept free at the edges.</summary>
public record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public readonly float Of(bool isVertical) => isVertical ? Top + Bottom : Left + Right;
}

/// <summary>Places the active children of its object, in their order, and knows how much room they want.</summary>
public abstract class LayoutGroup : Component, ILayoutSized
{
    private readonly List<RectTransform> children = [];

    /// <summary>Left, top, right, bottom.</summary>
    [Authored] public Vector4 Margins { get => new(Padding.Left, Padding.Top, Padding.Right, Padding.Bottom); set => Padding = new(value.X, value.Y, value.Z, value.W); }

    public Padding Padding { get; set { if (field == value) return; field = value; Mark(); } }

    /// <summary>Where the children go when there is more room than they take: 0, 0 is the upper left, 1, 1 the lower right.</summary>
    [Authored] public Vector2 Align { get; set { field = value; Mark(); } }

    public abstract LayoutSize GetLayoutSize(bool isVertical);

    /// <summary>Sizes and places the children along one axis.</summary>
    internal abstract void Arrange(bool isVertical);

    protected override void OnEnabled()
    {
        if (Transform is RectTransform rect) rect.Group = this;
        Mark();
    }

    protected override void OnDisabled()
    {
        if (Transform is RectTransform rect && rect.Group == this) rect.Group = null;
    }

    protected void Mark() => LayoutSolver.Mark(SceneObject?.Transform as RectTransform);

    /// <summary>The children that take part, valid until the next call.</summary>
    private protected List<RectTransform> TakeChildren()
    {
        children.Clear();
        foreach (var child in Transform.Children)
            if (child is RectTransform rect && child.SceneObject.IsActive && child.SceneObject.GetComponent<LayoutElement>() is not { Ignore: true, Enabled: true })
                children.Add(rect);
        return children;
    }

    /// <summary>Puts a child at an offset from the group's left or upper edge.</summary>
    private protected static void Place(RectTransform child, bool isVertical, float offset, float size)
    {
        var corner = new Vector2(0, 1);
        if (child.AnchorMin != corner || child.AnchorMax != corner)
        {
            var kept = child.Size;
            child.AnchorMin = child.AnchorMax = corner;
            child.SizeOffset = kept;
        }
        var pivot = child.Pivot;
        if (isVertical)
        {
            child.SizeOffset = child.SizeOffset with { Y = size };
            child.AnchoredPosition = child.AnchoredPosition with { Y = -offset - size * (1 - pivot.Y) };
        }
        else
        {
            child.SizeOffset = child.SizeOffset with { X = size };
            child.AnchoredPosition = child.AnchoredPosition with { X = offset + size * pivot.X };
        }
    }
}
