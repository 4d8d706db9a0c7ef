using System.Numerics;
using System.Runtime.InteropServices;
using Zelk.Graphics;
using Zelk.Maths;

namespace Zelk.Canvases;

/// <summary>
/// What a graphic looks like, in its own space: quads of four corners each (lower left, upper left, upper right, lower right),
/// in parts that share a texture. Effects may change the corners or put triangles in their place.
/// </summary>
public sealed class GraphicMesh
{
    private readonly List<Vertex> vertices = [];
    private readonly List<Part> parts = [];

    internal readonly record struct Part(Texture Texture, int First);

    public Span<Vertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    /// <summary>Three vertices make a triangle, instead of four a quad.</summary>
    public bool IsTriangles { get; private set; }

    internal ReadOnlySpan<Part> Parts => CollectionsMarshal.AsSpan(parts);

    /// <summary>Says which texture the following quads are cut from.</summary>
    public void Use(Texture texture)
    {
        if (parts.Count > 0 && parts[^1].Texture == texture) return;
        if (parts.Count > 0 && parts[^1].First == vertices.Count) parts[^1] = new(texture, vertices.Count);
        else parts.Add(new(texture, vertices.Count));
    }

    /// <param name="place">In the graphic's own space, y up.</param>
    /// <param name="texCoords">Top left to lower right.</param>
    /// <param name="color">Of all four corners.</param>
    public void AddQuad(Rect place, Rect texCoords, uint color)
    {
        var (min, max, texMin, texMax) = (place.Min, place.Max, texCoords.Min, texCoords.Max);
        vertices.Add(new(new(min, 0), new(texMin.X, texMax.Y), color));
        vertices.Add(new(new(min.X, max.Y, 0), texMin, color));
        vertices.Add(new(new(max, 0), new(texMax.X, texMin.Y), color));
        vertices.Add(new(new(max.X, min.Y, 0), texMax, color));
    }

    public void AddQuad(Vertex lowerLeft, Vertex upperLeft, Vertex upperRight, Vertex lowerRight)
    {
        vertices.Add(lowerLeft);
        vertices.Add(upperLeft);
        vertices.Add(upperRight);
        vertices.Add(lowerRight);
    }

    /// <summary>Copies the mesh as triangles, three vertices each.</summary>
    public void GetTriangles(List<Vertex> into)
    {
        if (IsTriangles)
        {
            into.AddRange(vertices);
            return;
        }
        for (var i = 0; i + 3 < vertices.Count; i += 4)
            into.AddRange([vertices[i], vertices[i + 1], vertices[i + 2], vertices[i], vertices[i + 2], vertices[i + 3]]);
    }

    /// <summary>Puts triangles in the place of all there was. They are cut from the texture of the first part.</summary>
    public void SetTriangles(List<Vertex> triangles)
    {
        var texture = parts.Count > 0 ? parts[0].Texture : Texture.White;
        Clear();
        IsTriangles = true;
        Use(texture);
        vertices.AddRange(triangles);
    }

    public void Clear()
    {
        vertices.Clear();
        parts.Clear();
        IsTriangles = false;
    }

    /// <summary>Adds the mesh to what is drawn, moved to its place.</summary>
    internal void Draw(DrawList list, in Matrix4x4 toWorld, float alpha, Material material, Rect? clip)
    {
        for (var i = 0; i < parts.Count; i++)
        {
            var first = parts[i].First;
            var count = (i + 1 < parts.Count ? parts[i + 1].First : vertices.Count) - first;
            if (count == 0) continue;
            list.Use(parts[i].Texture, material, clip);
            var placed = IsTriangles ? list.AddTriangles(count) : list.AddQuads(count);
            var source = CollectionsMarshal.AsSpan(vertices).Slice(first, count);
            for (var v = 0; v < source.Length; v++)
            {
                ref readonly var corner = ref source[v];
                var color = corner.Color;
                if (alpha < 1) color = color & 0xFFFFFF | (uint)((color >> 24) * alpha + 0.5f) << 24;
                placed[v] = new(Vector3.Transform(corner.Position, toWorld), corner.TexCoord, color);
            }
        }
    }
}
