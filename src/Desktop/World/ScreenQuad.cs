using System.Numerics;
using Raylib_cs;
using Zelk.Graphics;

namespace Zelk.Desktop.World;

/// <summary>Two triangles over a whole picture, to work on what was drawn before.</summary>
internal sealed unsafe class ScreenQuad
{
    private readonly uint array;

    public ScreenQuad()
    {
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        ReadOnlySpan<Vector2> corners = [new(-1, -1), new(1, -1), new(1, 1), new(-1, -1), new(1, 1), new(-1, 1)];
        var vertices = new Vertex[corners.Length];
        for (var i = 0; i < vertices.Length; i++)
            vertices[i] = new(new(corners[i], 0), corners[i] / 2 + new Vector2(0.5f), 0xFFFFFFFF);
        fixed (Vertex* data = vertices)
            Rlgl.LoadVertexBuffer(data, vertices.Length * sizeof(Vertex), false);
        SetAttributes();
        Rlgl.DisableVertexArray();
    }

    /// <summary>Says where "quad.vert" finds its numbers in the buffer that is bound.</summary>
    public static void SetAttributes()
    {
        const int Float = 0x1406;
        Rlgl.SetVertexAttribute(0, 3, Float, false, sizeof(Vertex), 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.SetVertexAttribute(1, 2, Float, false, sizeof(Vertex), 12);
        Rlgl.EnableVertexAttribute(1);
    }

    /// <param name="shader">Made with "quad.vert".</param>
    /// <param name="source">The picture it reads.</param>
    /// <param name="parameters">What the shader makes of them.</param>
    public void Draw(WorldShader shader, uint source, Vector4 parameters)
    {
        Use(shader, source, parameters);
        Rlgl.EnableVertexArray(array);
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
