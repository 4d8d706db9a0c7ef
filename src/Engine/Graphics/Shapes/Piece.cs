using System.Numerics;

namespace Zelk.Graphics.Shapes;

/// <summary>A solid in its place in a part.</summary>
/// <param name="Soft">How far it melts into the pieces before it; 0 starts a new lump.</param>
/// <param name="Rough">How high its bumps are.</param>
/// <param name="IsFaceted">Each triangle is flat, as on cut stones.</param>
internal sealed record Piece(Solid Solid, Paint Paint, Matrix4x4 Place, bool IsMirrored, float Soft, float Rough, bool IsFaceted)
{
    private readonly Matrix4x4 toSolid = Matrix4x4.Invert(Place, out var inverse) ? inverse : Matrix4x4.Identity;

    private readonly Vector3 middle = Vector3.Transform(Solid.Middle, Place);

    public float Distance(Vector3 point)
    {
        if (IsMirrored) point.X = -point.X;
        return Solid.Distance(Vector3.Transform(point, toSolid));
    }

    /// <summary>The distance if it matters, that is if it is below a limit; else something above the limit.</summary>
    public float Distance(Vector3 point, float limit)
    {
        var seen = IsMirrored ? point with { X = -point.X } : point;
        var reach = limit + Solid.Radius;
        return Vector3.DistanceSquared(seen, middle) > reach * reach ? limit + 1 : Distance(point);
    }

    public Vector3 ToPart(Vector3 own)
    {
        var point = Vector3.Transform(own, Place);
        if (IsMirrored) point.X = -point.X;
        return point;
    }
}
