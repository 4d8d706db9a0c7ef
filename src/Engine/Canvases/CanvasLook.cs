using Zelk.Graphics;
using Zelk.Objects;

namespace Zelk.Canvases;

/// <summary>How the groups, clips and controls around a place on a canvas let it be seen and hit.</summary>
/// <param name="Alpha">Multiplies the own opacity.</param>
/// <param name="Clip">The window it is seen through; none shows all.</param>
/// <param name="CanBeHit">Whether pointers reach it.</param>
/// <param name="IsGray">It belongs to a control that is off.</param>
public readonly record struct CanvasLook(float Alpha, Clip? Clip, bool CanBeHit, bool IsGray = false)
{
    /// <summary>The look at a place, for effects that lie on a canvas and draw themselves.</summary>
    public static CanvasLook Of(Transform? place) => place == null ? new(1, null, true) : Of(place.Parent).Within(place.SceneObject, out _);

    /// <summary>What a graphic is drawn with that has this material of its own, or none.</summary>
    internal Material Paint(Material? own) => own ?? (IsGray ? Material.Gray : Material.Default);

    /// <summary>The look of what is below an object inside this one.</summary>
    /// <param name="thing">The object.</param>
    /// <param name="own">The look of the object's own graphics: they are the ground, which doesn't fade where its content goes on.</param>
    internal CanvasLook Within(SceneObject thing, out CanvasLook own)
    {
        var look = this;
        ClipArea? area = null;
        foreach (var component in thing.Components)
        {
            if (!component.IsRunning) continue;
            switch (component)
            {
                case Canvas { OverrideSorting: true }:
                    // It stands above what surrounds it, as the list of a dropdown inside a scroll area does.
                    look = look with { Clip = null };
                    break;
                case CanvasGroup { IgnoreParentGroups: true } group:
                    look = look with { Alpha = group.Alpha, CanBeHit = group.BlocksRaycasts };
                    break;
                case CanvasGroup group:
                    look = look with { Alpha = look.Alpha * group.Alpha, CanBeHit = look.CanBeHit && group.BlocksRaycasts };
                    break;
                case ISwitched control:
                    look = look with { IsGray = control.LooksOff };
                    break;
                case ClipArea found:
                    area = found;
                    break;
            }
        }
        own = look;
        if (area == null) return look;
        var window = area.Window;
        own = look with { Clip = look.Clip?.Intersect(window) ?? window };
        return look with { Clip = look.Clip?.Intersect(new(window, area.Fade)) ?? new Clip(window, area.Fade) };
    }
}
