using Zelk.Objects;

namespace Zelk.Canvases;

/// <summary>Fades everything below it, and switches its controls and its hits.</summary>
public sealed class CanvasGroup : Component
{
    [Authored]
    public float Alpha
    {
        get;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (field == value) return;
            field = value;
            MarkStale();
        }
    } = 1;

    /// <summary>Controls below it react to the player.</summary>
    [Authored] public bool Interactable { get; set; } = true;

    /// <summary>Pointers hit what is below it; otherwise they pass through.</summary>
    [Authored] public bool BlocksRaycasts { get; set { field = value; MarkStale(); } } = true;

    /// <summary>Groups further up don't count for what is below.</summary>
    [Authored] public bool IgnoreParentGroups { get; set { field = value; MarkStale(); } }

    /// <summary>Whether the groups above let controls at this place react.</summary>
    public static bool AllowsInput(Transform place)
    {
        for (var at = place; at != null; at = at.Parent)
            foreach (var component in at.SceneObject.Components)
                if (component is CanvasGroup { IsRunning: true } group)
                {
                    if (!group.Interactable) return false;
                    if (group.IgnoreParentGroups) return true;
                }
        return true;
    }

    protected override void OnEnabled() => MarkStale();

    protected override void OnDisabled() => MarkStale();

    private void MarkStale() => Canvas.MarkTreeStale(SceneObject?.Transform);
}
