using System.Numerics;
using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>Room kept free at the edges.</summary>
public record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public readonly float Of(bool isVertical) => isVertical ? Top + Bottom : Left + Right;
}

/// <summary>Places the active children of its object, in their order, and knows how much room they want.</summary>
public abstract class LayoutGroup : LayoutComponent, ILayoutSized
{
    private static readonly Vector2 UpperLeft = new(0, 1);

    private readonly List<RectTransform> children = [];

    /// <summary>Left, top, right, bottom.</summary>
    [Authored]
    public Vector4 Margins
    {
        get => new(Padding.Left, Padding.Top, Padding.Right, Padding.Bottom);
        set => Padding = new(value.X, value.Y, value.Z, value.W);
    }

    public Padding Padding { get; set => Set(ref field, value); }

    /// <summary>Where the children go when there is more room than they take: 0, 0 is the upper left, 1, 1 the lower right.</summary>
    [Authored] public Vector2 Align { get; set => Set(ref field, value); }

    public abstract LayoutSize GetLayoutSize(bool isVertical);

    /// <summary>The group at work on an object.</summary>
    internal static LayoutGroup? Of(RectTransform rect)
    {
        foreach (var component in rect.SceneObject.Components)
            if (component is LayoutGroup { Enabled: true } group)
                return group;
        return null;
    }

    /// <summary>The group that places an object.</summary>
    internal static LayoutGroup? Around(RectTransform rect) => rect.Parent is RectTransform outer && !IsIgnored(rect) ? Of(outer) : null;

    /// <summary>Places the children along one axis, and sizes them if it does so.</summary>
    internal abstract void Arrange(bool isVertical);

    // Children that size themselves may do so once the group is off.
    protected override void OnAuthoredChange()
    {
        base.OnAuthoredChange();
        foreach (var child in Transform.Children)
            if (child is RectTransform rect)
                LayoutSolver.Await(rect);
    }

    /// <summary>Whether it chooses its children's length along an axis, instead of leaving it to them.</summary>
    internal abstract bool Sizes(bool isVertical);

    /// <summary>The children that take part, valid until the next call.</summary>
    private protected List<RectTransform> TakeChildren()
    {
        children.Clear();
        foreach (var child in Transform.Children)
        {
            if (child is not RectTransform rect || !child.SceneObject.IsActive || IsIgnored(rect)) continue;
            rect.Hang(UpperLeft, UpperLeft);
            children.Add(rect);
        }
        return children;
    }

    private static bool IsIgnored(RectTransform rect) => rect.SceneObject.GetComponent<LayoutElement>() is { Ignore: true, Enabled: true };
}
