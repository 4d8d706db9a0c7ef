using Clipper2Lib;

namespace GameFramework;

/// <summary>Cuts flat outlines into triangles.</summary>
public static class Triangulation
{
    private const int Decimals = 4;

    /// <param name="points">The outline in order; its last point joins the first.</param>
    /// <returns>Three corners each; none when the points lie on one line.</returns>
    public static Vector2[][] Triangulate(IReadOnlyList<Vector2> points) => Triangulate(points, []);

    /// <param name="points">The outline.</param>
    /// <param name="holes">Outlines inside it that stay empty.</param>
    public static Vector2[][] Triangulate(IReadOnlyList<Vector2> points, IReadOnlyList<IReadOnlyList<Vector2>> holes)
    {
        // Outlines run one way round and holes the other.
        var paths = new PathsD { PathOf(points, isHole: false) };
        foreach (var hole in holes)
            paths.Add(PathOf(hole, isHole: true));
        return Clipper.Triangulate(paths, Decimals, out var triangles) == TriangulateResult.success
            ? [.. triangles.Select(static triangle => triangle.Select(static corner => new Vector2((float)corner.x, (float)corner.y)).ToArray())]
            : [];
    }

    /// <summary>The same as a mesh that lies on the ground: each corner once, and three numbers for each triangle.</summary>
    public static (List<Vector3> Vertices, List<int> Indices) ToGround(Vector2[][] triangles)
    {
        var vertices = new List<Vector3>();
        var indices = new List<int>();
        var places = new Dictionary<Vector2, int>();
        foreach (var triangle in triangles)
            for (var corner = triangle.Length - 1; corner >= 0; corner--)
            {
                if (!places.TryGetValue(triangle[corner], out var index))
                {
                    places[triangle[corner]] = index = vertices.Count;
                    vertices.Add(new(triangle[corner].X, 0, triangle[corner].Y));
                }
                indices.Add(index);
            }
        return (vertices, indices);
    }

    private static PathD PathOf(IReadOnlyList<Vector2> points, bool isHole)
    {
        var path = new PathD(points.Select(static point => new PointD(point.X, point.Y)));
        return Clipper.IsPositive(path) == isHole ? Clipper.ReversePath(path) : path;
    }
}
