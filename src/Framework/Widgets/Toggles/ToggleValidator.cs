using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>Lets the player use some controls only while the plain toggle beside it is on, as with terms that must be agreed to.</summary>
public sealed class ToggleValidator : Component
{
    [Authored] private Selectable[] selectableControls = [];
    [Authored] private Material? interactableDisabledMaterial;
    [Authored] private Image[] interactableReplaceMaterialImages = [];
    private Toggle? toggle;

    public void OnValueChanged(bool isOn) => ControlSwitch.Set(selectableControls, interactableReplaceMaterialImages, interactableDisabledMaterial, isOn);

    protected override void OnStarted()
    {
        toggle = GetComponent<Toggle>();
        toggle?.OnValueChanged.AddListener(OnValueChanged);
    }
}
