/*
 * Treats the pieces from first up to, but not including, end as one blended distance field. Settle
 * pushes a piece's points out to that common surface, and Normal reads the field's slope there.
 */
using System.Numerics;

namespace Zelk.Graphics.Shapes;

/// <summary>Neighbouring pieces that melt into one another: the surface they have together.</summary>
internal readonly struct Lump(List<Piece> pieces, int first, int end)
{
    /// <summary>Moves a point of one piece out to the common surface, unless it lies deep in another one.</summary>
    public Vector3 Settle(Vector3 point, int self)
    {
        if (end - first == 1) return point;
        var (other, soft) = (float.MaxValue, 0f);
        for (var i = first; i < end; i++)
        {
            soft = Math.Max(soft, pieces[i].Soft);
            if (i != self) other = Math.Min(other, pieces[i].Distance(point, 0.3f));
        }
        if (other > soft) return point;
        // The push is at most a quarter of soft, the most that one blend adds, and fades to
        // nothing once the point lies 0.2 * soft deep in another piece.
        var outwards = Math.Min(-Distance(point), soft / 4) * Math.Clamp(1 + other / (soft * 0.2f), 0, 1);
        return point + Normal(point) * Math.Max(0, outwards);
    }

    public Vector3 Normal(Vector3 point)
    {
        const float Step = 0.002f;
        var slope = Vector3.Zero;
        foreach (var corner in (ReadOnlySpan<Vector3>)[new(1, -1, -1), new(-1, -1, 1), new(-1, 1, -1), new(1, 1, 1)])
            slope += corner * Distance(point + corner * Step);
        // Where the field has no clear slope, up is used instead of dividing by almost zero.
        return slope.LengthSquared() < 1e-16f ? Vector3.UnitY : Vector3.Normalize(slope);
    }

    private float Distance(Vector3 point)
    {
        var distance = pieces[first].Distance(point);
        for (var i = first + 1; i < end; i++)
        {
            var (next, soft) = (pieces[i].Distance(point), pieces[i].Soft);
            var near = Math.Max(soft - MathF.Abs(distance - next), 0) / soft;
            // Two equal distances with soft 0.2 come out 0.05 lower; from a difference of 0.2 on,
            // the plain minimum remains. Soft must be above 0 after the first piece, which the
            // grouping in Sculptor.Build ensures.
            distance = Math.Min(distance, next) - near * near * soft / 4;
        }
        return distance;
    }
}
