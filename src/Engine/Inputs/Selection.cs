using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Inputs;

/// <summary>The one object that gets the keyboard, such as the text field being edited.</summary>
public static class Selection
{
    private static SceneObject? current;

    static Selection() => Statics.Register(typeof(Selection), () => current = null);

    public static SceneObject? Current => current.OrNull();

    public static void Select(SceneObject? next)
    {
        var last = Current;
        if (last == next) return;
        current = next;
        InputEvents.Send<IDeselectHandler, int>(last, 0, static (handler, _) => handler.OnDeselect());
        // A handler may have selected something else meanwhile.
        if (current == next) InputEvents.Send<ISelectHandler, int>(next, 0, static (handler, _) => handler.OnSelect());
    }
}
