namespace Zelk.Desktop.Drawing;

/// <summary>What a picture took: calls, and the corners and triangles of all solid things in all passes.</summary>
internal readonly record struct DrawCost(int Calls, int Corners, int Triangles)
{
    public static DrawCost operator +(in DrawCost a, in DrawCost b) => new(a.Calls + b.Calls, a.Corners + b.Corners, a.Triangles + b.Triangles);
}
