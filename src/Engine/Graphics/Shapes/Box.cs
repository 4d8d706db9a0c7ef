using System.Numerics;

namespace Zelk.Graphics.Shapes;

/// <summary>A box with rounded edges.</summary>
internal sealed class Box : Solid
{
    private readonly Vector3 inner;
    private readonly float round;

    public Box(Vector3 size, float round)
    {
        var half = size / 2;
        this.round = Math.Clamp(round, 0.001f, Math.Min(half.X, Math.Min(half.Y, half.Z)) * 0.999f);
        inner = half - new Vector3(this.round);
    }

    public override float Distance(Vector3 point)
    {
        var beyond = Vector3.Abs(point) - inner;
        return Vector3.Max(beyond, Vector3.Zero).Length() + Math.Min(0, Math.Max(beyond.X, Math.Max(beyond.Y, beyond.Z))) - round;
    }

    protected override void Build(Surface into)
    {
        var steps = Math.Clamp((int)MathF.Round(1 + round * 6), 1, 3);
        var side = 2 * steps + 2;
        for (var axis = 0; axis < 3; axis++)
            foreach (var sign in (ReadOnlySpan<float>)[-1, 1])
            {
                var (main, facing) = (axis, sign);
                into.AddSheet(side, side, (row, column) => Place(main, facing, facing > 0 ? row : side - 1 - row, column, steps));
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
        var fromFlat = sign < 0 ? steps - index : index - steps - 1;
        return (sign * MathF.Tan(MathF.PI / 4 * fromFlat / steps), sign);
    }
}
