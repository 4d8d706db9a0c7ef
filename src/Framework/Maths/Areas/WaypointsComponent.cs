namespace GameFramework;

/// <summary>A path that a template draws around an object.</summary>
public sealed class WaypointsComponent : Component
{
    private Vector3[] worldWaypoints = [];

    /// <summary>From the object's place.</summary>
    [Authored]
    public List<Vector3> Points { get; set; } = [];

    public void AddPoint(Vector3 newPoint) => Points.Add(newPoint);

    public Vector3 GetLocalWaypoint(int index) => Points[index];

    public IReadOnlyList<Vector3> GetLocalWaypoints() => Points;

    /// <returns>A stretch of the path with both its ends; none when it has no length.</returns>
    public Vector3[]? GetLocalWaypoints(int from, int to)
    {
        from = Math.Clamp(from, 0, Math.Max(Points.Count - 1, 0));
        to = Math.Clamp(to, 0, Math.Max(Points.Count - 1, 0));
        return from < to ? [.. Points[from..(to + 1)]] : null;
    }

    /// <returns>Where the path lies now; the same array is filled anew by each call.</returns>
    public Vector3[] GetWorldWaypoints()
    {
        if (worldWaypoints.Length != Points.Count) worldWaypoints = new Vector3[Points.Count];
        for (var i = 0; i < worldWaypoints.Length; i++)
            worldWaypoints[i] = Transform.ToWorldPoint(Points[i]);
        return worldWaypoints;
    }
}
