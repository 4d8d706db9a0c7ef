/*
 * Gives a checkered floor's distance field and its mesh, in which each tile is a sheet of its own.
 */
using System.Numerics;
using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

/// <summary>A floor of square tiles at height 0, painted in turn with the paint's two colours.</summary>
internal sealed class Tiles(float width, float depth, float tile) : Solid
{
    public override float Distance(Vector3 point)
    {
        var beyond = new Vector3(Math.Max(0, MathF.Abs(point.X) - width / 2), Math.Max(0, point.Y), Math.Max(0, MathF.Abs(point.Z) - depth / 2));
        // Within the edges and at or below the floor, the height itself counts, zero or negative.
        return beyond == Vector3.Zero ? point.Y : beyond.Length();
    }

    protected override void Build(Surface into, Detail detail)
    {
        var (columns, rows) = ((int)MathF.Round(width / tile), (int)MathF.Round(depth / tile));
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                var corner = new Vector3(column * tile - width / 2, 0, row * tile - depth / 2);
                // Row plus column, odd or even, picks the shade, so tiles sharing an edge differ.
                into.AddSheet(2, 2, (z, x) => corner + new Vector3(x, 0, z) * tile, (row + column) % 2);
            }
    }
}
