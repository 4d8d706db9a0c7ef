using System.Numerics;
using Raylib_cs;
using Zelk.Desktop.Drawing;
using Zelk.Graphics;

namespace Zelk.Desktop.World;

/// <summary>Parts a picture into cells, and marks those with models in them: only there is it worth to look for lines and rough edges.</summary>
internal sealed class PictureCells
{
    private const int Size = 16;

    // A picture's cells are drawn in two parts.
    private readonly CornerBuffers buffers = new(copies: 4);
    private bool[] isMarked = [];
    private Vertex[] corners = [];
    private Vector2 size;
    private int columns, rows, count;

    /// <summary>Forgets all marks.</summary>
    /// <param name="picture">How many pixels it has.</param>
    public void Begin(Vector2 picture)
    {
        size = picture;
        (columns, rows) = (((int)size.X + Size - 1) / Size, ((int)size.Y + Size - 1) / Size);
        if (isMarked.Length < columns * rows) isMarked = new bool[columns * rows];
        isMarked.AsSpan().Clear();
    }

    /// <param name="camera">Who sees the models.</param>
    /// <param name="spheres">Around them: the middle, and how far it reaches.</param>
    /// <param name="margin">Pixels around them that count, too.</param>
    public void Mark(Camera camera, ReadOnlySpan<Vector4> spheres, float margin)
    {
        var toView = camera.ToView;
        var perUnit = camera.ToPicture.M22 * size.Y / 2;
        foreach (var sphere in spheres)
        {
            var at = Vector3.Transform(sphere.AsVector3(), toView);
            // The near side looks largest; what reaches up to the camera may be anywhere.
            var (distance, nearest) = camera.IsOrthographic ? (1, 1) : (at.Z, at.Z - sphere.W);
            if (nearest <= camera.Near)
            {
                Mark(Vector2.Zero, size);
                continue;
            }
            var middle = new Vector2(at.X, at.Y) * perUnit / distance + size / 2;
            var reach = new Vector2(sphere.W * perUnit / nearest + margin);
            Mark(middle - reach, middle + reach);
        }
    }

    /// <summary>Draws all cells that are marked, or all others, with the shader in use.</summary>
    public void Draw(bool marked)
    {
        count = 0;
        for (var row = 0; row < rows; row++)
            for (var first = 0; first < columns;)
            {
                var end = first + 1;
                while (end < columns && isMarked[row * columns + end] == isMarked[row * columns + first]) end++;
                if (isMarked[row * columns + first] == marked) Add(new Vector2(first, row) * Size, Vector2.Min(new Vector2(end, row + 1) * Size, size));
                first = end;
            }
        if (count == 0) return;
        buffers.Send(corners.AsSpan(0, count));
        Rlgl.DrawVertexArray(0, count);
        Rlgl.DisableVertexArray();
    }

    private void Mark(Vector2 min, Vector2 max)
    {
        var first = Vector2.Max(min / Size, Vector2.Zero);
        var last = Vector2.Min(max / Size, new Vector2(columns, rows) - Vector2.One);
        if (max.X < 0 || max.Y < 0 || first.X >= columns) return;
        for (var row = (int)first.Y; row <= (int)last.Y; row++)
            isMarked.AsSpan(row * columns + (int)first.X, (int)last.X - (int)first.X + 1).Fill(true);
    }

    private void Add(Vector2 min, Vector2 max)
    {
        if (corners.Length < count + 6) Array.Resize(ref corners, Math.Max(256, corners.Length * 2));
        foreach (var corner in (ReadOnlySpan<Vector2>)[min, new(max.X, min.Y), max, min, max, new(min.X, max.Y)])
            corners[count++] = new(new(corner / size * 2 - Vector2.One, 0), corner / size, 0xFFFFFFFF);
    }
}
