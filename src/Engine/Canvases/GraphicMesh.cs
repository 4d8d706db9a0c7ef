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

    /// <summary>Whether nothing of it can be seen.</summary>
    internal bool IsClear
    {
        get
        {
            const uint Opacity = 0xFF000000;
            foreach (ref readonly var vertex in Vertices)
                if ((vertex.Color & Opacity) != 0)
                    return false;
            return true;
        }
    }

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

    /// <summary>Adds the whole mesh to a list as triangles, three vertices each. Their z says which texture they are cut from; leave it.</summary>
    public void GetTriangles(List<Vertex> into)
    {
        for (var part = 0; part < parts.Count; part++)
        {
            var own = Vertices[parts[part].First..EndOf(part)];
            for (var i = 0; i < own.Length; i += IsTriangles ? 3 : 4)
            {
                into.AddRange([Tag(own[i], part), Tag(own[i + 1], part), Tag(own[i + 2], part)]);
                if (!IsTriangles) into.AddRange([Tag(own[i], part), Tag(own[i + 2], part), Tag(own[i + 3], part)]);
            }
        }

        static Vertex Tag(in Vertex vertex, int part) => vertex with { Position = vertex.Position with { Z = part } };
    }

    /// <summary>Puts triangles, made from those of <see cref="GetTriangles"/>, in the place of all there was.</summary>
    public void SetTriangles(List<Vertex> triangles)
    {
        Span<Part> last = [.. parts];
        Clear();
        IsTriangles = true;
        for (var i = 0; i < triangles.Count; i++)
        {
            var vertex = triangles[i];
            if (i % 3 == 0) Use(last.IsEmpty ? Texture.White : last[Math.Clamp((int)vertex.Position.Z, 0, last.Length - 1)].Texture);
            vertices.Add(vertex with { Position = vertex.Position with { Z = 0 } });
        }
    }

    public void Clear()
    {
        vertices.Clear();
        parts.Clear();
        IsTriangles = false;
    }

    /// <summary>Adds the mesh to what is drawn, moved to its place.</summary>
    internal void Draw(DrawList list, in Matrix4x4 toWorld, float alpha, Material material, Clip? clip)
    {
        // Most things are neither turned nor scaled.
        var isMoved = toWorld is { M11: 1, M12: 0, M21: 0, M22: 1 };
        for (var i = 0; i < parts.Count; i++)
        {
            var first = parts[i].First;
            var count = EndOf(i) - first;
            if (count == 0) continue;
            list.Use(parts[i].Texture, material, clip);
            var placed = IsTriangles ? list.AddTriangles(count) : list.AddQuads(count);
            var source = CollectionsMarshal.AsSpan(vertices).Slice(first, count);
            source.CopyTo(placed);
            foreach (ref var corner in placed)
                corner.Position = isMoved ? corner.Position + toWorld.Translation : Vector3.Transform(corner.Position, toWorld);
            if (alpha >= 1) continue;
            foreach (ref var corner in placed)
                corner.Color = Color.Fade(corner.Color, alpha);
        }
    }

    private int EndOf(int part) => part + 1 < parts.Count ? parts[part + 1].First : vertices.Count;
}
