using Raylib_cs;
using Zelk.Desktop.Devices;
using Zelk.Graphics;

namespace Zelk.Desktop.Drawing;

/// <summary>The triangles of one draw list in the graphics card's memory.</summary>
internal sealed unsafe class CardVertices : DeviceResource
{
    // While one frame is being written, the card may still read the one before.
    private const int Copies = 2;

    private readonly uint[] arrays = new uint[Copies];
    private readonly uint[] buffers = new uint[Copies];
    private readonly int[] capacities = new int[Copies];
    private int current;
    private int version = -1;

    /// <summary>Makes the list's triangles the ones that are drawn. Sends them only when the list has changed.</summary>
    /// <param name="list">What is to be drawn.</param>
    /// <param name="staging">Room to write into, shared by all lists.</param>
    public void Use(DrawList list, ref Vertex[] staging)
    {
        if (version != list.Version)
        {
            version = list.Version;
            current = (current + 1) % Copies;
            Send(list, ref staging);
        }
        Rlgl.EnableVertexArray(arrays[current]);
    }

    protected override void Free()
    {
        for (var i = 0; i < Copies; i++)
            Drop(i);
    }

    // Corners are written out triangle by triangle: the drawing interface knows no index above 65,535.
    private void Send(DrawList list, ref Vertex[] staging)
    {
        var indices = list.Indices;
        var vertices = list.Vertices;
        if (staging.Length < indices.Length) staging = new Vertex[indices.Length * 3 / 2];
        var target = staging.AsSpan(0, indices.Length);
        for (var i = 0; i < target.Length; i++)
            target[i] = vertices[indices[i]];
        if (capacities[current] < indices.Length) Grow(staging.Length);
        fixed (Vertex* data = staging)
            Rlgl.UpdateVertexBuffer(buffers[current], data, indices.Length * sizeof(Vertex), 0);
    }

    private void Grow(int capacity)
    {
        Drop(current);
        capacities[current] = capacity;
        arrays[current] = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(arrays[current]);
        buffers[current] = Rlgl.LoadVertexBuffer(null, capacity * sizeof(Vertex), true);
        const int Float = 0x1406, Byte = 0x1401;
        // The places that the names in flat.vert stand for.
        SetAttribute(0, 3, Float, false, 0);
        SetAttribute(1, 2, Float, false, 12);
        SetAttribute(3, 4, Byte, true, 20);

        static void SetAttribute(uint index, int size, int type, CBool isNormalized, int offset)
        {
            Rlgl.SetVertexAttribute(index, size, type, isNormalized, sizeof(Vertex), offset);
            Rlgl.EnableVertexAttribute(index);
        }
    }

    private void Drop(int copy)
    {
        if (arrays[copy] == 0) return;
        Rlgl.UnloadVertexBuffer(buffers[copy]);
        Rlgl.UnloadVertexArray(arrays[copy]);
        arrays[copy] = 0;
    }
}
