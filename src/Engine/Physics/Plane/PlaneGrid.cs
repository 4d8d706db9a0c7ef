using System.Numerics;

namespace Zelk.Physics.Plane;

/// <summary>Finds what lies near a place. It is filled anew for each step, which is cheaper than following hundreds that all move.</summary>
internal sealed class PlaneGrid(float cellSize)
{
    private const int Buckets = 1 << 11;

    private readonly int[] firsts = new int[Buckets];
    private readonly List<(Vector2 At, int Next)> entries = [];

    public void Clear()
    {
        Array.Fill(firsts, -1);
        entries.Clear();
    }

    /// <summary>Entries are numbered in the order they come.</summary>
    public void Add(Vector2 at)
    {
        ref var first = ref firsts[BucketOf(CellOf(at.X), CellOf(at.Y))];
        entries.Add((at, first));
        first = entries.Count - 1;
    }

    /// <summary>Adds the numbers of all entries within a square of twice the reach.</summary>
    public void Find(Vector2 around, float reach, List<int> found)
    {
        var (left, right) = (CellOf(around.X - reach), CellOf(around.X + reach));
        var (bottom, top) = (CellOf(around.Y - reach), CellOf(around.Y + reach));
        // A reach over most of the field costs less without cells.
        if ((right - (long)left + 1) * (top - (long)bottom + 1) > entries.Count)
        {
            for (var i = 0; i < entries.Count; i++)
                if (IsNear(entries[i].At, around, reach))
                    found.Add(i);
            return;
        }
        for (var y = bottom; y <= top; y++)
            for (var x = left; x <= right; x++)
                for (var i = firsts[BucketOf(x, y)]; i >= 0; i = entries[i].Next)
                    // Cells far apart may share a bucket.
                    if (CellOf(entries[i].At.X) == x && CellOf(entries[i].At.Y) == y && IsNear(entries[i].At, around, reach))
                        found.Add(i);
    }

    private static bool IsNear(Vector2 at, Vector2 around, float reach) => MathF.Abs(at.X - around.X) <= reach && MathF.Abs(at.Y - around.Y) <= reach;

    private int CellOf(float value) => (int)MathF.Floor(Math.Clamp(value / cellSize, -1e8f, 1e8f));

    private static int BucketOf(int x, int y) => (x * 73856093 ^ y * 19349663) & Buckets - 1;
}
