namespace GameFramework;

/// <summary>What the cells of the current room hold, and where they lie.</summary>
public static partial class MapCreator
{
    // The order that rule tiles count their neighbours in.
    private static readonly Point[] neighbourOffsets =
        [Point.TopOffset, Point.RightOffset, Point.BottomOffset, Point.LeftOffset, Point.TopRightOffset, Point.BottomRightOffset, Point.BottomLeftOffset, Point.TopLeftOffset];

    /// <summary>A demon, an angel or a wheel still waits for the hero.</summary>
    public static bool HasMapEventEntity
    {
        get
        {
            foreach (var entity in entityArray)
                if (entity is { IsDestroyed: false, IsActiveInTree: true } && entity.GetComponent<MapEventTrigger>() != null)
                    return true;
            return false;
        }
    }

    /// <returns>0 outside of the room.</returns>
    public static int GetTileID(int x, int y) => IsInMapRange(x, y) ? tileIDArray[y, x] : 0;

    public static int GetTileID(Point cell) => GetTileID(cell.x, cell.y);

    public static int GetEntityID(int row, int col) => tileIDArray[row, col];

    public static bool IsUnit(int id) => GetEntityType(id) != MapEntityType.Obstacle;

    public static MapEntityType GetEntityType(int id) => id switch
    {
        >= 3000 and <= 4999 => MapEntityType.Monster,
        >= 5000 and <= 6999 => MapEntityType.Boss,
        >= 8000 and <= 8999 => MapEntityType.Tower,
        _ => MapEntityType.Obstacle,
    };

    public static bool IsInMapRange(int x, int y) => x >= 0 && y >= 0 && y < tileIDArray.GetLength(0) && x < tileIDArray.GetLength(1);

    public static bool IsInMapRange(Point cell) => IsInMapRange(cell.x, cell.y);

    public static bool IsValid(int x, int y) => IsInMapRange(x, y);

    public static bool IsValid(Point cell) => IsInMapRange(cell.x, cell.y);

    public static bool IsOutOfMapRange(int x, int y) => !IsInMapRange(x, y);

    public static bool IsOutOfMapRange(Point cell) => !IsInMapRange(cell.x, cell.y);

    public static bool IsSaw(int x, int y) => GetTileID(x, y) is SawID or SawCombineID;

    public static bool IsSawTrack(int x, int y) => GetTileID(x, y) is SawTrackID or SawCombineID;

    public static bool IsSawCombine(int x, int y) => GetTileID(x, y) == SawCombineID;

    public static bool IsWater(int x, int y) => GetTileID(x, y) == WaterID;

    /// <returns>The cell's centre.</returns>
    public static Vector3 GetWorldPosition(int x, int y) => GetWorldPosition(new Point(x, y));

    /// <inheritdoc cref="GetWorldPosition(int, int)"/>
    public static Vector3 GetWorldPosition(Point cell) => GameNode.RoomTileMap?.Coordinate2WorldPosition(cell, true) ?? Vector3.Zero;

    public static Point GetRoomXY(Vector3 pos) => GameNode.RoomTileMap?.WorldPosition2Coordinate(pos) ?? Point.Zero;

    public static Point GetRoomXY(float x, float z) => GetRoomXY(new(x, 0, z));

    /// <returns>The cell, or the nearest one that is neither in the first column nor in the row of the door.</returns>
    public static Point GetRoomXYInside(Vector3 pos)
    {
        var cell = GetRoomXY(pos);
        return new(Math.Clamp(cell.x, 1, tileIDArray.GetLength(1) - 1), Math.Clamp(cell.y, 1, tileIDArray.GetLength(0) - 1));
    }

    /// <returns>The ids around a cell: those of its four sides first, then of its corners.</returns>
    public static int[] GetNeighbourTileIDs(int x, int y) => Array.ConvertAll(neighbourOffsets, offset => GetTileID(new Point(x, y) + offset));

    /// <returns>The far end of the straight track that begins beside a saw.</returns>
    public static Vector3 FindSawTrackEnd(int x, int y)
    {
        foreach (var way in (ReadOnlySpan<Point>)[Point.BottomOffset, Point.TopOffset, Point.LeftOffset, Point.RightOffset])
        {
            var end = new Point(x, y) + way;
            if (!IsSawTrack(end.x, end.y)) continue;
            while (IsSawTrack(end.x + way.x, end.y + way.y)) end += way;
            return GetWorldPosition(end);
        }
        Debug.LogError("齿轮四周没有找到正确的轨道终点，请检查地图是不是有问题");
        return Vector3.Zero;
    }

    /// <returns>What stands first in the map, row by row from the door; 0 when nothing does.</returns>
    public static int GetBossID()
    {
        foreach (var id in tileIDArray)
            if (id > 0)
                return id;
        Debug.LogError("BOSS房间中未找到BOSS");
        return 0;
    }
}
