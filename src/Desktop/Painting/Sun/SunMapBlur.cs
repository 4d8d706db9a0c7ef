/*
 * Mixes each row of the sun's map with the two on either side and stores the result as pairs for
 * LightAt. It reads Points and writes only Pairs, so strips may run in any order, but only after
 * SunMapPainter has finished them all.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using Zelk.Desktop.World;
using static Zelk.Desktop.Painting.Eights;
using Eight = System.Runtime.Intrinsics.Vector256<float>;

namespace Zelk.Desktop.Painting;

/// <summary>Softens the sun's map from row to row, once all of them are there.</summary>
internal sealed unsafe class SunMapBlur(View view, SunMap map) : IStage
{
    public int Jobs => view.HasShadows ? SunMap.Strips : 0;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Do(int worker, int job)
    {
        const int Reach = 2;
        var soft = stackalloc float[ShadowSpace.Width + 8];
        // The last load at x + 1 reads one float past the row and must find full light there.
        Eight.One.Store(soft + ShadowSpace.Width);
        for (var y = job * SunMap.Rows; y < (job + 1) * SunMap.Rows; y++)
        {
            // The rim is free of shadows.
            var isInside = y is >= Reach and < ShadowSpace.Height - Reach;
            for (var x = 0; x < ShadowSpace.Width; x += 8)
                (isInside ? SunMapPainter.Blur(map.Points + y * SunMap.Stride + x, SunMap.Stride) : Eight.One).Store(soft + x);
            for (var x = 0; x < ShadowSpace.Width; x += 8)
                Join(Vector256.Load(soft + x), Vector256.Load(soft + x + 1)).Store(map.Pairs + y * SunMap.Stride + x);
        }
    }
}
