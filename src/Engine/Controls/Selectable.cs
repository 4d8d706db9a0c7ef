using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Tweens;

namespace Zelk.Controls;

/// <summary>The base of controls: knows whether it reacts, and gives way a little under the finger.</summary>
public abstract class Selectable : Component, IPointerDownHandler, IPointerUpHandler, ISwitched
{
    private Tween? give;
    private float restScale = 1;

    /// <summary>A control that is off takes no part, and is grey.</summary>
    [Authored] public bool Interactable { get; set => Switch(ref field, value); } = true;

    /// <summary>Keeps its colours while it is off, as the chosen one of several does that can't be chosen again.</summary>
    [Authored] public bool KeepsColor { get; set => Switch(ref field, value); }

    /// <summary>Its size while pressed, as a share of its own.</summary>
    [Authored] public float PressedScale { get; set; } = 0.94f;

    public bool IsPressed { get; private set; }

    /// <summary>Whether the player can use it now: groups above may switch it off too.</summary>
    public bool IsInteractable => IsRunning && Interactable && CanvasGroup.AllowsInput(Transform);

    bool ISwitched.LooksOff => !Interactable && !KeepsColor;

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

    private void Switch(ref bool field, bool value)
    {
        if (field == value) return;
        field = value;
        Canvas.MarkTreeStale(SceneObject?.Transform);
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
