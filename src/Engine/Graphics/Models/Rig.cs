using System.Numerics;
using Zelk.Frames;

namespace Zelk.Graphics.Models;

/// <summary>The meshes of all parts of a model as one, so that all models of a kind are drawn by one call. Clones share it.</summary>
public sealed class Rig
{
    private const int MostParts = 255;

    private static readonly Dictionary<int, List<Rig>> Known = [];

    private readonly Form[] parts;
    private readonly Mesh?[] meshes = new Mesh?[4];

    static Rig() => Statics.Register(typeof(Rig), Known.Clear);

    private Rig(Form[] parts) => this.parts = parts;

    public int PartCount => parts.Length;

    public Mesh this[Detail detail] => meshes[(int)detail] ??= Join([.. parts.Select(part => part[detail])]);

    /// <summary>The sphere around a part, in its own space.</summary>
    internal (Vector3 Middle, float Radius) BoundsOf(int part)
    {
        // Rough meshes lie a little inside, and leave out what is tiny.
        const float Room = 0.1f;
        var (middle, radius) = parts[part][Detail.Shadow].Bounds;
        return (middle, radius + Room);
    }

    /// <summary>The models of this kind that are drawn now.</summary>
    internal List<Model> Seen { get; } = [];

    /// <summary>Those just outside the picture, whose shadows may be seen.</summary>
    internal List<Model> Beside { get; } = [];

    /// <summary>How large the nearest of them is shown.</summary>
    internal float PixelsPerUnit { get; set; }

    /// <summary>Whether one of them may go on behind the eye.</summary>
    internal bool ReachesEye { get; set; }

    /// <summary>Of the sphere around the largest of them.</summary>
    internal float Radius { get; set; }

    /// <param name="parts">Those beyond the most that a model can have are taken out.</param>
    public static Rig Of(List<Part> parts)
    {
        if (parts.Count > MostParts)
        {
            EngineLog.Error($"\"{parts[0].SceneObject.Name}\" has more than {MostParts} parts");
            parts.RemoveRange(MostParts, parts.Count - MostParts);
        }
        var hash = new HashCode();
        foreach (var part in parts)
            hash.Add(part.Form);
        var key = hash.ToHashCode();
        if (!Known.TryGetValue(key, out var rigs)) Known[key] = rigs = [];
        foreach (var rig in rigs)
            if (rig.Matches(parts))
                return rig;
        var made = new Rig([.. parts.Select(part => part.Form)]);
        rigs.Add(made);
        return made;
    }

    private static Mesh Join(Mesh[] parts)
    {
        var vertices = new MeshVertex[parts.Sum(part => part.Vertices.Length)];
        var indices = new ushort[parts.Sum(part => part.Indices.Length)];
        if (vertices.Length > ushort.MaxValue)
        {
            EngineLog.Error($"A model of {vertices.Length} corners is too fine");
            return Mesh.Empty;
        }
        var (vertex, index) = (0, 0);
        for (var number = 0; number < parts.Length; number++)
        {
            var first = vertex;
            foreach (var corner in parts[number].Vertices)
                vertices[vertex++] = corner with { Surface = corner.Surface & 0xFFFFFF00 | (uint)number };
            foreach (var corner in parts[number].Indices)
                indices[index++] = (ushort)(first + corner);
        }
        return new(vertices, indices);
    }

    private bool Matches(List<Part> others)
    {
        if (others.Count != parts.Length) return false;
        for (var i = 0; i < parts.Length; i++)
            if (others[i].Form != parts[i])
                return false;
        return true;
    }
}
