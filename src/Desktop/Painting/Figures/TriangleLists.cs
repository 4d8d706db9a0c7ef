using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zelk.Desktop.Painting;

/// <summary>
/// Triangles by the strips of rows that they touch. Each heap of figures has lists of its own, so that its core needn't mind the others,
/// and the order stays the same whoever is quicker.
/// </summary>
internal sealed unsafe class TriangleLists
{
    private const int LeastRoom = 64;

    private List[] lists = [];
    private int heaps, strips;

    private struct List
    {
        public Triangle* Start;
        public int Count, Room;
    }

    ~TriangleLists()
    {
        foreach (var list in lists)
            NativeMemory.Free(list.Start);
    }

    /// <summary>Empties all lists.</summary>
    public void Begin(int heaps, int strips)
    {
        (this.heaps, this.strips) = (heaps, strips);
        if (lists.Length < heaps * strips) Array.Resize(ref lists, heaps * strips * 5 / 4);
        foreach (ref var list in lists.AsSpan())
            list.Count = 0;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Add(int heap, int strip, Triangle triangle)
    {
        ref var list = ref lists[heap * strips + strip];
        if (list.Count == list.Room) Grow(ref list);
        list.Start[list.Count++] = triangle;
    }

    /// <returns>What one heap has in a strip, in the order in which it came.</returns>
    public ReadOnlySpan<Triangle> Of(int heap, int strip)
    {
        ref var list = ref lists[heap * strips + strip];
        return new(list.Start, list.Count);
    }

    private static void Grow(ref List list)
    {
        list.Room = Math.Max(LeastRoom, list.Room * 2);
        list.Start = (Triangle*)NativeMemory.Realloc(list.Start, (nuint)(list.Room * sizeof(Triangle)));
    }
}
