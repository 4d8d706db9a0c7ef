using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>Tells a layout how large its object should be, or to leave it alone. Values below 0 say nothing.</summary>
public sealed class LayoutElement : Component, ILayoutSized
{
    [Authored] public bool Ignore { get; set { field = value; Mark(); } }

    [Authored] public float MinWidth { get; set { field = value; Mark(); } } = -1;

    [Authored] public float MinHeight { get; set { field = value; Mark(); } } = -1;

    [Authored] public float PreferredWidth { get; set { field = value; Mark(); } } = -1;

    [Authored] public float PreferredHeight { get; set { field = value; Mark(); } } = -1;

    [Authored] public float FlexibleWidth { get; set { field = value; Mark(); } } = -1;

    [Authored] public float FlexibleHeight { get; set { field = value; Mark(); } } = -1;

    [Authored] public int Priority { get; set { field = value; Mark(); } } = 1;

    public int LayoutPriority => Priority;

    public LayoutSize GetLayoutSize(bool isVertical) =>
        isVertical ? new(MinHeight, PreferredHeight, FlexibleHeight) : new(MinWidth, PreferredWidth, FlexibleWidth);

    protected override void OnEnabled() => Mark();

    protected override void OnDisabled() => Mark();

    private void Mark() => LayoutSolver.Mark(SceneObject?.Transform as RectTransform);
}
