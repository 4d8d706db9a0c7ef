/*
 * Works out the corners of a box, a circle or a line of walls on the ground and hands them to the
 * crowd's Simulator. GenerateVertex empties the shared corner list, has the subclass's
 * CalculatePoints fill it and, if asked, calls AddObstacles. A corner's Y is the world's z; height
 * is dropped.
 */
namespace GameFramework;

/// <summary>Makes a shape on the ground an obstacle for the crowd.</summary>
public abstract class ShapeObstacleBase : Component
{
    protected List<Vector2> mCacheVertexList { get; } = [];

    /// <summary>The shape's corners, counter-clockwise seen from above.</summary>
    public IReadOnlyList<Vector2> Vertices => mCacheVertexList;

    /// <param name="autoAddRvoSystem">Also tells the crowd.</param>
    public void GenerateVertex(bool autoAddRvoSystem)
    {
        mCacheVertexList.Clear();
        CalculatePoints();
        if (autoAddRvoSystem && mCacheVertexList.Count > 1) AddObstacles();
    }

    protected virtual void CalculatePoints()
    {
    }

    /// <summary>Tells the crowd of the corners worked out last.</summary>
    public virtual void AddObstacles()
    {
        Simulator.Instance.addObstacle(mCacheVertexList);
        // queryVisibility reads only the copy made here, so new corners count from this call on.
        Simulator.Instance.processObstacles();
    }

    /// <summary>Adds a corner, given from the object's place and turned with it.</summary>
    protected void AddTurned(float x, float z)
    {
        // Only the yaw turns the corner, so tilting the object doesn't shorten its shape.
        var turned = Vector3.Transform(new(x, 0, z), Angles.FromEuler(0, Angles.ToEuler(Transform.Rotation).Y, 0));
        mCacheVertexList.Add(new(Transform.Position.X + turned.X, Transform.Position.Z + turned.Z));
    }
}

public sealed class BoxObstacle : ShapeObstacleBase
{
    [Authored] public Vector2 boxSize { get; set; } = Vector2.One;

    [Authored] public Vector2 center { get; set; } = Vector2.One;

    protected override void CalculatePoints()
    {
        var scale = Transform.WorldScale;
        // The size is scaled, the centre isn't: at scale 1, size (2, 1) and centre (1, 1) span x 0
        // to 2 and z 0.5 to 1.5.
        var (x, z) = (scale.X * boxSize.X / 2, scale.Z * boxSize.Y / 2);
        AddTurned(center.X + x, center.Y + z);
        AddTurned(center.X - x, center.Y + z);
        AddTurned(center.X - x, center.Y - z);
        AddTurned(center.X + x, center.Y - z);
    }
}

public sealed class CircleObstacle : ShapeObstacleBase
{
    [Authored] public float radius { get; set; } = 0.5f;

    [Authored] public int vertexCount { get; set; } = 6;

    protected override void CalculatePoints()
    {
        var way = Transform.Forward * radius;
        for (var i = 0; i < vertexCount; i++)
        {
            mCacheVertexList.Add(new(Transform.Position.X + way.X, Transform.Position.Z + way.Z));
            // The negative angle keeps the box's counter-clockwise order: with 4 corners and an
            // upright axis, (0, 1) is followed by (-1, 0).
            way = Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Transform.Up, -MathF.Tau / vertexCount));
        }
    }
}

/// <summary>A line of walls, or a ring of them.</summary>
public sealed class EdgeObstacle : ShapeObstacleBase
{
    [Authored] public bool closed { get; set; } = true;

    [Authored] public List<Vector3> points { get; set; } = [];

    protected override void CalculatePoints()
    {
        var scale = Transform.WorldScale;
        foreach (var point in points)
            AddTurned(scale.X * point.X, scale.Z * point.Z);
        // Repeating the first corner gives AddObstacles the closing wall: 4 points make 5 entries
        // and 4 walls.
        if (closed && mCacheVertexList.Count >= 3) mCacheVertexList.Add(mCacheVertexList[0]);
    }

    public override void AddObstacles()
    {
        // Walls go in as pairs because addObstacle links the last corner to the first, which would
        // close an open line.
        for (var i = 1; i < mCacheVertexList.Count; i++)
            Simulator.Instance.addObstacle([mCacheVertexList[i - 1], mCacheVertexList[i]]);
        Simulator.Instance.processObstacles();
    }
}
