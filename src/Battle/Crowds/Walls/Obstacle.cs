namespace GameFramework;

/// <summary>A corner of a polygon that the crowd goes round, and the edge to the next one.</summary>
public sealed class Obstacle
{
    public int id_ { get; init; }

    public Vector2 point_ { get; init; }

    public Obstacle next_ { get; internal set; } = null!;

    public Obstacle previous_ { get; internal set; } = null!;

    /// <summary>Along the edge, at length 1.</summary>
    public Vector2 direction_ { get; internal set; }

    /// <summary>The polygon doesn't bend inwards here.</summary>
    public bool convex_ { get; internal set; }
}
