using Zelk.Inputs;

namespace Kit.UI.Comp;

/// <summary>Closes its object, a menu for instance, when the player taps anything else.</summary>
public sealed class CloseOnClick : Component
{
    [Authored] private List<SceneObject> excludeObjs = [];

    /// <summary>Called instead of closing.</summary>
    public Action? OnClickBlank { get; set; }

    public bool CheckClickIsChildren(SceneObject clicked) =>
        clicked == SceneObject || clicked.Transform.IsBelow(Transform) || excludeObjs.Contains(clicked);

    protected override void OnUpdate()
    {
        if (PointerEvents.PressedThisFrame is not { } pointer) return;
        if (pointer.Hit.IsAlive() && CheckClickIsChildren(pointer.Hit)) return;
        if (OnClickBlank != null) OnClickBlank();
        else SceneObject.SetActive(false);
    }
}
