/*
 * Finds the object under a covering element and repeats the pointer event there. Clicks, presses,
 * enters and scrolls look for their target anew through PassEvent, whereas up, exit and the later
 * drag events go to the object remembered when that press, hover or drag started. The three
 * memories are separate, and each is emptied by the event that ends it. A drag can end the press
 * early, so both OnBeginDrag and OnPointerUp go through LetGo.
 */
using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Platform;

namespace GameFramework;

/// <summary>Lets a see-through element hand pointer events on to whatever lies under it. What took a press or a drag also gets its end.</summary>
public sealed class UITouchPass : Component, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler,
    IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    /// <summary>
    /// Shared by all searches. FindBelow has finished with it before the event is sent, so a
    /// handler that sets off another search can't disturb the loop.
    /// </summary>
    private readonly List<SceneObject> result = [];
    private SceneObject? pressed;
    private SceneObject? entered;

    /// <summary>What takes the present drag.</summary>
    public SceneObject? CacheSceneObject { get; private set; }

    public void OnPointerClick(PointerData pointer) => PassEvent<IPointerClickHandler>(pointer, static (handler, data) => handler.OnPointerClick(data));

    public void OnPointerDown(PointerData pointer)
    {
        // Becomes null when nothing below takes the press, so the object of an earlier press is
        // not released in its place.
        pressed = PassEvent<IPointerDownHandler>(pointer, static (handler, data) => handler.OnPointerDown(data));
        if (InputState.WasPressed(Key.Enter)) InputEvents.Send<ISubmitHandler, int>(pointer.Hit, 0, static (handler, _) => handler.OnSubmit());
    }

    public void OnPointerUp(PointerData pointer) => LetGo(pointer);

    public void OnPointerEnter(PointerData pointer) =>
        entered = PassEvent<IPointerEnterHandler>(pointer, static (handler, data) => handler.OnPointerEnter(data));

    public void OnPointerExit(PointerData pointer)
    {
        InputEvents.Send<IPointerExitHandler, PointerData>(entered, pointer, static (handler, data) => handler.OnPointerExit(data));
        entered = null;
    }

    public void OnPotentialDrag(PointerData pointer)
    {
        // Searched by IDragHandler, not by the potential-drag interface, since this one object
        // gets the whole drag, even after the pointer has left it.
        CacheSceneObject = FindBelow<IDragHandler>(pointer);
        InputEvents.Send<IPotentialDragHandler, PointerData>(CacheSceneObject, pointer, static (handler, data) => handler.OnPotentialDrag(data));
    }

    /// <summary>
    /// With a button inside a list, pressed is the button and CacheSceneObject the list: the button
    /// gets its up before the list starts to drag, and the real pointer up no longer reaches it. An
    /// object that takes both stays pressed until that pointer up.
    /// </summary>
    public void OnBeginDrag(PointerData pointer)
    {
        // What lies inside a dragged list is let go.
        if (CacheSceneObject != null && CacheSceneObject != pressed) LetGo(pointer);
        InputEvents.Send<IBeginDragHandler, PointerData>(CacheSceneObject, pointer, static (handler, data) => handler.OnBeginDrag(data));
    }

    public void OnDrag(PointerData pointer) =>
        InputEvents.Send<IDragHandler, PointerData>(CacheSceneObject, pointer, static (handler, data) => handler.OnDrag(data));

    public void OnEndDrag(PointerData pointer)
    {
        InputEvents.Send<IEndDragHandler, PointerData>(CacheSceneObject, pointer, static (handler, data) => handler.OnEndDrag(data));
        CacheSceneObject = null;
    }

    public void OnScroll(PointerData pointer) => PassEvent<IScrollHandler>(pointer, static (handler, data) => handler.OnScroll(data));

    /// <returns>The object that handled the event; none when something solid lies in between.</returns>
    public SceneObject? PassEvent<T>(PointerData data, Action<T, PointerData> function) where T : class, IInputHandler
    {
        var handler = FindBelow<T>(data);
        InputEvents.Send(handler, data, function);
        return handler;
    }

    private SceneObject? FindBelow<T>(PointerData data) where T : class, IInputHandler
    {
        var passing = data.Hit ?? data.Dragged;
        CanvasSystem.FindHits(data.Position, result);
        foreach (var hit in result)
        {
            if (hit == passing || hit == SceneObject) continue;
            // The next hit either handles the event or blocks it: all that can be hit is solid.
            var handler = InputEvents.FindHandler<T>(hit);
            // A handler with a UITouchPass of its own is refused, or two overlapping ones could
            // hand the event back and forth without end.
            return handler?.GetComponent<UITouchPass>() == null ? handler : null;
        }
        return null;
    }

    private void LetGo(PointerData pointer)
    {
        InputEvents.Send<IPointerUpHandler, PointerData>(pressed, pointer, static (handler, data) => handler.OnPointerUp(data));
        pressed = null;
    }
}
