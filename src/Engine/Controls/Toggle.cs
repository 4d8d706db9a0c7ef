using Zelk.Inputs;
using Zelk.Objects;

namespace Zelk.Controls;

/// <summary>A plain switch with a mark that shows while it is on. Toggles of one group switch each other off.</summary>
public sealed class Toggle : Selectable, IPointerClickHandler
{
    [Authored] public SceneObject? Mark { get; set; }

    [Authored] public ToggleSet? Group { get; set; }

    [Authored]
    public bool IsOn
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Mark?.SetActive(value);
            if (value) Group?.SwitchOthersOff(this);
            OnValueChanged.Invoke(value);
        }
    }

    public ControlEvent<bool> OnValueChanged { get; } = new();

    public void OnPointerClick(PointerData pointer)
    {
        if (!IsInteractable || IsOn && Group is { AllowSwitchOff: false }) return;
        IsOn = !IsOn;
    }

    protected override void OnEnabled()
    {
        Mark?.SetActive(IsOn);
        Group?.Toggles.Add(this);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Group?.Toggles.Remove(this);
    }
}

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleSet : Component
{
    [Authored] public bool AllowSwitchOff { get; set; }

    internal List<Toggle> Toggles { get; } = [];

    internal void SwitchOthersOff(Toggle chosen)
    {
        foreach (var toggle in Toggles.ToArray())
            if (toggle != chosen)
                toggle.IsOn = false;
    }
}
