using System.Numerics;

namespace Zelk.Graphics.Shapes;

/// <summary>The triangles of a solid, in its own space.</summary>
internal sealed class Surface
{
    public List<Vector3> Points { get; } = [];

    public List<int> Triangles { get; } = [];

    private readonly List<float> shades = [];
    private float lowest, highest;

    public Vector3 Middle { get; private set; }

    public float Radius { get; private set; }

    /// <summary>Joins equal points, once all are there, and measures them.</summary>
    public void Finish()
    {
        Join();
        var (min, max) = (Points[0], Points[0]);
        foreach (var point in Points)
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        Middle = (min + max) / 2;
        (lowest, highest) = (min.Y, max.Y);
        foreach (var point in Points)
            Radius = Math.Max(Radius, Vector3.Distance(Middle, point));
    }

    /// <summary>Where a point's paint lies between the foot's and the top's colour, 0 to 1.</summary>
    public float Shade(int point) =>
        point < shades.Count ? shades[point] : (Points[point].Y - lowest) / Math.Max(highest - lowest, 1e-5f);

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
    /// <param name="shade">0 or 1 for a sheet in one of the paint's two colours; below 0 the colours go over from the foot to the top.</param>
    public void AddSheet(int rows, int columns, Func<int, int, Vector3> at, float shade = -1)
    {
        var first = Points.Count;
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                Points.Add(at(row, column));
        while (shade >= 0 && shades.Count < Points.Count) shades.Add(shade);
        for (var row = 0; row + 1 < rows; row++)
            for (var column = 0; column + 1 < columns; column++)
            {
                var corner = first + row * columns + column;
                AddQuad(corner, corner + columns, corner + columns + 1, corner + 1);
            }
    }

    private void Join()
    {
        const float Grid = 20000;
        var numbers = new Dictionary<(int, int, int, float), int>();
        var places = new int[Points.Count];
        var count = 0;
        for (var i = 0; i < places.Length; i++)
        {
            var (point, shade) = (Points[i], i < shades.Count ? shades[i] : 0);
            var key = ((int)MathF.Round(point.X * Grid), (int)MathF.Round(point.Y * Grid), (int)MathF.Round(point.Z * Grid), shade);
            if (numbers.TryGetValue(key, out places[i])) continue;
            numbers[key] = places[i] = count;
            Points[count] = point;
            if (i < shades.Count) shades[count] = shade;
            count++;
        }
        if (shades.Count > count) shades.RemoveRange(count, shades.Count - count);
        Points.RemoveRange(count, Points.Count - count);
        for (var i = 0; i < Triangles.Count; i++)
            Triangles[i] = places[Triangles[i]];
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
