using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Canvases;

/// <summary>How the groups and clips around a place on a canvas let it be seen and hit.</summary>
/// <param name="Alpha">Multiplies the own opacity.</param>
/// <param name="Clip">The window it is seen through, in canvas units; none shows all.</param>
/// <param name="CanBeHit">Whether pointers reach it.</param>
public readonly record struct CanvasLook(float Alpha, Rect? Clip, bool CanBeHit)
{
    /// <summary>The look at a place, for effects that lie on a canvas and draw themselves.</summary>
    public static CanvasLook Of(Transform? place) => place == null ? new(1, null, true) : Of(place.Parent).Within(place.SceneObject);

    /// <summary>The look of an object inside this one, and of what is below it.</summary>
    internal CanvasLook Within(SceneObject thing)
    {
        var look = this;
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
                case ClipArea area:
                    look = look with { Clip = look.Clip is { } outer ? outer.Intersect(area.Window) : area.Window };
                    break;
            }
        }
        return look;
    }
}
