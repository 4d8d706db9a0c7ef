using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Templates;

namespace GameFramework;

/// <summary>Another light for a whole scenery: what shines by itself stays as it is.</summary>
public sealed class SceneryLight : Component
{
    [Authored] private Color color = Color.White;

    /// <returns>The scenery of a stage in the light of a difficulty.</returns>
    public static SceneObject? MakeScenery(int stage, DifficultyLevel difficulty, Transform place)
    {
        if (AssetSystem.Load<SceneObject>($"Stage{stage:D2}")?.Clone(place) is not { } scenery) return null;
        if (difficulty != DifficultyLevel.Normal) AssetSystem.Load<SceneryLight>($"{difficulty}Light")?.Clone(scenery.Transform).Shine(scenery);
        return scenery;
    }

    public void Shine(SceneObject scenery)
    {
        var pictures = new List<Graphic>();
        scenery.GetComponentsInTree(pictures, includeInactive: true);
        foreach (var picture in pictures)
            if (picture.Material?.Blend != BlendMode.Additive && picture.Transform.Parent != Transform)
                picture.Color *= color;
    }
}
