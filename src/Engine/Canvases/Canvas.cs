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

    private static readonly DrawList Gathered = new();
    private static readonly FlatPacking Packing = new();

    private readonly DrawList drawn = new();
    private readonly List<Target> targets = [];
    private bool isStale = true;

    /// <summary>A graphic that pointers can hit, and the upright rectangle it is seen in.</summary>
    internal readonly record struct Target(Graphic Graphic, Rect Bounds);

    [Authored] public int SortingOrder { get; set; }

    [Authored] public int SortingLayer { get; set; } = UILayer;

    /// <summary>Takes a canvas inside another out of its place in the tree: it is drawn by its own order.</summary>
    [Authored] public bool OverrideSorting { get; set { field = value; MarkAround(); } }

    /// <summary>Whether pointers see this canvas at all. One that is drawn as a part of another follows that one.</summary>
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
        canvas?.MarkStale();
    }

    /// <summary>Has everything below a place drawn anew, also what lies on canvases of its own.</summary>
    internal static void MarkTreeStale(Transform? place)
    {
        MarkStale(place);
        if (place == null) return;
        var canvases = All<Canvas>.Running;
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].Transform.IsBelow(place))
                canvases[i].MarkStale();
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
        Gathered.Clear();
        targets.Clear();
        Gather(Transform, CanvasLook.Of(Transform.Parent));
        drawn.Clear();
        Packing.Pack(Gathered, drawn);
        // Reading places may have solved layouts, which marked the canvas again: what they gave is drawn.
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

    internal void MarkStale()
    {
        if (isStale) return;
        isStale = true;
        CanvasSystem.MarkStale();
    }

    private void Gather(Transform place, in CanvasLook outer)
    {
        var components = place.SceneObject.Components;
        foreach (var component in components)
            if (component is Canvas other && other != this && (other.OverrideSorting || !other.Enabled))
                return;
        var look = outer.Within(place.SceneObject, out var own);
        foreach (var component in components)
            if (component is Graphic { IsRunning: true } graphic)
                Show(graphic, own);
        foreach (var child in place.Children)
            if (child.SceneObject.IsActiveInTree)
                Gather(child, look);
    }

    private void Show(Graphic graphic, in CanvasLook look)
    {
        var bounds = CanvasSpace.BoundsOf(graphic.Rect);
        if (look.Clip is { } clip)
        {
            if (!IsNear(bounds, clip.Window)) return;
            bounds = bounds.Intersect(clip.Window);
        }
        if (look.Alpha > 0) graphic.Draw(Gathered, look);
        if (graphic.RaycastTarget && look.CanBeHit && bounds.Width > 0 && bounds.Height > 0) targets.Add(new(graphic, bounds));
    }

    // Text may reach a little beyond its rectangle.
    private static bool IsNear(in Rect bounds, in Rect clip)
    {
        const float Margin = 40;
        return bounds.Max.X + Margin > clip.Min.X && bounds.Min.X - Margin < clip.Max.X
            && bounds.Max.Y + Margin > clip.Min.Y && bounds.Min.Y - Margin < clip.Max.Y;
    }
}
