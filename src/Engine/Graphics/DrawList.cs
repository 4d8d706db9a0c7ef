using System.Numerics;
using System.Runtime.InteropServices;
using Zelk.Maths;

namespace Zelk.Graphics;

/// <summary>A run of triangles with one texture, one material and one clip.</summary>
/// <param name="Clip">What may be drawn on, in canvas units; null for everything.</param>
public readonly record struct DrawCommand(Texture Texture, Material Material, Rect? Clip, int FirstIndex, int IndexCount);

/// <summary>Flat things in the order they are drawn, ready for the window. Its buffers are kept from frame to frame.</summary>
public sealed class DrawList
{
    private readonly List<Vertex> vertices = [];
    private readonly List<int> indices = [];
    private readonly List<DrawCommand> commands = [];
    private Texture texture = Texture.White;
    private Material material = Material.Default;
    private Rect? clip;

    public ReadOnlySpan<Vertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);

    public ReadOnlySpan<DrawCommand> Commands => CollectionsMarshal.AsSpan(commands);

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
        commands.Clear();
    }

    /// <summary>Says how the following triangles are drawn. Equal neighbours share one command.</summary>
    public void Use(Texture texture, Material material, Rect? clip = null)
    {
        this.texture = texture;
        this.material = material;
        this.clip = clip;
    }

    /// <summary>Adds quads of four corners each: lower left, upper left, upper right, lower right.</summary>
    public void AddQuads(ReadOnlySpan<Vertex> corners)
    {
        var first = vertices.Count;
        vertices.AddRange(corners);
        Extend(corners.Length / 4 * 6);
        for (var at = first; at + 3 < vertices.Count; at += 4)
        {
            indices.Add(at);
            indices.Add(at + 1);
            indices.Add(at + 2);
            indices.Add(at);
            indices.Add(at + 2);
            indices.Add(at + 3);
        }
    }

    /// <summary>Adds triangles whose corners are numbered from 0 within the given ones.</summary>
    public void AddTriangles(ReadOnlySpan<Vertex> corners, ReadOnlySpan<int> order)
    {
        var first = vertices.Count;
        vertices.AddRange(corners);
        Extend(order.Length);
        foreach (var corner in order)
            indices.Add(first + corner);
    }

    private void Extend(int count)
    {
        if (count == 0) return;
        if (commands.Count > 0)
        {
            var last = commands[^1];
            if (last.Texture == texture && last.Material == material && last.Clip == clip)
            {
                commands[^1] = last with { IndexCount = last.IndexCount + count };
                return;
            }
        }
        commands.Add(new(texture, material, clip, indices.Count, count));
    }
}
