/*
 * Turns the ids of the current layer into objects in the room, obstacles first and units after.
 * LoadAllEntity does both at once, while a boss room calls the two halves apart. Both walk
 * tileIDArray, which SetLayer must have filled, and end in GetInstance, which takes objects from a
 * pool for each id. Obstacles also close their cell to path finding and are noted in entityArray
 * or sawDict for later lookups.
 */
namespace GameFramework;

/// <summary>What the cells of a map become: units, obstacles, and saws on their tracks.</summary>
public static partial class MapCreator
{
    private static readonly Dictionary<int, SceneObjectPool> entityPoolDict = [];

    public static void LoadAllEntity()
    {
        LoadObstacles();
        LoadUnits();
    }

    private static void LoadObstacles()
    {
        // All obstacles must stand first, as both refreshes look up the placed objects in sawDict
        // and entityArray.
        LoadEntities(areUnits: false);
        RefreshAllTrap();
        RefreshAllWater();
    }

    private static void LoadUnits()
    {
        if (Room is not { } room) return;
        room.IsCreated = true;
        LoadEntities(areUnits: true);
    }

    private static void LoadEntities(bool areUnits)
    {
        var tiles = tileIDArray;
        for (var y = 0; y < tiles.GetLength(0); y++)
            for (var x = 0; x < tiles.GetLength(1); x++)
                if (tiles[y, x] > 0 && IsUnit(tiles[y, x]) == areUnits)
                    LoadEntity(tiles[y, x], x, y);
    }

    public static void LoadEntity(int id, int x, int y)
    {
        if (IsUnit(id))
        {
            LoadUnitEntity(id, x, y);
            return;
        }
        LoadObstacleEntity(id, x, y);
        // Closed even when no template was found, and for saw tracks too. Units return above and
        // leave their cell open.
        BattleManager.RoomGenerate.AStarPath.SetObstacle(x, y);
    }

    public static EntityBase? LoadUnitEntity(int id, int x, int y) => CreateUnitEntity(id, GetWorldPosition(x, y), false, false);

    public static void LoadObstacleEntity(int id, int x, int y)
    {
        if (IsSawTrack(x, y))
        {
            // A combined cell becomes two objects, 2001 and 2002, whatever id was passed. Neither
            // goes into entityArray.
            sawDict[new(x, y)] = new(IsSawCombine(x, y) ? Place(SawID, x, y) : null, Place(SawTrackID, x, y));
            return;
        }
        if (Place(id, x, y) is not { } obstacle) return;
        entityArray[y, x] = obstacle;
        if (id == WaterID) SetMaterial(obstacle, $"MainStage_{cachedStageID}_Ground");
    }

    /// <returns>None when there is no such template.</returns>
    public static SceneObject? GetObstacleEntityInstance(int id) => GetInstance(id, $"ObstacleEntity_{id}");

    /// <inheritdoc cref="GetObstacleEntityInstance"/>
    public static SceneObject? GetUnitEntityInstance(int id) => GetInstance(id, IsEditing ? FigureOf(id) : $"UnitEntity_{id}");

    private static SceneObject? Place(int id, int x, int y)
    {
        if (GetObstacleEntityInstance(id) is not { } obstacle) return null;
        obstacle.Name = $"ObstacleEntity_{id}_{x}_{y}";
        obstacle.Transform.Position = GetWorldPosition(x, y);
        return obstacle;
    }

    // Obstacles and units share the numbers, but never one of them.
    private static SceneObject? GetInstance(int id, string name)
    {
        // The name only counts when a pool is made, and a pool whose container is gone is
        // replaced. A missing template isn't remembered, so the next call tries to load it again.
        if (!entityPoolDict.TryGetValue(id, out var pool) || !pool.PoolContainer.IsAlive())
        {
            if (AssetSystem.Load<SceneObject>(name) is not { } template) return null;
            entityPoolDict[id] = pool = new SceneObjectPool(template, GameNode.PoolRoot, GameNode.MapEntity);
        }
        // Units that left in earlier frames go back first, so their objects can be handed out
        // again here.
        RecycleThoseWhoLeft();
        return pool.GetInstance();
    }
}
