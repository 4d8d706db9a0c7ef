using Zelk.Graphics;

namespace Zelk.Desktop.Drawing;

/// <summary>The triangles of one draw list in the graphics card's memory.</summary>
internal sealed class CardVertices
{
    private readonly CornerBuffers buffers = new(copies: 2);
    private int version = -1;

    /// <summary>Makes the list's triangles the ones that are drawn. Sends them only when the list has changed.</summary>
    /// <param name="list">What is to be drawn.</param>
    /// <param name="staging">Room to write into, shared by all lists.</param>
    public void Use(DrawList list, ref Vertex[] staging)
    {
        if (version == list.Version)
        {
            buffers.Use();
            return;
        }
        version = list.Version;
        // Corners are written out triangle by triangle: the drawing interface knows no index above 65,535.
        var indices = list.Indices;
        var vertices = list.Vertices;
        if (staging.Length < indices.Length) staging = new Vertex[indices.Length * 3 / 2];
        var target = staging.AsSpan(0, indices.Length);
        for (var i = 0; i < target.Length; i++)
            target[i] = vertices[indices[i]];
        buffers.Send(target);
    }
}
