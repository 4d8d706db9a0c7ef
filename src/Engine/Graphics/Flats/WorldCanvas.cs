using Zelk.Canvases;
using Zelk.Objects;

namespace Zelk.Graphics.Flats;

/// <summary>Shows the graphics below it in the world instead of on the screen: names, numbers and bars that hang on figures.</summary>
/// <remarks>Its rectangles are as large as world units; scale the object down to use the sizes of canvases.</remarks>
public sealed class WorldCanvas : Flat
{
    /// <summary>Of everything below.</summary>
    [Authored] public float Alpha { get; set; } = 1;

    public override void Draw(DrawList list, Camera? camera) => Draw(list, Transform, Alpha);

    private static void Draw(DrawList list, Transform place, float alpha)
    {
        if (!place.SceneObject.IsActiveInTree) return;
        foreach (var component in place.SceneObject.Components)
            if (component is CanvasGroup { IsRunning: true } group)
                alpha *= group.Alpha;
        if (alpha <= 0) return;
        foreach (var component in place.SceneObject.Components)
            if (component is Graphic { IsRunning: true } graphic)
                graphic.Draw(list, new CanvasLook(alpha, null, false));
        foreach (var child in place.Children)
            Draw(list, child, alpha);
    }
}
