using System.Numerics;

namespace Zelk.Graphics.Shapes;

/// <summary>A solid in its place in a part.</summary>
/// <param name="Soft">How far it melts into the pieces before it; 0 starts a new lump.</param>
/// <param name="Rough">How high its bumps are.</param>
/// <param name="IsFaceted">Each triangle is flat, as on cut stones.</param>
internal sealed record Piece(Solid Solid, Paint Paint, Matrix4x4 Place, bool IsMirrored, float Soft, float Rough, bool IsFaceted)
{
    private readonly Matrix4x4 toSolid = Matrix4x4.Invert(Place, out var inverse) ? inverse : Matrix4x4.Identity;

    public float Distance(Vector3 point)
    {
        if (IsMirrored) point.X = -point.X;
        return Solid.Distance(Vector3.Transform(point, toSolid));
    }

    public Vector3 ToPart(Vector3 own)
    {
        var point = Vector3.Transform(own, Place);
        if (IsMirrored) point.X = -point.X;
        return point;
    }
}
