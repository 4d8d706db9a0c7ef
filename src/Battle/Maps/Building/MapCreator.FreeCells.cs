namespace GameFramework;

/// <summary>Where something new can stand or land.</summary>
public static partial class MapCreator
{
    private static readonly Point NoCell = new(-1, -1);

    /// <returns>Whether no obstacle stands there; outside of the room none does.</returns>
    public static bool IsEmpty(int x, int y) =>
        !IsInMapRange(x, y) || !BattleManager.RoomGenerate.AStarPath.IsObstacle(x, y) && entityArray[y, x] is not { IsDestroyed: false, IsActiveInTree: true };

    public static bool IsEmpty(Point cell) => IsEmpty(cell.x, cell.y);

    /// <returns>Whether no monster stands there, either.</returns>
    public static bool IsDynamicEmpty(int x, int y)
    {
        if (!IsEmpty(x, y)) return false;
        var (cell, monsters) = (new Point(x, y), EntityManager.MonsterList);
        for (var i = 0; i < monsters.Count; i++)
            if (GetRoomXY(monsters[i].Position) == cell)
                return false;
        return true;
    }

    /// <returns>The free cells of a square around a place. The square grows until it has one or covers the room.</returns>
    public static List<Point> GetEmptyGridList(Vector3 pos, int radius)
    {
        var found = new List<Point>();
        for (var centre = GetRoomXY(pos); !Collect(found, centre, 0, radius) && !CoversRoom(centre, radius); radius++) { }
        return found;
    }

    /// <returns>The free cells of a ring around a place. The ring moves outwards until it has one or left the room.</returns>
    public static List<Point> GetEmptyGridRingList(Vector3 pos, int ringStart, int ringWidth)
    {
        var found = new List<Point>();
        for (var centre = GetRoomXY(pos); !Collect(found, centre, ringStart, ringStart + ringWidth) && !CoversRoom(centre, ringStart + ringWidth); ringStart++) { }
        return found;
    }

    /// <returns>The cell of the place, or a free one near it; (-1, -1) when there is none.</returns>
    public static Point GetNearestEmptyGrid(Vector3 pos)
    {
        var cell = GetRoomXY(pos);
        return IsEmpty(cell) ? cell : GetEmptyGridRingList(pos, 1, 1) is [var near, ..] ? near : NoCell;
    }

    private static bool Collect(List<Point> found, Point centre, int from, int to)
    {
        for (var y = Math.Max(centre.y - to, 0); y <= centre.y + to && y < tileIDArray.GetLength(0); y++)
            for (var x = Math.Max(centre.x - to, 0); x <= centre.x + to && x < tileIDArray.GetLength(1); x++)
                if (Math.Max(Math.Abs(x - centre.x), Math.Abs(y - centre.y)) >= from && IsDynamicEmpty(x, y))
                    found.Add(new(x, y));
        return found.Count > 0;
    }

    private static bool CoversRoom(Point centre, int reach) =>
        centre.x - reach <= 0 && centre.y - reach <= 0 && centre.x + reach >= tileIDArray.GetLength(1) - 1 && centre.y + reach >= tileIDArray.GetLength(0) - 1;
}
