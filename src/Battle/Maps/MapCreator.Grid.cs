/*
 * Answers with fixed values whatever is passed in: positions and cells are the default, a cell
 * counts as empty, and lists come back empty.
 */
namespace GameFramework;


public static partial class MapCreator
{
    public static Vector3 GetWorldPosition(Point cell) => default;

    public static Point GetRoomXY(Vector3 pos) => default;

    public static bool IsEmpty(Point cell) => true;

    public static List<Point> GetEmptyGridList(Vector3 pos, int radius) => [];

    public static List<Point> GetEmptyGridRingList(Vector3 pos, int ringStart, int ringWidth) => [];

    public static Point GetNearestEmptyGrid(Vector3 pos) => default;
}
