using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using Zelk.Desktop.World;
using static Zelk.Desktop.Painting.Eights;
using Eight = System.Runtime.Intrinsics.Vector256<float>;

namespace Zelk.Desktop.Painting;

/// <summary>Finds the highest thing at each point of the sun's map, and from it how far light gets down.</summary>
internal sealed unsafe class SunMapPainter(View view, SunMap map, ShadowFigures figures) : IStage
{
    // Whoever shares a side with another triangle may both have the points on it, but there must be no gap.
    private const float SideRoom = 1e-4f;

    public int Jobs => view.HasShadows ? SunMap.Strips : 0;

    public void Do(int worker, int job)
    {
        new Span<float>(map.Points + job * SunMap.Rows * SunMap.Stride, SunMap.Rows * SunMap.Stride).Clear();
        for (var heap = 0; heap < figures.Jobs; heap++)
            foreach (ref readonly var triangle in figures.Triangles.Of(heap, job))
                Paint(figures.Places[triangle.A], figures.Places[triangle.B], figures.Places[triangle.C], job * SunMap.Rows);
        for (var row = job * SunMap.Rows; row < (job + 1) * SunMap.Rows; row++)
            Soften(map.Points + row * SunMap.Stride);
    }

    /// <summary>Mixes points with those beside them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Blur(float* at, int step) => Mad(Vector256.Load(at), All(WorldLook.BlurMiddle), Mad(
        Vector256.Load(at - step) + Vector256.Load(at + step), All(WorldLook.BlurNear),
        (Vector256.Load(at - 2 * step) + Vector256.Load(at + 2 * step)) * All(WorldLook.BlurFar)));

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Paint(Vector4 a, Vector4 b, Vector4 c, int firstRow)
    {
        var bounds = SunMap.BoundsOf(a.AsVector2(), b.AsVector2(), c.AsVector2(), firstRow, firstRow + SunMap.Rows);
        Vector4 ab = b - a, bc = c - b, ca = a - c;
        var share = 1 / (ab.Y * ca.X - ab.X * ca.Y);
        var alongX = (ca.Z * ab.Y - ab.Z * ca.Y) * share;
        var alongY = (ab.Z * ca.X - ca.Z * ab.X) * share;
        for (var y = bounds.FirstY; y <= bounds.LastY; y++)
            for (var x = bounds.FirstX; x <= bounds.LastX; x += 8)
            {
                float atX = x + 0.5f, atY = y + 0.5f;
                // Of each side: grows towards the triangle.
                var first = Mad(Steps, All(-ab.Y), All((atY - a.Y) * ab.X - (atX - a.X) * ab.Y));
                var second = Mad(Steps, All(-bc.Y), All((atY - b.Y) * bc.X - (atX - b.X) * bc.Y));
                var third = Mad(Steps, All(-ca.Y), All((atY - c.Y) * ca.X - (atX - c.X) * ca.Y));
                var height = Mad(Steps, All(alongX), All(a.Z + (atX - a.X) * alongX + (atY - a.Y) * alongY));
                var at = map.Points + y * SunMap.Stride + x;
                var old = Vector256.Load(at);
                var inside = Vector256.GreaterThanOrEqual(Min(first, Min(second, third)), All(-SideRoom));
                Select(inside, Max(old, height), old).Store(at);
            }
    }

    // Powers of the depth can be mixed: where some of them come from far below, light gets through.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Soften(float* row)
    {
        const int Side = 8;
        var open = stackalloc float[ShadowSpace.Width + 2 * Side];
        Eight.One.Store(open);
        Eight.One.Store(open + Side + ShadowSpace.Width);
        for (var x = 0; x < ShadowSpace.Width; x += 8)
            PowerOfTwo(Vector256.Load(row + x) * All(-WorldLook.ShadowPower)).Store(open + Side + x);
        for (var x = 0; x < ShadowSpace.Width; x += 8)
            Blur(open + Side + x, 1).Store(row + x);
    }
}
