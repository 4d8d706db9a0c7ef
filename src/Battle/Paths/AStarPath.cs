namespace GameFramework;


/// <summary>Finds ways through the room's grid.</summary>
public sealed class AStarPath
{
    public void Init(int width, int height) { }

    public void SetObstacle(int x, int y) { }

    public void UnSetObstacle(int x, int y) { }

    public bool IsObstacle(int x, int y) => false;

    /// <returns>The finder's own list, used again by the next request; empty when there is no way.</returns>
    public List<Vector3> GetMovingPath(Vector3 startPos, Vector3 destPos) => [];

    public void RecordPathDebug(EntityBase entity) { }

    public void RecyclePathDebug(EntityBase entity) { }

    public void RecycleAllPathDebug() { }
}
