/*
 * Uploads a mesh's vertices and indices once and draws them in many copies with one call. Of makes
 * the buffer when a mesh is first asked for and keeps it in the mesh's Handle, so later changes to
 * the mesh's arrays do not reach the card.
 */
using Raylib_cs;
using Zelk.Graphics.Models;

namespace Zelk.Desktop.World;

/// <summary>A mesh in the screen's memory.</summary>
internal sealed unsafe class MeshBuffer
{
    private const int Float = 0x1406, Byte = 0x1400, UnsignedByte = 0x1401;

    private readonly uint array;
    private readonly int count;

    private MeshBuffer(Graphics.Models.Mesh mesh)
    {
        count = mesh.Indices.Length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (MeshVertex* vertices = mesh.Vertices)
            Rlgl.LoadVertexBuffer(vertices, mesh.Vertices.Length * sizeof(MeshVertex), false);
        // The vertex array remembers this index buffer, so it must be bound during the upload;
        // Draw then binds nothing else.
        fixed (ushort* indices = mesh.Indices)
            Rlgl.LoadVertexBufferElement(indices, count * sizeof(ushort), false);
        // Offsets have to match the layout of MeshVertex: three floats fill bytes 0 to 11, then
        // come three groups of four bytes at 12, 16 and 20. The last is not normalized, so the
        // shader gets 0 to 255 instead of 0 to 1.
        SetAttribute(0, 3, Float, false, 0);
        SetAttribute(2, 4, Byte, true, 12);
        SetAttribute(3, 4, UnsignedByte, true, 16);
        SetAttribute(4, 4, UnsignedByte, false, 20);
        Rlgl.DisableVertexArray();
    }

    public static MeshBuffer Of(Graphics.Models.Mesh mesh)
    {
        if (mesh.Handle is not MeshBuffer buffer) mesh.Handle = buffer = new MeshBuffer(mesh);
        return buffer;
    }

    public void Draw(int copies)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElementsInstanced(0, count, null, copies);
    }

    private static void SetAttribute(uint index, int size, int type, CBool isNormalized, int offset)
    {
        Rlgl.SetVertexAttribute(index, size, type, isNormalized, sizeof(MeshVertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }
}
