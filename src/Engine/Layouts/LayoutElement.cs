/*
 * Answers LayoutSolver with authored size wishes, one set per axis; its setters go through Set, so
 * a changed value marks the layouts around for solving.
 */
using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>Tells a layout how large its object should be, or to leave it alone. Values below 0 say nothing.</summary>
public sealed class LayoutElement : LayoutComponent, ILayoutSized
{
    [Authored] public bool Ignore { get; set => Set(ref field, value); }

    [Authored] public float MinWidth { get; set => Set(ref field, value); } = -1;

    [Authored] public float MinHeight { get; set => Set(ref field, value); } = -1;

    [Authored] public float PreferredWidth { get; set => Set(ref field, value); } = -1;

    [Authored] public float PreferredHeight { get; set => Set(ref field, value); } = -1;

    [Authored] public float FlexibleWidth { get; set => Set(ref field, value); } = -1;

    [Authored] public float FlexibleHeight { get; set => Set(ref field, value); } = -1;

    /// <summary>
    /// Starts above the 0 of ILayoutSized, so a MinWidth of 50 here beats a group's minimum of 80
    /// on the same object; a part left at -1 is passed over and the group's answer stands.
    /// </summary>
    [Authored] public int Priority { get; set => Set(ref field, value); } = 1;

    public int LayoutPriority => Priority;

    public LayoutSize GetLayoutSize(bool isVertical) =>
        isVertical ? new(MinHeight, PreferredHeight, FlexibleHeight) : new(MinWidth, PreferredWidth, FlexibleWidth);
}
