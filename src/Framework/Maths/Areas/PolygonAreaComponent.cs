namespace GameFramework;

/// <summary>A <see cref="PolygonArea"/> that a template draws around an object.</summary>
public sealed class PolygonAreaComponent : Component
{
    private readonly PolygonArea area = new();

    /// <summary>The outline, from the object's place.</summary>
    [Authored]
    public List<Vector2> Points { get; set; } = [new(0, 1), new(-1, 0), new(1, 0)];

    public Vector3 GetRandomPoint()
    {
        var point = area.GetRandomPoint();
        return Transform.Position + new Vector3(point, 0);
    }

    protected override void OnCreated()
    {
        area.Vertices.AddRange(Points);
        area.MarkDirty();
    }
}
