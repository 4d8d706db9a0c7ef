using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Tweens;

namespace Zelk.Controls;

/// <summary>The base of controls: knows whether it reacts, and gives way a little under the finger.</summary>
public abstract class Selectable : Component, IPointerDownHandler, IPointerUpHandler
{
    private Tween? give;
    private float restScale = 1;

    /// <summary>A control that is off stays as it is and takes no part.</summary>
    [Authored] public bool Interactable { get; set; } = true;

    /// <summary>Its size while pressed, as a share of its own.</summary>
    [Authored] public float PressedScale { get; set; } = 0.94f;

    public bool IsPressed { get; private set; }

    /// <summary>Whether the player can use it now: groups above may switch it off too.</summary>
    public bool IsInteractable => IsRunning && Interactable && CanvasGroup.AllowsInput(Transform);

    public virtual void OnPointerDown(PointerData pointer)
    {
        if (!IsInteractable || IsPressed) return;
        IsPressed = true;
        if (give is not { IsActive: true }) restScale = Transform.LocalScale.X;
        ScaleTo(restScale * PressedScale, 0.06f, Ease.OutQuad);
    }

    public virtual void OnPointerUp(PointerData pointer) => Release();

    protected override void OnDisabled()
    {
        if (!IsPressed) return;
        IsPressed = false;
        give?.Kill();
        Transform.LocalScale = new(restScale);
    }

    private void Release()
    {
        if (!IsPressed) return;
        IsPressed = false;
        ScaleTo(restScale, 0.18f, Ease.OutBack);
    }

    private void ScaleTo(float scale, float seconds, Ease ease)
    {
        if (PressedScale == 1) return;
        give?.Kill();
        give = Transform.ScaleTo(scale, seconds).Ease(ease).Unscaled();
    }
}
