using System.Numerics;

namespace Zelk.Graphics.Models;

/// <summary>Triangles in the space of the part that shows them; clockwise when seen from outside, as x is right and z goes into the picture.</summary>
public sealed class Mesh(MeshVertex[] vertices, ushort[] indices)
{
    public static readonly Mesh Empty = new([], []);

    public MeshVertex[] Vertices { get; } = vertices;

    public ushort[] Indices { get; } = indices;

    /// <summary>The middle of all corners and the distance of the farthest from it.</summary>
    public (Vector3 Middle, float Radius) Bounds { get; } = Measure(vertices);

    /// <summary>Whether light plays on it, which costs more to draw.</summary>
    public bool Shines { get; } = Array.Exists(vertices, static vertex => (vertex.Surface >> 8 & 255) > 40);

    /// <summary>Whether waves run over it, which costs most.</summary>
    public bool Ripples { get; } = Array.Exists(vertices, static vertex => vertex.Surface >> 24 > 0);

    /// <summary>What the window keeps for this mesh.</summary>
    public object? Handle { get; set; }

    private static (Vector3, float) Measure(MeshVertex[] vertices)
    {
        if (vertices.Length == 0) return default;
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (ref readonly var vertex in vertices.AsSpan())
            (min, max) = (Vector3.Min(min, vertex.Position), Vector3.Max(max, vertex.Position));
        var middle = (min + max) / 2;
        var radius = 0f;
        foreach (ref readonly var vertex in vertices.AsSpan())
            radius = Math.Max(radius, Vector3.Distance(middle, vertex.Position));
        return (middle, radius);
    }
}
