using Zelk.Inputs;

namespace Zelk.Controls;

/// <summary>Does something when it is pressed and let go.</summary>
public sealed class Button : Selectable, IPointerClickHandler, ISubmitHandler
{
    /// <summary>May be shared with another button, which then does the same.</summary>
    public ControlEvent OnClick { get; set; } = new();

    public void OnPointerClick(PointerData pointer) => Click();

    public void OnSubmit() => Click();

    /// <summary>Acts as if the player had pressed it, unless it is off.</summary>
    public void Click()
    {
        if (IsInteractable) OnClick.Invoke();
    }
}
