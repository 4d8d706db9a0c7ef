using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>Draws what stands in the cells of its <see cref="TileMap"/> from the back to the front.</summary>
public class TileMapSorting : Component
{
    /// <summary>For what it sorts first.</summary>
    [Authored] public int sortingLayer { get; set; }

    [Authored] public int orderInLayer { get; set; }

    /// <summary>How far neighbouring cells lie apart in the order.</summary>
    [Authored] public int orderDelta { get; set; } = 100;

    public void OnTileMapSetSceneObject(int x, int y, SceneObject placed)
    {
        CheckSoringOrderTag(placed);
        ReOrder(x, y, placed);
    }

    /// <summary>Has all that is flat remember the order it has now, unless it does already.</summary>
    public void CheckSoringOrderTag(SceneObject placed)
    {
        foreach (var part in FlatsBelow(placed))
            if (part.GetComponent<SortingOrderTag>() == null && part.GetComponent<SortingOrderTagImmune>() == null)
                part.SceneObject.AddComponent<SortingOrderTag>().Init(part, sortingLayer);
    }

    public virtual void ReOrder(float x, float y, SceneObject placed)
    {
        foreach (var part in FlatsBelow(placed))
            if (part.GetComponent<SortingOrderTag>() is { } tag)
                (part.SortingOrder, part.SortingLayer) = (tag.sortingOrder + OrderOf(x, y), tag.sortingLayer);
    }

    /// <returns>The order that an object gets in a cell.</returns>
    public int GetSortingOrderValue(float x, float y, SceneObject? placed) => (placed?.GetComponent<SortingOrderTag>()?.sortingOrder ?? 0) + OrderOf(x, y);

    protected override void OnCreated()
    {
        if (GetComponent<TileMap>() is { } tileMap) tileMap.OnSetSceneObject += OnTileMapSetSceneObject;
    }

    private static List<Flat> FlatsBelow(SceneObject tree)
    {
        var parts = new List<Flat>();
        tree.GetComponentsInTree(parts, includeInactive: true);
        return parts;
    }

    private int OrderOf(float x, float y) => (int)((orderInLayer - y - x) * orderDelta);
}
