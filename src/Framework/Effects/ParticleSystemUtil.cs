using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>Brings effects into the order of panels.</summary>
public static class ParticleSystemUtil
{
    /// <summary>Gives all of an effect a layer; its first part takes the order, the others keep their distance to it.</summary>
    public static void ChangeSortingLayerAndOrder(SceneObject target, int sortingLayerID, int sortingOrder)
    {
        var parts = new List<Flat>();
        target.GetComponentsInTree(parts, includeInactive: true);
        if (parts.Count == 0) return;
        var shift = sortingOrder - parts[0].SortingOrder;
        foreach (var part in parts)
            (part.SortingLayer, part.SortingOrder) = (sortingLayerID, part.SortingOrder + shift);
    }
}
