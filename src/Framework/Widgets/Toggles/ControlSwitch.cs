using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>Switches controls together with the look of the pictures on them.</summary>
internal static class ControlSwitch
{
    public static void Set(Selectable[] controls, Image[] images, Material? whenOff, bool isOn)
    {
        foreach (var control in controls)
            control.Interactable = isOn;
        foreach (var image in images)
            image.Material = isOn ? null : whenOff;
    }
}
