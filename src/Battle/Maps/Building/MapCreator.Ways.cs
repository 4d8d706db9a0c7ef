/*
 * Keeps the path grid in step with what stands in the room. LoadRoom hands its scenery to
 * AddRoomSceneObstacleInfoToPathFinding, which sets the layer of each collider's object and closes
 * the cells under it. RemoveObstacleFromPathFinding opens them again for tagged scenery, while
 * RemoveEntityFromPathFinding goes by entityArray and so finds obstacles placed from the map's
 * ids. Work by colliders ends in SetObstacle, which does nothing without a GameNode.RoomTileMap.
 */
using Zelk.Physics;

namespace GameFramework;

/// <summary>Which cells are closed to those who look for a way.</summary>
public static partial class MapCreator
{
    private const string WaterNamePrefix = "Obs_water_";
    private const string BreakableTag = "Breakable";

    /// <summary>
    /// Names are compared whole and with case, for the collider's object and its direct parent.
    /// </summary>
    private static readonly HashSet<string> BreakableNameSet =
        ["Map02_Obs_02", "Map03_Obs_02", "Map05_Obs_02", "Map06_Obs_02_A", "Map06_Obs_02_B", "Map01_Obs_03"];

    private static readonly Dictionary<string, SceneObjectPool> roomSceneObstaclePoolDict = [];

    /// <summary>Makes water of scenery that is called so, obstacles of all the rest, and closes the cells below.</summary>
    public static void AddRoomSceneObstacleInfoToPathFinding(SceneObject obstacle)
    {
        foreach (var collider in CollidersBelow(obstacle))
        {
            var (part, parent) = (collider.SceneObject, collider.SceneObject.Parent);
            if (IsWaterPart(part) || parent != null && IsWaterPart(parent))
            {
                part.SetLayerOfTree(Layer.Water);
            }
            else
            {
                part.SetLayerOfTree(Layer.MapObject);
                // The tag goes on the collider's own object even when only the parent has the
                // name. RemoveObstacleFromPathFinding ignores objects without it.
                if (BreakableNameSet.Contains(part.Name) || parent != null && BreakableNameSet.Contains(parent.Name)) part.Tag = BreakableTag;
            }
            SetObstacle(collider, true);
        }

        static bool IsWaterPart(SceneObject part) => part.Name.StartsWith(WaterNamePrefix, StringComparison.Ordinal);
    }

    /// <summary>Opens the cells of an obstacle that broke.</summary>
    public static void RemoveObstacleFromPathFinding(SceneObject go)
    {
        if (go.Tag != BreakableTag) return;
        foreach (var collider in CollidersBelow(go))
            SetObstacle(collider, false);
    }

    /// <summary>Opens the cell on which an object stands.</summary>
    public static void RemoveEntityFromPathFinding(SceneObject go)
    {
        // The array holds obstacles of the current layer only. Units and saw tracks aren't in it,
        // so for them no cell is opened.
        for (var y = 0; y < entityArray.GetLength(0); y++)
            for (var x = 0; x < entityArray.GetLength(1); x++)
                if (entityArray[y, x] == go)
                    BattleManager.RoomGenerate.AStarPath.UnSetObstacle(x, y);
    }

    private static SceneObject? GetSceneObstacleInstance(string name)
    {
        // Each scenery name has its own pool, made anew when its container is gone. UnloadRoom
        // finds the pool by the same name to take its objects back.
        if (!roomSceneObstaclePoolDict.TryGetValue(name, out var pool) || !pool.PoolContainer.IsAlive())
        {
            if (AssetSystem.Load<SceneObject>(name) is not { } template) return null;
            roomSceneObstaclePoolDict[name] = pool = new SceneObjectPool(template, GameNode.PoolRoot, GameNode.BattleField);
        }
        return pool.GetInstance();
    }

    private static List<Collider> CollidersBelow(SceneObject tree)
    {
        var colliders = new List<Collider>();
        tree.GetComponentsInTree(colliders, includeInactive: true);
        return colliders;
    }

    private static void SetObstacle(Collider collider, bool isObstacle)
    {
        if (GameNode.RoomTileMap is not { } grid) return;
        var (centre, half) = collider.Bounds;
        // Opposite corners may come out swapped on an axis, hence Min and Max below: (2, 5) and
        // (4, 3) cover columns 2 to 4 and rows 3 to 5, nine cells.
        var (a, b) = (grid.WorldPosition2Coordinate(centre - half), grid.WorldPosition2Coordinate(centre + half));
        var path = BattleManager.RoomGenerate.AStarPath;
        for (var y = Math.Min(a.y, b.y); y <= Math.Max(a.y, b.y); y++)
            for (var x = Math.Min(a.x, b.x); x <= Math.Max(a.x, b.x); x++)
                if (isObstacle) path.SetObstacle(x, y);
                else path.UnSetObstacle(x, y);
    }
}
