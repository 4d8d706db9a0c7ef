namespace GameFramework;

/// <summary>A flat area that can name random points inside itself.</summary>
public sealed class PolygonArea
{
    public const int MIN_POINT_COUNT = 3;

    private readonly List<Vector2> vertices = [];
    private Vector2[][] triangles = [];
    private bool isDirty = true;

    public PolygonArea() { }

    public PolygonArea(IEnumerable<Vector2> points)
    {
        vertices.AddRange(points);
        if (vertices.Count < MIN_POINT_COUNT) throw new ArgumentException("Area need at least 3 points", nameof(points));
        GenerateTriangle();
    }

    /// <summary>The outline in order; say with <see cref="MarkDirty"/> that it changed.</summary>
    public List<Vector2> Vertices => vertices;

    public void GenerateTriangle() => (triangles, isDirty) = (Triangulation.Triangulate(vertices), false);

    public void MarkDirty() => isDirty = true;

    /// <returns>A point of some triangle, each as likely; the first corner of an area that is no more than a line.</returns>
    public Vector2 GetRandomPoint()
    {
        if (isDirty) GenerateTriangle();
        if (triangles.Length == 0) return vertices.FirstOrDefault();
        return RandomWithinTriangle(triangles[GameLogic.Random(0, triangles.Length)]);
    }

    public static Vector2 RandomWithinTriangle(ReadOnlySpan<Vector2> triangle)
    {
        var s = MathF.Sqrt(GameLogic.Random(0f, 1f));
        var r = GameLogic.Random(0f, 1f);
        return (1 - s) * triangle[0] + s * (1 - r) * triangle[1] + s * r * triangle[2];
    }
}
