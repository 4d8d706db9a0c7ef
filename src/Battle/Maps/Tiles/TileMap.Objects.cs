namespace GameFramework;

/// <summary>The objects that stand in the cells. The map holds them, but doesn't own them.</summary>
public sealed partial class TileMap
{
    private static readonly SceneObject?[] nearTileList = new SceneObject?[Point.NeighbourOffset9.Length];

    private SceneObject?[] sceneObjectArray = [];
    private int mapLength;

    /// <summary>An object was put into a cell.</summary>
    public event Action<int, int, SceneObject>? OnSetSceneObject;

    /// <summary>Follows <see cref="OnSetSceneObject"/>.</summary>
    public event Action<int, int, SceneObject>? OnSetSceneObjectCompleted;

    /// <summary>Names an object by its cell's index; without it the name begins with the cell.</summary>
    public Func<int, SceneObject, string>? OnRenameSceneObject { get; set; }

    /// <summary>Objects go to their cell's centre instead of its origin.</summary>
    [Authored] public bool PlaceInGridCenter { get; set; }

    public bool IsInBounds(int x, int y) => x >= 0 && x < MapWidth && y >= 0 && y < MapHeight;

    public bool IsInBounds(Point cell) => IsInBounds(cell.x, cell.y);

    public int GetMapIndex(int x, int y) => x + y * MapWidth;

    /// <returns>Whether one of the eight cells around is empty or missing.</returns>
    public bool IsEdge(int x, int y)
    {
        foreach (var offset in Point.NeighbourOffset8)
            if (GetSceneObjectAt(x + offset.x, y + offset.y) == null)
                return true;
        return false;
    }

    public bool IsEdge(Point cell) => IsEdge(cell.x, cell.y);

    public SceneObject? GetSceneObjectAt(int x, int y) => IsInBounds(x, y) ? sceneObjectArray[GetMapIndex(x, y)].OrNull() : null;

    public SceneObject? GetSceneObjectAt(Point cell) => GetSceneObjectAt(cell.x, cell.y);

    public SceneObject? GetSceneObjectAt(Vector3 position) => GetSceneObjectAt(WorldPosition2Coordinate(position));

    /// <summary>Puts an object into a cell, or clears it. What stood there before stays where it is.</summary>
    /// <returns>False when there is no such cell.</returns>
    public bool SetSceneObjectAt(int x, int y, SceneObject? placed)
    {
        if (!IsInBounds(x, y)) return false;
        var index = GetMapIndex(x, y);
        sceneObjectArray[index] = placed;
        if (!placed.IsAlive()) return true;
        placed.Name = OnRenameSceneObject?.Invoke(index, placed) ?? $"[{x},{y}]_{(placed.Name.Split('_') is [_, var kind, ..] ? kind : placed.Name)}";
        placed.Transform.SetParent(Transform, keepWorld: true);
        placed.Transform.LocalPosition = Coordinate2LocalPosition(x, y, PlaceInGridCenter);
        OnSetSceneObject?.Invoke(x, y, placed);
        OnSetSceneObjectCompleted?.Invoke(x, y, placed);
        return true;
    }

    public bool SetSceneObjectAt(Point cell, SceneObject? placed) => SetSceneObjectAt(cell.x, cell.y, placed);

    public bool SetSceneObjectAt(Vector2 position, SceneObject? placed) => SetSceneObjectAt(WorldPosition2Coordinate(new(position, 0)), placed);

    /// <returns>What stands in the cell and the eight around it, in an array that the next call fills anew.</returns>
    public SceneObject?[] GetNeighbours(int x, int y)
    {
        for (var i = 0; i < nearTileList.Length; i++)
            nearTileList[i] = GetSceneObjectAt(x + Point.NeighbourOffset9[i].x, y + Point.NeighbourOffset9[i].y);
        return nearTileList;
    }

    public SceneObject?[] GetNeighbours(Point cell) => GetNeighbours(cell.x, cell.y);

    /// <summary>Destroys everything that stands in the cells.</summary>
    public void CompleteReset()
    {
        foreach (var held in sceneObjectArray)
            if (held.IsAlive())
                held.Destroy();
    }
}
