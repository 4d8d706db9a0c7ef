using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Objects;

namespace Zelk.Controls;

/// <summary>Shows how much of a scroll area's content is seen, and where. Dragging it moves the content.</summary>
public sealed class Scrollbar : Component, IPotentialDragHandler, IPointerDownHandler, IDragHandler
{
    private const float SmallestHandle = 0.08f;

    [Authored] public RectTransform? Handle { get; set; }

    /// <summary>0 at the bottom, 1 at the top.</summary>
    public float Value { get; private set; }

    /// <summary>The share of the content that is seen.</summary>
    public float Size { get; private set; } = 1;

    /// <summary>The value that the player asks for.</summary>
    public ControlEvent<float> OnDragged { get; } = new();

    public void Show(float value, float size)
    {
        (Value, Size) = (value, size);
        if (Handle is not { } handle) return;
        handle.SceneObject.SetActive(size < 1);
        size = Math.Max(SmallestHandle, size);
        var bottom = value * (1 - size);
        (handle.AnchorMin, handle.AnchorMax) = (handle.AnchorMin with { Y = bottom }, handle.AnchorMax with { Y = bottom + size });
    }

    public void OnPotentialDrag(PointerData pointer) => pointer.UsesDragThreshold = false;

    public void OnPointerDown(PointerData pointer) => Choose(pointer);

    public void OnDrag(PointerData pointer) => Choose(pointer);

    // The handle's middle comes under the finger.
    private void Choose(PointerData pointer)
    {
        if (Size >= 1 || !CanvasGroup.AllowsInput(Transform) || Transform is not RectTransform { Height: > 0 } rect) return;
        var size = Math.Max(SmallestHandle, Size);
        var at = (CanvasSpace.ScreenToLocal(rect, pointer.Position).Y - rect.Rect.Min.Y) / rect.Height;
        OnDragged.Invoke(Math.Clamp((at - size / 2) / (1 - size), 0, 1));
    }
}
