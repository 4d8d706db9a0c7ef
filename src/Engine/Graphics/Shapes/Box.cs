/*
 * Measures and meshes a box that is kept as an inner box plus a rounding radius around it.
 * Distance works on those two values alone. Build chooses between two meshes: six bent face sheets
 * that meet in the middle of the rounding, or, where the error stays within the tolerance, flat
 * faces with cut edges and corners from BuildCut. A shadow gets just the six flat faces.
 */
using System.Numerics;
using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

/// <summary>A box with rounded edges.</summary>
internal sealed class Box : Solid
{
    private readonly Vector3 inner;
    private readonly float round;

    public Box(Vector3 size, float round)
    {
        var half = size / 2;
        // The upper limit keeps inner above zero on each axis, and the lower one leaves Place a
        // rounding to bend around.
        this.round = Math.Clamp(round, 0.001f, Math.Min(half.X, Math.Min(half.Y, half.Z)) * 0.999f);
        inner = half - new Vector3(this.round);
    }

    public override float Distance(Vector3 point)
    {
        var beyond = Vector3.Abs(point) - inner;
        // The first term counts outside the inner box, the second inside it, where it is negative.
        // With inner 0.4 and round 0.1, a point at x = 0.7 gives 0.3 + 0 - 0.1 = 0.2.
        return Vector3.Max(beyond, Vector3.Zero).Length() + Math.Min(0, Math.Max(beyond.X, Math.Max(beyond.Y, beyond.Z))) - round;
    }

    protected override void Build(Surface into, Detail detail)
    {
        // A quarter of a circle lies this much above its chord.
        if (detail != Detail.Fine && round * 0.29f < Tolerance(1, detail))
        {
            BuildCut(into, detail == Detail.Shadow ? 0 : round);
            return;
        }
        // A rounding of 0.05 gets 1 step, 0.1 gets 2 and 0.3 gets 3.
        var steps = detail == Detail.Fine ? Math.Clamp((int)MathF.Round(1 + round * 6), 1, 3) : 1;
        var side = 2 * steps + 2;
        for (var axis = 0; axis < 3; axis++)
            foreach (var sign in (ReadOnlySpan<float>)[-1, 1])
            {
                var (main, facing) = (axis, sign);
                // Changing the sign of facing mirrors the sheet; running its rows backwards undoes
                // that, so opposite faces wind alike seen from outside.
                into.AddSheet(side, side, (row, column) => Place(main, facing, facing > 0 ? row : side - 1 - row, column, steps));
            }
    }

    // With its edges cut off flat instead of rounded.
    private void BuildCut(Surface into, float cut)
    {
        var half = inner + new Vector3(round);
        for (var axis = 0; axis < 3; axis++)
        {
            var (a, b, c) = (axis, (axis + 1) % 3, (axis + 2) % 3);
            foreach (var sign in (ReadOnlySpan<float>)[-1, 1])
            {
                var facing = sign;
                into.AddSheet(2, 2, (row, column) => At(a, facing, b, row * 2 - 1, c, column * 2 - 1));
                // Without a cut, the strips and corners below would have no area.
                if (cut == 0) continue;
                // The edges along the third axis, between this face and the next.
                foreach (var other in (ReadOnlySpan<float>)[-1, 1])
                {
                    var next = other;
                    // Row 0 lies on this face and row 1 on the next one, so the strip spans the
                    // gap that the cut leaves between them.
                    into.AddSheet(2, 2, (row, column) => row == 0 ? At(a, facing, b, next, c, column * 2 - 1) : At(b, next, c, column * 2 - 1, a, facing));
                }
            }
        }
        if (cut == 0) return;
        for (var corner = 0; corner < 8; corner++)
        {
            // The three bits of the number pick the signs: corner 5 gives (1, -1, 1).
            var (x, y, z) = ((corner & 1) * 2 - 1, (corner & 2) - 1, (corner & 4) / 2 - 1);
            // Both points of row 1 are the same, which makes the sheet a single triangle between
            // three faces.
            into.AddSheet(2, 2, (row, column) => row + column == 0 ? At(0, x, 1, y, 2, z) : row == 0 ? At(1, y, 2, z, 0, x) : At(2, z, 0, x, 1, y));
        }

        // A corner of the face that looks along the first axis.
        Vector3 At(int a, float signA, int b, float signB, int c, float signC)
        {
            var point = Vector3.Zero;
            (point[a], point[b], point[c]) = (signA * half[a], signB * (half[b] - cut), signC * (half[c] - cut));
            return point;
        }
    }

    // A face's points bend around its edges up to the middle of the rounding, where the next face goes on.
    private Vector3 Place(int axis, float facing, int row, int column, int steps)
    {
        var (a, signA) = Bend(row, steps);
        var (b, signB) = Bend(column, steps);
        var outwards = Vector3.Zero;
        var corner = Vector3.Zero;
        (outwards[axis], outwards[(axis + 1) % 3], outwards[(axis + 2) % 3]) = (facing, b, a);
        (corner[axis], corner[(axis + 1) % 3], corner[(axis + 2) % 3]) = (facing, signB, signA);
        return corner * inner + Vector3.Normalize(outwards) * round;
    }

    private static (float Lean, float Sign) Bend(int index, int steps)
    {
        var sign = index <= steps ? -1 : 1;
        // Counts steps away from the flat middle. With 2 steps, indices 0 to 5 give 2, 1, 0, 0, 1,
        // 2; the two zeros have opposite signs and span the flat part. The outermost lean is 1,
        // which is 45 degrees, where the neighbouring face takes over.
        var fromFlat = sign < 0 ? steps - index : index - steps - 1;
        return (sign * MathF.Tan(MathF.PI / 4 * fromFlat / steps), sign);
    }
}
