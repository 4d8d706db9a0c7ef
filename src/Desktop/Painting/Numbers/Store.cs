using System.Runtime.InteropServices;

namespace Zelk.Desktop.Painting;

/// <summary>Memory that all cores work in. It is kept from frame to frame, grows when more is needed, and goes with its owner.</summary>
internal sealed unsafe class Store<T> where T : unmanaged
{
    // Cores would wait for each other's parts of one cache line.
    private const int Alignment = 64;

    private int room;

    ~Store() => NativeMemory.AlignedFree(Start);

    public T* Start { get; private set; }

    /// <summary>Makes room for so many; when it grows, what was there is lost.</summary>
    public T* Fit(int count)
    {
        if (count <= room) return Start;
        NativeMemory.AlignedFree(Start);
        Start = null;
        room = count + count / 4;
        // The last eight may be read and written together.
        Start = (T*)NativeMemory.AlignedAlloc((nuint)((room + 8) * sizeof(T)), Alignment);
        return Start;
    }
}
