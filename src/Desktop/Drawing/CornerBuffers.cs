using Raylib_cs;
using Zelk.Desktop.Devices;
using Zelk.Graphics;

namespace Zelk.Desktop.Drawing;

/// <summary>Room in the graphics card's memory for corners that change all the time, a few times over: what was written last may still be read.</summary>
/// <param name="copies">How often they are written before the card has surely read the first ones.</param>
internal sealed unsafe class CornerBuffers(int copies) : DeviceResource
{
    private readonly uint[] arrays = new uint[copies];
    private readonly uint[] buffers = new uint[copies];
    private readonly int[] capacities = new int[copies];
    private int current;

    /// <summary>Sends corners, three a triangle, and has them drawn next.</summary>
    public void Send(ReadOnlySpan<Vertex> corners)
    {
        current = (current + 1) % copies;
        if (capacities[current] < corners.Length) Grow(corners.Length * 3 / 2);
        Use();
        fixed (Vertex* data = corners)
            Rlgl.UpdateVertexBuffer(buffers[current], data, corners.Length * sizeof(Vertex), 0);
    }

    /// <summary>Has those that were sent last drawn next.</summary>
    public void Use() => Rlgl.EnableVertexArray(arrays[current]);

    protected override void Free()
    {
        for (current = 0; current < copies; current++)
            Drop();
    }

    private void Grow(int capacity)
    {
        Drop();
        capacities[current] = capacity;
        arrays[current] = Rlgl.LoadVertexArray();
        Use();
        buffers[current] = Rlgl.LoadVertexBuffer(null, capacity * sizeof(Vertex), true);
        const int Float = 0x1406, Byte = 0x1401;
        // The places that the names in flat.vert and quad.vert stand for.
        SetAttribute(0, 3, Float, false, 0);
        SetAttribute(1, 2, Float, false, 12);
        SetAttribute(3, 4, Byte, true, 20);

        static void SetAttribute(uint index, int size, int type, CBool isNormalized, int offset)
        {
            Rlgl.SetVertexAttribute(index, size, type, isNormalized, sizeof(Vertex), offset);
            Rlgl.EnableVertexAttribute(index);
        }
    }

    private void Drop()
    {
        if (arrays[current] == 0) return;
        Rlgl.UnloadVertexBuffer(buffers[current]);
        Rlgl.UnloadVertexArray(arrays[current]);
        arrays[current] = 0;
    }
}
