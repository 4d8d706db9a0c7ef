using System.Numerics;

namespace Zelk.Graphics.Shapes;

/// <summary>The triangles of a solid, in its own space.</summary>
internal sealed class Surface
{
    public List<Vector3> Points { get; } = [];

    public List<int> Triangles { get; } = [];

    public Vector3 Middle { get; private set; }

    public float Radius { get; private set; }

    public void Measure()
    {
        var (min, max) = (Points[0], Points[0]);
        foreach (var point in Points)
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        Middle = (min + max) / 2;
        foreach (var point in Points)
            Radius = Math.Max(Radius, Vector3.Distance(Middle, point));
    }

    /// <summary>Adds rings of points, each with the same number, joined into a closed skin. The first ring lies lowest.</summary>
    /// <param name="around">Points a ring.</param>
    public void AddRings(int rings, int around, Func<int, int, Vector3> at)
    {
        var first = Points.Count;
        for (var ring = 0; ring < rings; ring++)
            for (var step = 0; step < around; step++)
                Points.Add(at(ring, step));
        for (var ring = 0; ring + 1 < rings; ring++)
            for (var step = 0; step < around; step++)
            {
                var (low, next) = (first + ring * around + step, first + ring * around + (step + 1) % around);
                AddQuad(low, low + around, next + around, next);
            }
    }

    /// <summary>Adds a sheet of points in rows.</summary>
    public void AddSheet(int rows, int columns, Func<int, int, Vector3> at)
    {
        var first = Points.Count;
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                Points.Add(at(row, column));
        for (var row = 0; row + 1 < rows; row++)
            for (var column = 0; column + 1 < columns; column++)
            {
                var corner = first + row * columns + column;
                AddQuad(corner, corner + columns, corner + columns + 1, corner + 1);
            }
    }

    private void AddQuad(int a, int b, int c, int d)
    {
        AddTriangle(a, b, c);
        AddTriangle(a, c, d);
    }

    private void AddTriangle(int a, int b, int c)
    {
        // Rings that close to a point leave triangles without an area.
        if (Vector3.Cross(Points[b] - Points[a], Points[c] - Points[a]).LengthSquared() < 1e-14f) return;
        Triangles.AddRange([a, b, c]);
    }
}
