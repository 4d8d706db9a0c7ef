using System.Numerics;
using Raylib_cs;
using Zelk.Desktop.Drawing;
using Zelk.Graphics;

namespace Zelk.Desktop.World;

/// <summary>Two triangles over a whole picture, to work on what was drawn before.</summary>
internal sealed class ScreenQuad
{
    private readonly CornerBuffers buffer = new(copies: 1);

    public ScreenQuad()
    {
        ReadOnlySpan<Vector2> corners = [new(-1, -1), new(1, -1), new(1, 1), new(-1, -1), new(1, 1), new(-1, 1)];
        Span<Vertex> vertices = stackalloc Vertex[corners.Length];
        for (var i = 0; i < vertices.Length; i++)
            vertices[i] = new(new(corners[i], 0), corners[i] / 2 + new Vector2(0.5f), 0xFFFFFFFF);
        buffer.Send(vertices);
        Rlgl.DisableVertexArray();
    }

    /// <param name="shader">Made with "quad.vert".</param>
    /// <param name="source">The picture it reads.</param>
    /// <param name="parameters">What the shader makes of them.</param>
    public void Draw(WorldShader shader, uint source, Vector4 parameters)
    {
        Use(shader, source, parameters);
        buffer.Use();
        Rlgl.DrawVertexArray(0, 6);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Has the next triangles drawn so, for who brings his own.</summary>
    public static void Use(WorldShader shader, uint source, Vector4 parameters)
    {
        shader.Use();
        shader.SetTexture("texture0", 0, source);
        shader.Set("parameters", parameters);
    }
}
