using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>Remembers the order that something flat had before it was put into a cell.</summary>
public sealed class SortingOrderTag : Component
{
    public int sortingOrder { get; private set; }

    public float zOrder { get; private set; }

    public int sortingLayer { get; private set; }

    internal void Init(Flat part, int layer) => (sortingOrder, zOrder, sortingLayer) = (part.SortingOrder, part.Transform.LocalPosition.Z, layer);
}

/// <summary>Marks something flat whose order never changes.</summary>
public sealed class SortingOrderTagImmune : Component;
