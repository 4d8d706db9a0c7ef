using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>Lifts all of an effect above the panel it lies on, whatever order the panel gets.</summary>
public sealed class AutoParticleSortingOrder : Component
{
    /// <summary>How far the lowest part lies above the panel.</summary>
    [Authored] private int sortingOrderOffset = 1;

    protected override void OnCreated()
    {
        var parts = new List<Flat>();
        SceneObject.GetComponentsInTree(parts, includeInactive: true);
        var lowest = 0;
        foreach (var part in parts)
            lowest = Math.Min(lowest, part.Order);
        // These count from the panel already.
        foreach (var part in parts)
            part.Order += sortingOrderOffset - lowest;
    }
}
