using Zelk.Canvases;

namespace GameFramework;

/// <summary>Shows or hides everything below a canvas group at once, without switching it off.</summary>
internal static class CanvasGroupExtension
{
    public static void SetVisible(this CanvasGroup group, bool visible)
    {
        group.Alpha = visible ? 1 : 0;
        group.Interactable = group.BlocksRaycasts = visible;
    }
}
