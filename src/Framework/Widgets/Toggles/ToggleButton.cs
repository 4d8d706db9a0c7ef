using Zelk.Controls;
using Zelk.Inputs;

namespace GameFramework;

/// <summary>A tab, filter or option that is on or off. Its look is two objects below it: "ActiveItem" shows while it is on, "InactiveItem" while it is off.</summary>
public sealed class ToggleButton : Selectable
{
    [Authored] private bool isOn;
    private SceneObject? activeItem;
    private SceneObject? inactiveItem;

    /// <summary>Without one said, that of the object it stands in.</summary>
    [Authored] private ToggleButtonGroup? group;

    /// <summary>Told the new state after each change, and when a group refuses to have the last one switched off.</summary>
    public ControlEvent<bool> onValueChanged { get; } = new();

    public bool IsOn { get => isOn; set => Set(value, true); }

    public ToggleButtonGroup? Group
    {
        get => group;
        set
        {
            SetToggleGroup(value, true);
            PlayEffect();
        }
    }

    public void SetIsOnWithoutNotify(bool value) => Set(value, false);

    public void Set(bool value, bool sendCallback)
    {
        if (value == isOn) return;
        isOn = value;
        if (group is { IsRunning: true } && IsRunning && (isOn || (!group.AnyTogglesOn() && !group.AllowSwitchOff)))
        {
            isOn = true;
            group.NotifyToggleOn(this, sendCallback);
        }
        PlayEffect();
        if (sendCallback) onValueChanged.Invoke(isOn);
    }

    /// <param name="newGroup">The group that counts it from now on.</param>
    /// <param name="setMemberValue">Whether it still belongs there after it was switched off and on again.</param>
    public void SetToggleGroup(ToggleButtonGroup? newGroup, bool setMemberValue)
    {
        group?.UnregisterToggle(this);
        if (setMemberValue) group = newGroup;
        if (newGroup == null || !IsRunning) return;
        newGroup.RegisterToggle(this);
        if (isOn) newGroup.NotifyToggleOn(this, true);
    }

    public void PlayEffect()
    {
        activeItem?.SetActive(isOn);
        inactiveItem?.SetActive(!isOn);
    }

    public void InternalToggle()
    {
        if (IsRunning) Set(!isOn, true);
    }

    // It turns when it is let go, wherever the finger went meanwhile.
    public override void OnPointerUp(PointerData pointer)
    {
        base.OnPointerUp(pointer);
        // A list that is dragged takes the finger away without a choice.
        if (IsInteractable && pointer.CanClick) InternalToggle();
    }

    protected override void OnCreated() => group ??= SceneObject.Parent?.GetComponent<ToggleButtonGroup>();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SetToggleGroup(group, false);
        PlayEffect();
    }

    protected override void OnDisabled()
    {
        SetToggleGroup(null, false);
        base.OnDisabled();
    }

    protected override void OnDestroyed()
    {
        if (group.IsAlive()) group.EnsureValidState();
    }
}
