/*
 * Turns a row of knots into a strip of quads, one between each pair of neighbours. The owner calls
 * Clear, then Add in order along the band, then Draw, which asks for the eye's direction at each
 * knot and widens the band at right angles to it.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Zelk.Graphics.Flats;

/// <summary>A band through points that always turns its face to the eye.</summary>
internal sealed class Ribbon
{
    private readonly List<Knot> knots = [];

    private readonly record struct Knot(Vector3 Point, float Width, uint Color, float Along);

    public void Clear() => knots.Clear();

    /// <param name="along">The texture's place along the band.</param>
    public void Add(Vector3 point, float width, uint color, float along) => knots.Add(new(point, width, color, along));

    /// <param name="eye">Gives the direction from a point to the eye.</param>
    public void Draw(DrawList list, Func<Vector3, Vector3> eye)
    {
        if (knots.Count < 2) return;
        var span = CollectionsMarshal.AsSpan(knots);
        // Three knots make two quads, so 8 corners. The span looks into the list's own storage:
        // eye must not add to that list meanwhile.
        var corners = list.AddQuads((span.Length - 1) * 4);
        // Both quads at a knot share its edge points, which leaves no gap at bends.
        var (left, right) = Edges(span, 0, eye);
        for (var i = 0; i + 1 < span.Length; i++)
        {
            var (nextLeft, nextRight) = Edges(span, i + 1, eye);
            var (from, to) = (span[i], span[i + 1]);
            corners[i * 4] = new(right, new(from.Along, 1), from.Color);
            corners[i * 4 + 1] = new(left, new(from.Along, 0), from.Color);
            corners[i * 4 + 2] = new(nextLeft, new(to.Along, 0), to.Color);
            corners[i * 4 + 3] = new(nextRight, new(to.Along, 1), to.Color);
            (left, right) = (nextLeft, nextRight);
        }
    }

    private static (Vector3 Left, Vector3 Right) Edges(Span<Knot> knots, int index, Func<Vector3, Vector3> eye)
    {
        var point = knots[index].Point;
        // Inner knots take the direction between their two neighbours, end knots that of their
        // single segment.
        var direction = knots[Math.Min(index + 1, knots.Length - 1)].Point - knots[Math.Max(index - 1, 0)].Point;
        var side = Vector3.Cross(direction, eye(point));
        // Coinciding points, or a band running straight at the eye, give no side; normalizing that
        // would yield NaN, so the band narrows to nothing there.
        side = side.LengthSquared() < 1e-12f ? Vector3.Zero : Vector3.Normalize(side) * (knots[index].Width / 2);
        return (point + side, point - side);
    }
}
