using Zelk.Canvases;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>Another light for a whole scenery: what shines by itself stays as it is.</summary>
public sealed class SceneryLight : Component
{
    [Authored] private Color color = Color.White;

    public void Shine(SceneObject scenery)
    {
        var pictures = new List<Graphic>();
        scenery.GetComponentsInTree(pictures, includeInactive: true);
        foreach (var picture in pictures)
            if (picture.Material?.Blend != BlendMode.Additive && picture.Transform.Parent != Transform)
                picture.Color *= color;
    }
}
