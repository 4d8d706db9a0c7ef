using System.Numerics;
using System.Runtime.Intrinsics;
using static Zelk.Desktop.Painting.PictureFigures;

namespace Zelk.Desktop.Painting;

/// <summary>Cuts off what reaches nearer to the eye than anything is seen, or behind it.</summary>
/// <param name="nextCorner">From here on there is room for new corners: two for each triangle.</param>
internal unsafe struct NearCut(PictureFigures figures, float mostNearness, int nextCorner)
{
    /// <summary>Finds what is left of a triangle.</summary>
    /// <param name="left">Takes its corners.</param>
    /// <returns>How many it has: none, three or four.</returns>
    public int Cut(int a, int b, int c, Span<int> left)
    {
        var count = 0;
        var before = c;
        foreach (var corner in (ReadOnlySpan<int>)[a, b, c])
        {
            if (IsSeen(before) != IsSeen(corner)) left[count++] = Between(before, corner);
            if (IsSeen(corner)) left[count++] = corner;
            before = corner;
        }
        return count;
    }

    private readonly float NearnessOf(int corner) => figures.Corners[corner * CornerSize];

    private readonly bool IsSeen(int corner) => NearnessOf(corner) > 0 && NearnessOf(corner) <= mostNearness;

    /// <returns>A new corner where the way between two others is as near as can be seen.</returns>
    private int Between(int from, int to)
    {
        var (start, end) = (1 / NearnessOf(from), 1 / NearnessOf(to));
        var share = (1 / mostNearness - start) / (end - start);
        var made = nextCorner++;
        Mix(figures.Corners, CornerSize, from, to, share, made);
        Mix(figures.Shines, ShineSize, from, to, share, made);
        figures.Corners[made * CornerSize] = mostNearness;
        // Places have been divided by their distance.
        figures.Places[made] = Vector2.Lerp(figures.Places[from] * start, figures.Places[to] * end, share) * mostNearness;
        return made;
    }

    private static void Mix(float* numbers, int size, int from, int to, float share, int made)
    {
        var (a, b) = (Vector256.Load(numbers + from * size), Vector256.Load(numbers + to * size));
        (a + (b - a) * share).Store(numbers + made * size);
    }
}
