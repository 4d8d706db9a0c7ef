/*
 * Turns a press or drag into a share of the bar's width and shows it through the anchors of the
 * fill and handle. Pointer input and code both end in the Value setter, which limits the value,
 * redraws and then tells listeners. Interactable holds back only the pointer.
 */
using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Objects;

namespace Zelk.Controls;

/// <summary>A bar from 0 to 1 that shows a value, and lets the player choose one when it is interactable.</summary>
public sealed class Slider : Component, IPointerDownHandler, IDragHandler, IPotentialDragHandler
{
    [Authored] public bool Interactable { get; set; } = true;

    /// <summary>Stretched from the left up to the value.</summary>
    [Authored] public RectTransform? Fill { get; set { field = value; Show(); } }

    /// <summary>Stands at the value.</summary>
    [Authored] public RectTransform? Handle { get; set { field = value; Show(); } }

    [Authored]
    public float Value
    {
        get;
        set
        {
            // Clamp would let NaN through, and since NaN doesn't even equal itself, the test below
            // would never stop a repeat.
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (field == value) return;
            field = value;
            Show();
            OnValueChanged.Invoke(value);
        }
    }

    public ControlEvent<float> OnValueChanged { get; } = new();

    public void OnPotentialDrag(PointerData pointer) => pointer.UsesDragThreshold = false;

    public void OnPointerDown(PointerData pointer) => Choose(pointer);

    public void OnDrag(PointerData pointer) => Choose(pointer);

    private void Choose(PointerData pointer)
    {
        if (!Interactable || !CanvasGroup.AllowsInput(Transform) || Transform is not RectTransform rect || rect.Width <= 0) return;
        // With a width of 200 and a left edge at -100, a press at 50 gives 150 / 200 = 0.75;
        // beyond the ends the setter clamps.
        Value = (CanvasSpace.ScreenToLocal(rect, pointer.Position).X - rect.Rect.Min.X) / rect.Width;
    }

    private void Show()
    {
        if (Fill is { } fill) fill.AnchorMax = fill.AnchorMax with { X = Value };
        if (Handle is { } handle) (handle.AnchorMin, handle.AnchorMax) = (handle.AnchorMin with { X = Value }, handle.AnchorMax with { X = Value });
    }
}
