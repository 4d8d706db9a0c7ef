namespace GameFramework;

/// <summary>The polygons that the crowd goes round.</summary>
public sealed partial class Simulator
{
    private readonly List<Obstacle> obstacles_ = [];
    private Obstacle[] processed = [];

    public int getNumObstacleVertices() => obstacles_.Count;

    public Vector2 getObstacleVertex(int no) => obstacles_[no].point_;

    public int getNextObstacleVertexNo(int no) => obstacles_[no].next_.id_;

    public int getPrevObstacleVertexNo(int no) => obstacles_[no].previous_.id_;

    /// <param name="vertices">Counter-clockwise; two make a wall without thickness.</param>
    /// <returns>The number of the first vertex, or -1 when there is less than an edge.</returns>
    public int addObstacle(IReadOnlyList<Vector2> vertices)
    {
        if (vertices.Count < 2) return -1;
        var first = obstacles_.Count;
        foreach (var vertex in vertices)
            obstacles_.Add(new Obstacle { id_ = obstacles_.Count, point_ = vertex });
        for (var i = 0; i < vertices.Count; i++)
        {
            var (corner, next) = (obstacles_[first + i], obstacles_[first + (i + 1) % vertices.Count]);
            (corner.next_, next.previous_) = (next, corner);
            corner.direction_ = RVOMath.normalize(next.point_ - corner.point_);
        }
        for (var i = first; i < obstacles_.Count; i++)
            obstacles_[i].convex_ = vertices.Count == 2 || RVOMath.leftOf(obstacles_[i].previous_.point_, obstacles_[i].point_, obstacles_[i].next_.point_) >= 0;
        return first;
    }

    /// <summary>Has the crowd see what was added.</summary>
    public void processObstacles() => processed = [.. obstacles_];

    /// <returns>Whether a disc of that radius can go straight from one point to the other.</returns>
    public bool queryVisibility(Vector2 point1, Vector2 point2, float radius)
    {
        foreach (var edge in processed)
            if (RVOMath.distSqSegments(point1, point2, edge.point_, edge.next_.point_) < Math.Max(RVOMath.sqr(radius), RVOMath.RVO_EPSILON))
                return false;
        return true;
    }
}
