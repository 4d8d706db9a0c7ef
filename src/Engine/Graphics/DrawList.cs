using System.Runtime.InteropServices;
using Zelk.Maths;

namespace Zelk.Graphics;

/// <summary>A run of triangles with one texture, one material and one clip.</summary>
/// <param name="Clip">What may be drawn on; null for everything.</param>
public readonly record struct DrawCommand(Texture Texture, Material Material, Clip? Clip, int FirstIndex, int IndexCount);

/// <summary>Flat things in the order they are drawn, ready for the window. Its buffers are kept from frame to frame.</summary>
public sealed class DrawList
{
    private readonly List<Vertex> vertices = [];
    private readonly List<int> indices = [];
    private readonly List<DrawCommand> commands = [];
    private Texture texture = Texture.White;
    private Material material = Material.Default;
    private Clip? clip;

    public ReadOnlySpan<Vertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);

    public ReadOnlySpan<DrawCommand> Commands => CollectionsMarshal.AsSpan(commands);

    /// <summary>Differs whenever the content does, so that the window sends only what is new.</summary>
    public int Version { get; private set; }

    public void Clear()
    {
        Version++;
        vertices.Clear();
        indices.Clear();
        commands.Clear();
    }

    /// <summary>Says how the following triangles are drawn. Equal neighbours share one command.</summary>
    public void Use(Texture texture, Material material, Clip? clip = null)
    {
        this.texture = texture;
        this.material = material;
        this.clip = clip;
    }

    /// <summary>Adds quads of four corners each: lower left, upper left, upper right, lower right. The caller fills in the corners at once.</summary>
    public Span<Vertex> AddQuads(int cornerCount)
    {
        var first = vertices.Count;
        CollectionsMarshal.SetCount(vertices, first + cornerCount);
        var order = Extend(cornerCount / 4 * 6);
        for (var (at, i) = (first, 0); i < order.Length; at += 4, i += 6)
        {
            order[i] = order[i + 3] = at;
            order[i + 1] = at + 1;
            order[i + 2] = order[i + 4] = at + 2;
            order[i + 5] = at + 3;
        }
        return CollectionsMarshal.AsSpan(vertices)[first..];
    }

    /// <summary>Adds triangles of three corners each, which the caller fills in at once.</summary>
    public Span<Vertex> AddTriangles(int cornerCount)
    {
        var first = vertices.Count;
        CollectionsMarshal.SetCount(vertices, first + cornerCount);
        var order = Extend(cornerCount);
        for (var i = 0; i < order.Length; i++)
            order[i] = first + i;
        return CollectionsMarshal.AsSpan(vertices)[first..];
    }

    /// <summary>Adds all that another list draws, on top of what is here.</summary>
    /// <param name="alpha">Fades it.</param>
    /// <param name="window">Cuts it off; none shows all.</param>
    public void Append(DrawList other, float alpha = 1, Clip? window = null)
    {
        var firstVertex = AddVertices(other.Vertices);
        if (alpha < 1)
            foreach (ref var vertex in CollectionsMarshal.AsSpan(vertices)[firstVertex..])
                vertex.Color = Color.Fade(vertex.Color, alpha);
        foreach (ref readonly var command in other.Commands)
        {
            var seen = window is { } outer && command.Clip is { } inner ? outer.Intersect(inner) : window ?? command.Clip;
            Append(other, command with { Clip = seen }, firstVertex);
        }
    }

    /// <summary>Adds corners for commands that are appended next.</summary>
    /// <returns>The place of the first.</returns>
    internal int AddVertices(ReadOnlySpan<Vertex> added)
    {
        vertices.AddRange(added);
        return vertices.Count - added.Length;
    }

    /// <summary>Adds a command of another list, whose vertices were added before.</summary>
    internal void Append(DrawList other, in DrawCommand command, int firstVertex)
    {
        Use(command.Texture, command.Material, command.Clip);
        var order = Extend(command.IndexCount);
        var source = other.Indices.Slice(command.FirstIndex, command.IndexCount);
        for (var i = 0; i < source.Length; i++)
            order[i] = source[i] + firstVertex;
    }

    private Span<int> Extend(int count)
    {
        if (count == 0) return [];
        var first = indices.Count;
        CollectionsMarshal.SetCount(indices, first + count);
        var joins = false;
        if (commands.Count > 0)
        {
            var last = commands[^1];
            joins = last.Texture == texture && last.Material == material && last.Clip == clip;
            if (joins) commands[^1] = last with { IndexCount = last.IndexCount + count };
        }
        if (!joins) commands.Add(new(texture, material, clip, first, count));
        return CollectionsMarshal.AsSpan(indices)[first..];
    }
}
