namespace GameFramework;

/// <summary>Changes the cells of a map one by one, for whoever builds rooms. Nobody fights meanwhile: units are figures without a will.</summary>
public static partial class MapCreator
{
    private const string EditorScene = "MapEditor";

    private static bool IsEditing => Scene.Active.Name == EditorScene;

    /// <summary>Fills the room's scene from a layer of its map, which all changes go into from now on.</summary>
    public static void ShowLayer(Room room, int layer)
    {
        ClearEntities();
        (Room, cachedStageID) = (room, room.StageID);
        SetLayer(layer);
        for (var y = 0; y < tileIDArray.GetLength(0); y++)
            for (var x = 0; x < tileIDArray.GetLength(1); x++)
                ShowCell(new(x, y));
        RefreshAllTrap();
        RefreshAllWater();
    }

    /// <summary>Takes everything off the cells. The map keeps it.</summary>
    public static void ClearEntities()
    {
        foreach (var pool in entityPoolDict.Values)
            pool.RecycleAllInstance();
        Array.Clear(entityArray);
        sawDict.Clear();
    }

    /// <summary>Puts one set of scenery into the room instead of another; an empty name leaves none.</summary>
    public static void ShowScenery(string name)
    {
        if (roomSceneObstaclePoolDict.TryGetValue(roomSceneObstacleName, out var shown)) shown.RecycleAllInstance();
        roomSceneObstacleName = name;
        if (name.Length > 0) GetSceneObstacleInstance(name);
    }

    /// <returns>What stands on the cell; of a saw, its track.</returns>
    public static SceneObject? GetCellEntity(Point cell) =>
        IsInMapRange(cell) ? entityArray[cell.y, cell.x] ?? sawDict.GetValueOrDefault(cell)?.sawTrack : null;

    /// <summary>Writes an id into the map and shows what it stands for. Water, tracks and saws around follow.</summary>
    public static void SetCell(Point cell, int id)
    {
        if (!IsInMapRange(cell)) return;
        var former = tileIDArray[cell.y, cell.x];
        if (sawDict.Remove(cell, out var grid))
        {
            Recycle(SawID, grid.saw);
            Recycle(SawTrackID, grid.sawTrack);
        }
        Recycle(former, entityArray[cell.y, cell.x]);
        entityArray[cell.y, cell.x] = null;
        tileIDArray[cell.y, cell.x] = id;
        ShowCell(cell);
        if (former == WaterID || id == WaterID) RefreshAllWater();
        if (IsTrack(former) || IsTrack(id)) RestartTraps();

        static bool IsTrack(int id) => id is SawTrackID or SawCombineID;
    }

    /// <summary>Takes back something that was handed out for an id.</summary>
    public static void Recycle(int id, SceneObject? entity)
    {
        if (entity.IsAlive() && entityPoolDict.TryGetValue(id, out var pool)) pool.RecycleInstance(entity);
    }

    /// <summary>Ends the building of rooms: battles need units with a will.</summary>
    public static void EndEditing()
    {
        (tileIDArray, entityArray, Room, cachedStageID) = (new int[0, 0], new SceneObject?[0, 0], null, NoStage);
        sawDict.Clear();
        entityPoolDict.Clear();
    }

    private static void ShowCell(Point cell)
    {
        var id = GetTileID(cell);
        if (id <= 0) return;
        if (!IsUnit(id))
        {
            LoadObstacleEntity(id, cell.x, cell.y);
            return;
        }
        if (GetUnitEntityInstance(id) is not { } figure) return;
        (figure.Transform.Position, figure.Transform.LocalAngles) = (GetWorldPosition(cell), new(0, 180, 0));
        entityArray[cell.y, cell.x] = figure;
    }

    // A saw that is on its way begins again where it belongs.
    private static void RestartTraps()
    {
        foreach (var (cell, grid) in sawDict)
            if (grid.saw.IsAlive())
                grid.saw.Transform.Position = GetWorldPosition(cell);
        RefreshAllTrap();
    }

    private static string FigureOf(int id) =>
        $"character_{(TableDataSystem.GetSingleUnitTableData(id)?.CharacterID is > 0 and var figure ? figure : id)}";
}
