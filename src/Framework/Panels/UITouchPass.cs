using Zelk.Canvases;
using Zelk.Inputs;

namespace GameFramework;

/// <summary>Lets a see-through element hand pointer events on to whatever lies under it.</summary>
public sealed class UITouchPass : Component, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler
{
    private readonly List<SceneObject> result = [];

    public void OnPointerClick(PointerData pointer) => PassEvent<IPointerClickHandler>(pointer, static (handler, data) => handler.OnPointerClick(data));

    public void OnPointerDown(PointerData pointer) => PassEvent<IPointerDownHandler>(pointer, static (handler, data) => handler.OnPointerDown(data));

    public void OnPointerUp(PointerData pointer) => PassEvent<IPointerUpHandler>(pointer, static (handler, data) => handler.OnPointerUp(data));

    /// <returns>The object that handled the event; none when something solid lies in between.</returns>
    public SceneObject? PassEvent<T>(PointerData data, Action<T, PointerData> function) where T : class, IInputHandler
    {
        var passing = data.Hit ?? data.Dragged;
        CanvasSystem.FindHits(data.Position, result);
        foreach (var hit in result)
        {
            if (hit == passing) continue;
            // The next hit either handles the event or blocks it: all that can be hit is solid.
            var handler = InputEvents.FindHandler<T>(hit);
            if (handler == null || handler.GetComponent<UITouchPass>() != null) return null;
            InputEvents.Send(handler, data, function);
            return handler;
        }
        return null;
    }
}
