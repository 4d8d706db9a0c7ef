using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Canvases;

/// <summary>
/// Draws the graphics below it as one layer. A canvas at the root fills the screen; one inside another is drawn in its place in the
/// tree, unless it sorts itself. A canvas keeps what it drew until something on it changes.
/// </summary>
public sealed class Canvas : Component, IFlat
{
    private static readonly int UILayer = SortingLayers.Index("UI");

    private readonly DrawList drawn = new();
    private readonly List<Target> targets = [];
    private bool isStale = true;

    /// <summary>A graphic that pointers can hit, with the window it is seen through.</summary>
    internal readonly record struct Target(Graphic Graphic, Rect? Clip);

    [Authored] public int SortingOrder { get; set { field = value; CanvasSystem.MarkStale(); } }

    [Authored] public int SortingLayer { get; set { field = value; CanvasSystem.MarkStale(); } } = UILayer;

    /// <summary>Takes a canvas inside another out of its place in the tree: it is drawn by its own order.</summary>
    [Authored] public bool OverrideSorting { get; set { field = value; MarkAround(); } }

    /// <summary>Whether pointers see this canvas at all.</summary>
    [Authored] public bool TakesInput { get; set; } = true;

    /// <summary>The canvas this one lies in, if any.</summary>
    public Canvas? Outer => Transform.Parent is { } parent ? Of(parent) : null;

    /// <summary>Whether it has a place of its own in the order.</summary>
    internal bool IsSorted => OverrideSorting || Outer == null;

    internal IReadOnlyList<Target> Targets => targets;

    /// <summary>The nearest canvas from a place upwards.</summary>
    public static Canvas? Of(Transform? place)
    {
        for (var at = place; at != null; at = at.Parent)
            if (at is RectTransform { OwnCanvas: { } canvas })
                return canvas;
        return null;
    }

    /// <summary>Has the canvas around a place drawn anew.</summary>
    internal static void MarkStale(Transform? place)
    {
        var canvas = Of(place);
        while (canvas is { IsSorted: false }) canvas = canvas.Outer;
        if (canvas == null || canvas.isStale) return;
        canvas.isStale = true;
        CanvasSystem.MarkStale();
    }

    public void Draw(DrawList list, Camera? camera)
    {
        Refresh();
        list.Append(drawn);
    }

    /// <summary>Brings what is drawn and what can be hit up to date.</summary>
    internal void Refresh()
    {
        if (!isStale) return;
        drawn.Clear();
        targets.Clear();
        // Reading places below may solve layouts, which marks the canvas again: that is what is drawn here.
        Gather(Transform, new(1, null, true));
        isStale = false;
    }

    internal void FillScreen()
    {
        if (Outer != null || Transform is not RectTransform rect) return;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0.5f);
        rect.AnchoredPosition = default;
        rect.SizeOffset = Display.CanvasSize;
    }

    protected override void OnCreated() => FillScreen();

    protected override void OnEnabled()
    {
        ((RectTransform)Transform).OwnCanvas = this;
        FillScreen();
        isStale = false;
        MarkAround();
    }

    protected override void OnDisabled()
    {
        ((RectTransform)Transform).OwnCanvas = null;
        MarkAround();
    }

    // What lies around shows the canvas's content when it does not sort itself.
    private void MarkAround()
    {
        MarkStale(SceneObject?.Transform);
        MarkStale(SceneObject?.Transform.Parent);
        CanvasSystem.MarkStale();
    }

    private void Gather(Transform place, Look look)
    {
        // What fades and clips an object counts for its own graphic too, whatever their order.
        foreach (var component in place.SceneObject.Components)
        {
            if (!component.IsRunning) continue;
            switch (component)
            {
                case Canvas { IsSorted: true } other when other != this:
                    return;
                case CanvasGroup group:
                    look = group.IgnoreParentGroups
                        ? look with { Alpha = group.Alpha, CanBeHit = group.BlocksRaycasts }
                        : look with { Alpha = look.Alpha * group.Alpha, CanBeHit = look.CanBeHit && group.BlocksRaycasts };
                    break;
                case ClipArea area:
                    look = look with { Clip = look.Clip is { } outer ? outer.Intersect(area.Window) : area.Window };
                    break;
            }
        }
        foreach (var component in place.SceneObject.Components)
            if (component is Graphic { IsRunning: true } graphic)
                Show(graphic, look);
        foreach (var child in place.Children)
            if (child.SceneObject.IsActiveInTree)
                Gather(child, look);
    }

    private void Show(Graphic graphic, Look look)
    {
        if (look.Clip is { } clip && !IsSeen(graphic.Rect, clip)) return;
        if (look.Alpha > 0) graphic.Draw(drawn, look.Alpha, look.Clip);
        if (graphic.RaycastTarget && look.CanBeHit) targets.Add(new(graphic, look.Clip));
    }

    // Text may reach a little beyond its rectangle.
    private static bool IsSeen(RectTransform rect, Rect clip)
    {
        const float Margin = 40;
        var bounds = CanvasSpace.BoundsOf(rect);
        return bounds.Max.X + Margin > clip.Min.X && bounds.Min.X - Margin < clip.Max.X
            && bounds.Max.Y + Margin > clip.Min.Y && bounds.Min.Y - Margin < clip.Max.Y;
    }

    private readonly record struct Look(float Alpha, Rect? Clip, bool CanBeHit);
}
