using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using Zelk.Graphics.Models;
using Eight = System.Runtime.Intrinsics.Vector256<float>;

namespace Zelk.Desktop.Painting;

/// <summary>A mesh whose corners can be read eight at a time: all first numbers stand side by side, then all second ones.</summary>
internal sealed unsafe class EightMesh
{
    // Place, normal, paint: three each.
    private const int Place = 0, Normal = 3, Paint = 6, Openness = 9, Glow = 10, Shine = 11, Kinds = 12;

    private readonly Store<float> store = new();
    private readonly float* numbers;

    private EightMesh(Mesh mesh)
    {
        IsShiny = mesh.Shines || mesh.Ripples;
        Ripples = mesh.Ripples;
        var places = Arrange(mesh);
        Indices = Array.ConvertAll(mesh.Indices, index => places[index]);
        numbers = store.Fit(Count * Kinds);
        new Span<float>(numbers, Count * Kinds).Clear();
        for (var i = 0; i < places.Length; i++)
            Write(mesh.Vertices[i], numbers + places[i]);
    }

    /// <summary>The corners, with those that only fill up each part's last eight.</summary>
    public int Count { get; private set; }

    /// <summary>Three for each triangle.</summary>
    public int[] Indices { get; }

    /// <summary>The corners of each part that has any; they begin at a multiple of eight.</summary>
    public (int Number, int First, int End)[] Parts { get; private set; } = [];

    /// <summary>Whether light plays on it.</summary>
    public bool IsShiny { get; }

    /// <summary>Whether foam runs over it.</summary>
    public bool Ripples { get; }

    /// <summary>Made when first asked for, on the main thread.</summary>
    public static EightMesh Of(Mesh mesh)
    {
        if (mesh.Handle is not EightMesh own) mesh.Handle = own = new EightMesh(mesh);
        return own;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Eight3 PlaceOf(int corner) => Read3(Place, corner);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Eight3 NormalOf(int corner) => Read3(Normal, corner);

    /// <summary>In light's own measure: twice the number is twice the light.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Eight3 PaintOf(int corner) => Read3(Paint, corner);

    /// <summary>How much light gets there, 0 to 1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Eight OpennessOf(int corner) => Read(Openness, corner);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Eight GlowOf(int corner) => Read(Glow, corner);

    /// <summary>0 to 1; water has 2.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Eight ShineOf(int corner) => Read(Shine, corner);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private Eight Read(int kind, int corner) => Vector256.Load(numbers + kind * Count + corner);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private Eight3 Read3(int kind, int corner) => new(Read(kind, corner), Read(kind + 1, corner), Read(kind + 2, corner));

    /// <returns>Where each corner of the mesh comes to stand.</returns>
    private int[] Arrange(Mesh mesh)
    {
        var places = new int[mesh.Vertices.Length];
        var parts = new List<(int Number, int First, int End)>();
        var next = 0;
        for (var i = 0; i < places.Length; i++)
        {
            var part = (int)(mesh.Vertices[i].Surface & 0xFF);
            if (parts.Count == 0 || parts[^1].Number != part)
            {
                next = (next + 7) & ~7;
                parts.Add((part, next, next));
            }
            places[i] = next++;
            parts[^1] = parts[^1] with { End = next };
        }
        (Count, Parts) = ((next + 7) & ~7, [.. parts]);
        return places;
    }

    private void Write(in MeshVertex corner, float* to)
    {
        Set(Place, corner.Position.X);
        Set(Place + 1, corner.Position.Y);
        Set(Place + 2, corner.Position.Z);
        for (var i = 0; i < 3; i++)
        {
            Set(Normal + i, (sbyte)(corner.Normal >> i * 8) / 127f);
            var paint = ShareOf(corner.Color, i);
            Set(Paint + i, paint * paint);
        }
        Set(Openness, ShareOf(corner.Color, 3));
        Set(Glow, ShareOf(corner.Surface, 2));
        const int LeastWater = 100;
        Set(Shine, corner.Surface >> 24 > LeastWater ? 2 : ShareOf(corner.Surface, 1));

        void Set(int kind, float value) => to[kind * Count] = value;

        static float ShareOf(uint packed, int place) => (packed >> place * 8 & 0xFF) / 255f;
    }
}
