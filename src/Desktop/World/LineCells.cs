/*
 * Finds the cells of 16 by 16 pixels that spheres around models may touch, and draws them as
 * triangles for a shader that looks for lines. Mark starts afresh for one camera and picture size,
 * and Draw then joins neighbouring marked cells and sends them to a vertex buffer. Both rely on
 * the same columns, rows and size, so Mark comes first.
 */
using System.Numerics;
using Raylib_cs;
using Zelk.Graphics;

namespace Zelk.Desktop.World;

/// <summary>Parts the picture into cells and keeps those in which models may want lines: looking for them costs much.</summary>
internal sealed unsafe class LineCells
{
    private const int Size = 16;

    private readonly uint array;
    private uint buffer;
    private int capacity;
    private bool[] isMarked = [];
    private Vertex[] corners = [];
    private int columns, rows, width, height;

    public LineCells() => array = Rlgl.LoadVertexArray();

    /// <param name="camera">Who sees the models.</param>
    /// <param name="size">Of the picture, in pixels.</param>
    /// <param name="spheres">Around what may have lines: the middle, and how far it reaches.</param>
    /// <param name="widest">Of the lines, in pixels.</param>
    public void Mark(Camera camera, Vector2 size, ReadOnlySpan<Vector4> spheres, float widest)
    {
        (width, height) = ((int)size.X, (int)size.Y);
        (columns, rows) = ((width + Size - 1) / Size, (height + Size - 1) / Size);
        // The array never shrinks, so after a smaller picture only its first columns * rows
        // entries count, and only those are cleared.
        if (isMarked.Length < columns * rows) isMarked = new bool[columns * rows];
        isMarked.AsSpan(0, columns * rows).Clear();
        var toView = camera.ToView;
        // Pixels that one unit covers at distance 1: with M22 = 2 and a height of 1000 it is 1000,
        // so a unit seen from 10 away covers 100 pixels.
        var perUnit = camera.ToPicture.M22 * height / 2;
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
            // The radius is divided by the nearest distance, not the middle's, so the square errs
            // on the large side: at distance 10 with radius 1 and 1000 pixels a unit, it reaches
            // 111 pixels instead of 100, plus the line's width and one more.
            var reach = new Vector2(sphere.W * perUnit / nearest + widest + 1);
            Mark(middle - reach, middle + reach);
        }
    }

    /// <summary>Draws the marked cells with the shader in use.</summary>
    public void Draw()
    {
        var count = 0;
        for (var row = 0; row < rows; row++)
            for (var first = 0; first < columns; first++)
            {
                if (!isMarked[row * columns + first]) continue;
                var end = first + 1;
                while (end < columns && isMarked[row * columns + end]) end++;
                // Cells at the right and upper edge may be cut: a width of 100 gives 7 columns,
                // and the last ends at 100, not 112.
                Add(ref count, first * Size, row * Size, Math.Min(end * Size, width), Math.Min((row + 1) * Size, height));
                // The loop's own step then skips cell end as well, which is known to be unmarked
                // or past the row.
                first = end;
            }
        if (count == 0) return;
        Rlgl.EnableVertexArray(array);
        if (count > capacity) Grow();
        fixed (Vertex* data = corners)
            Rlgl.UpdateVertexBuffer(buffer, data, count * sizeof(Vertex), 0);
        Rlgl.DrawVertexArray(0, count);
        Rlgl.DisableVertexArray();
    }

    private void Mark(Vector2 min, Vector2 max)
    {
        var first = Vector2.Max(min / Size, Vector2.Zero);
        var last = Vector2.Min(max / Size, new Vector2(columns, rows) - Vector2.One);
        // The limits still have fractions here: with 5 columns, a start at 4.5 lies beyond last.X
        // = 4 but within cell 4, hence the + 1. A start at exactly 5 gets through, too, and fills
        // nothing, as its length becomes 0.
        if (max.X < 0 || max.Y < 0 || first.X > last.X + 1 || first.Y > last.Y + 1) return;
        for (var row = (int)first.Y; row <= (int)last.Y; row++)
            isMarked.AsSpan(row * columns + (int)first.X, Math.Max(0, (int)last.X - (int)first.X + 1)).Fill(true);
    }

    private void Add(ref int count, int left, int lower, int right, int upper)
    {
        // Six corners always fit after one step, as the length goes from 0 to 256 and then
        // doubles. Resizing keeps the cells added before.
        if (corners.Length < count + 6) Array.Resize(ref corners, Math.Max(256, corners.Length * 2));
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(left, lower), (right, lower), (right, upper), (left, lower), (right, upper), (left, upper)])
        {
            var share = new Vector2((float)x / width, (float)y / height);
            corners[count++] = new(new(share * 2 - Vector2.One, 0), share, 0xFFFFFFFF);
        }
    }

    /// <summary>
    /// Needs the vertex array bound, as Draw does before, because attributes are recorded in it.
    /// Taking the whole length of corners makes room for the count at hand and spares growing again
    /// for a few cells more.
    /// </summary>
    private void Grow()
    {
        if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
        capacity = corners.Length;
        buffer = Rlgl.LoadVertexBuffer(null, capacity * sizeof(Vertex), true);
        ScreenQuad.SetAttributes();
    }
}
