/*
 * Compares each pointer report with the state kept for that pointer and sends the differences as
 * enter, exit, press, drag, release, click and scroll events. For each report, position and hit
 * are updated first, since the steps after them read both. Press chooses the objects that the
 * later Drag and Release go by, so those targets hold while the pointer moves over other things.
 * Enter goes to the selected object after the pointers are done, so a press in the same frame can
 * change who gets it.
 */
using System.Numerics;
using Zelk.Frames;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Inputs;

/// <summary>Turns what the window reported of the mouse and fingers into events on objects, once a frame.</summary>
public static class PointerEvents
{
    // Fingers tremble: a drag begins after this many design units.
    private const float DragThreshold = 10;

    /// <summary>
    /// Entries outlast the release, so Find and IsOverUI still answer with the last reported state.
    /// </summary>
    private static readonly Dictionary<int, PointerData> Pointers = [];

    static PointerEvents() => Statics.Register(typeof(PointerEvents), () =>
    {
        Pointers.Clear();
        FindHit = static _ => null;
    });

    /// <summary>Answers the frontmost object under a point in pixels; the canvas puts its own search here.</summary>
    public static Func<Vector2, SceneObject?> FindHit { get; set; } = static _ => null;

    /// <summary>The first pointer that went down in this frame.</summary>
    public static PointerData? PressedThisFrame { get; private set; }

    /// <summary>The pointer of that number, if it was ever seen.</summary>
    public static PointerData? Find(int id) => Pointers.GetValueOrDefault(id);

    public static bool IsOverUI(int id) => Find(id) is { Hit: not null };

    internal static void Process()
    {
        PressedThisFrame = null;
        var reports = InputState.Pointers;
        for (var i = 0; i < reports.Count; i++)
            Process(reports[i]);
        if (InputState.WasPressed(Key.Enter))
            InputEvents.Send<ISubmitHandler, int>(Selection.Current, 0, static (handler, _) => handler.OnSubmit());
    }

    private static void Process(PointerReport report)
    {
        // A new pointer starts at the reported place, so its first Delta is zero rather than the
        // way from the corner.
        if (!Pointers.TryGetValue(report.Id, out var pointer))
            Pointers[report.Id] = pointer = new(report.Id) { Position = report.Position };
        pointer.Delta = report.Position - pointer.Position;
        pointer.Position = report.Position;
        pointer.Scroll = report.Scroll;
        pointer.Hit = FindHit(report.Position);

        // A finger hovers only while down, so lifting it brings the exit; the mouse hovers without
        // a button.
        Hover(pointer, report.IsDown || report.Id == PointerData.Mouse);
        if (report.IsDown && !pointer.IsDown) Press(pointer);
        // The pointer still counts as down here, so a move in the releasing report drags once more
        // before Release.
        if (pointer.IsDown && pointer.Delta != Vector2.Zero) Drag(pointer);
        if (!report.IsDown && pointer.IsDown) Release(pointer);
        if (report.Scroll != Vector2.Zero)
            InputEvents.SendUp<IScrollHandler, PointerData>(pointer.Hit, pointer, static (handler, data) => handler.OnScroll(data));
    }

    private static void Hover(PointerData pointer, bool isPresent)
    {
        var over = isPresent ? InputEvents.FindHandler<IPointerEnterHandler>(pointer.Hit) : null;
        var last = pointer.Hovered.OrNull();
        // Moving between children of one handler finds the same object and tells nobody.
        if (over == last) return;
        pointer.Hovered = over;
        InputEvents.Send<IPointerExitHandler, PointerData>(last, pointer, static (handler, data) => handler.OnPointerExit(data));
        InputEvents.Send<IPointerEnterHandler, PointerData>(over, pointer, static (handler, data) => handler.OnPointerEnter(data));
    }

    // The press comes first, then the end of text editing elsewhere, and the click only with the release.
    private static void Press(PointerData pointer)
    {
        pointer.IsDown = true;
        PressedThisFrame ??= pointer;
        pointer.PressPosition = pointer.Position;
        pointer.Delta = Vector2.Zero;
        pointer.CanClick = true;
        pointer.IsDragging = false;
        pointer.UsesDragThreshold = true;
        var hit = pointer.Hit;
        pointer.ClickTarget = InputEvents.FindHandler<IPointerClickHandler>(hit);
        // With nobody to take the press, the click target counts as pressed and is the one told of
        // the release.
        pointer.Pressed = InputEvents.SendUp<IPointerDownHandler, PointerData>(hit, pointer, static (handler, data) => handler.OnPointerDown(data))
            ?? pointer.ClickTarget;
        // Finding none selects null, so a press elsewhere ends the selection.
        Selection.Select(InputEvents.FindHandler<ISelectHandler>(hit));
        pointer.Dragged = InputEvents.FindHandler<IDragHandler>(hit);
        // Comes after the threshold was reset above, so a handler's false holds for this press.
        InputEvents.Send<IPotentialDragHandler, PointerData>(pointer.Dragged, pointer, static (handler, data) => handler.OnPotentialDrag(data));
    }

    private static void Drag(PointerData pointer)
    {
        if (!pointer.Dragged.IsAlive()) return;
        if (!pointer.IsDragging)
        {
            var way = Vector2.Distance(pointer.Position, pointer.PressPosition);
            // Measured from the press, not the last report: at scale 2 the way must reach 20
            // pixels, however slowly.
            if (pointer.UsesDragThreshold && way < DragThreshold * Display.Scale) return;
            pointer.IsDragging = true;
            InputEvents.Send<IBeginDragHandler, PointerData>(pointer.Dragged, pointer, static (handler, data) => handler.OnBeginDrag(data));
            pointer.CanClick = false;
            // What lies inside a dragged list is let go; what is dragged itself keeps the press.
            if (pointer.Pressed != pointer.Dragged) LetGo(pointer);
        }
        // The move that begins the drag is also its first drag event.
        InputEvents.Send<IDragHandler, PointerData>(pointer.Dragged, pointer, static (handler, data) => handler.OnDrag(data));
    }

    private static void Release(PointerData pointer)
    {
        pointer.IsDown = false;
        LetGo(pointer);
        // The nearest click handler under the release must be the one found at the press, so
        // sliding off it cancels the click.
        if (pointer.CanClick && pointer.ClickTarget.IsAlive() && InputEvents.FindHandler<IPointerClickHandler>(pointer.Hit) == pointer.ClickTarget)
            InputEvents.Send<IPointerClickHandler, PointerData>(pointer.ClickTarget, pointer, static (handler, data) => handler.OnPointerClick(data));
        if (pointer.IsDragging)
            InputEvents.Send<IEndDragHandler, PointerData>(pointer.Dragged, pointer, static (handler, data) => handler.OnEndDrag(data));
        pointer.ClickTarget = null;
        pointer.Dragged = null;
        pointer.IsDragging = false;
    }

    private static void LetGo(PointerData pointer)
    {
        var pressed = pointer.Pressed;
        // Cleared before the call, so after a drag has let go, Release tells nobody a second time.
        pointer.Pressed = null;
        InputEvents.Send<IPointerUpHandler, PointerData>(pressed, pointer, static (handler, data) => handler.OnPointerUp(data));
    }
}
