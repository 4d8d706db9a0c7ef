using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Zelk.Desktop.Painting;

/// <summary>The pixels whose middles may lie in a triangle.</summary>
internal readonly struct PixelBounds
{
    private readonly Vector128<int> first, last;

    /// <param name="from">The first pixel that counts: x and y.</param>
    /// <param name="to">The last one.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public PixelBounds(Vector2 a, Vector2 b, Vector2 c, Vector2 from, Vector2 to)
    {
        var half = new Vector2(0.5f);
        var low = Vector2.MaxNative(Vector2.MinNative(a, Vector2.MinNative(b, c)) - half, from);
        var high = Vector2.MinNative(Vector2.MaxNative(a, Vector2.MaxNative(b, c)) - half, to);
        first = Vector128.ConvertToInt32Native(Vector128.Ceiling(low.AsVector128Unsafe()));
        last = Vector128.ConvertToInt32Native(Vector128.Floor(high.AsVector128Unsafe()));
    }

    public int FirstX => first[0];

    public int FirstY => first[1];

    public int LastX => last[0];

    public int LastY => last[1];

    public bool IsEmpty => LastX < FirstX || LastY < FirstY;
}
