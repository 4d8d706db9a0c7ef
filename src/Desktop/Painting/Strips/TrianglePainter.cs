using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using static Zelk.Desktop.Painting.Eights;
using Eight = System.Runtime.Intrinsics.Vector256<float>;

namespace Zelk.Desktop.Painting;

/// <summary>Finds the nearest triangle at each pixel of a strip, and what is known of its colour there.</summary>
internal sealed unsafe class TrianglePainter(View view, PictureFigures figures, GlossPainter gloss)
{
    // Wider triangles have their rows' ends worked out: few of their pixels are looked at in vain.
    private const int LeastWide = 10;

    // Whoever shares a side with another triangle may both have the pixels on it, but there must be no gap.
    private const float SideRoom = 1e-3f;

    // Which of sixteen pixels become holes first. A row's four stand there three times, so that eight can be read from any place on.
    private static ReadOnlySpan<float> Holes =>
    [
        0, 8, 2, 10, 0, 8, 2, 10, 0, 8, 2, 10,
        12, 4, 14, 6, 12, 4, 14, 6, 12, 4, 14, 6,
        3, 11, 1, 9, 3, 11, 1, 9, 3, 11, 1, 9,
        15, 7, 13, 5, 15, 7, 13, 5, 15, 7, 13, 5,
    ];

    /// <summary>Paints all triangles of a strip; the smallest figures come first and hide much of what follows.</summary>
    public void Paint(Strip strip)
    {
        for (var heap = 0; heap < figures.Jobs; heap++)
            foreach (ref readonly var triangle in figures.Triangles.Of(heap, strip.Number))
                Paint(strip, triangle);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Paint(Strip strip, in Triangle triangle)
    {
        var (first, second, third) = (triangle.A, triangle.B, triangle.C);
        Vector2 a = figures.Places[first], b = figures.Places[second], c = figures.Places[third];
        var rim = Strip.RimOf(view);
        var bounds = new PixelBounds(a, b, c, 0, view.Width, Math.Max(strip.First - rim, 0), Math.Min(strip.First + Strip.Rows + rim, view.Height));
        if (bounds.IsEmpty) return;
        var middle = new Vector2(bounds.FirstX + 0.5f, bounds.FirstY + 0.5f);
        Side ab = new(a, b, middle), bc = new(b, c, middle), ca = new(c, a, middle);
        var slopes = new Slopes(a, b, c);
        var corners = figures.Corners;
        var (now, alongX, alongY) = slopes.Of(corners + first * PictureFigures.CornerSize, corners + second * PictureFigures.CornerSize, corners + third * PictureFigures.CornerSize, middle - a);
        Eight shine = default, shineX = default, shineY = default;
        var surface = triangle.Surface;
        if (surface.Gloss != Gloss.None)
        {
            var shines = figures.Shines;
            (shine, shineX, shineY) = slopes.Of(shines + first * PictureFigures.ShineSize, shines + second * PictureFigures.ShineSize, shines + third * PictureFigures.ShineSize, middle - a);
        }
        var line = Vector256.Create((int)surface.Line);
        var noLine = Vector256.Create(~LineCode.Mask);
        var isWide = bounds.LastX - bounds.FirstX >= LeastWide;
        float* start = (float*)&now, slope = (float*)&alongX;
        for (var y = bounds.FirstY; y <= bounds.LastY; y++, now += alongY, shine += shineY, ab.Value += ab.AlongY, bc.Value += bc.AlongY, ca.Value += ca.AlongY)
        {
            var (from, to) = (0, bounds.LastX - bounds.FirstX);
            if (isWide)
            {
                float low = 0, high = to;
                ab.Narrow(ref low, ref high);
                bc.Narrow(ref low, ref high);
                ca.Narrow(ref low, ref high);
                if (low > high + 0.01f) continue;
                (from, to) = ((int)low, Math.Min((int)(high + 1), to));
            }
            var row = strip.At(bounds.FirstX, y);
            for (var x = from; x <= to; x += 8)
            {
                var steps = Steps + All(x);
                var nearness = Mad(steps, All(slope[0]), All(start[0]));
                var old = Vector256.Load(strip.Nearness + row + x);
                var inside = Vector256.GreaterThanOrEqual(Min(ab.At(steps), Min(bc.At(steps), ca.At(steps))), All(-SideRoom)) & Vector256.GreaterThan(nearness, old);
                if (surface.Seen < Surface.AllSeen) inside &= Vector256.LessThan(HolesAt(bounds.FirstX + x, y), All(surface.Seen));
                if (!IsAny(inside)) continue;
                var at = row + x;
                Select(inside, ((nearness.AsInt32() & noLine) | line).AsSingle(), old).Store(strip.Nearness + at);
                Put(strip.Red + at, inside, steps, slope + 1, start + 1);
                Put(strip.Green + at, inside, steps, slope + 2, start + 2);
                Put(strip.Blue + at, inside, steps, slope + 3, start + 3);
                if (surface.Gloss != Gloss.None) gloss.Add(strip, at, bounds.FirstX + x, y, surface.Gloss, inside, nearness, steps, shine, shineX);
            }
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Put(float* plane, Eight inside, Eight steps, float* slope, float* start)
    {
        const int ToSunlit = 3;
        var shaded = Mad(steps, All(slope[0]), All(start[0]));
        var sunlit = Mad(steps, All(slope[ToSunlit]), All(start[ToSunlit]));
        Select(inside, Join(shaded, sunlit), Vector256.Load(plane)).Store(plane);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Eight HolesAt(int x, int y) => Vector256.LoadUnsafe(ref MemoryMarshal.GetReference(Holes), (nuint)((y & 3) * 12 + (x & 3)));

    /// <summary>One side of a triangle: a number that is 0 on it and grows towards the triangle.</summary>
    private struct Side
    {
        public readonly float AlongX, AlongY;
        private readonly float end;

        /// <summary>At the first pixel of the present row.</summary>
        public float Value;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Side(Vector2 from, Vector2 to, Vector2 at)
        {
            (AlongX, AlongY) = (from.Y - to.Y, to.X - from.X);
            Value = (at.X - from.X) * AlongX + (at.Y - from.Y) * AlongY;
            end = -1 / AlongX;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public readonly Eight At(Eight steps) => Mad(steps, All(AlongX), All(Value));

        /// <summary>Leaves out of a row what lies beyond the side.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public readonly void Narrow(ref float low, ref float high)
        {
            if (AlongX > 0) low = Math.Max(low, Value * end);
            else if (AlongX < 0) high = Math.Min(high, Value * end);
        }
    }

    /// <summary>How numbers that are known at three corners change from pixel to pixel.</summary>
    [method: MethodImpl(MethodImplOptions.AggressiveInlining)]
    private readonly struct Slopes(Vector2 a, Vector2 b, Vector2 c)
    {
        private readonly Vector2 ab = b - a, ac = c - a;
        private readonly float share = 1 / ((b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y));

        /// <param name="at">From the first corner to the first pixel.</param>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public (Eight Start, Eight AlongX, Eight AlongY) Of(float* first, float* second, float* third, Vector2 at)
        {
            var start = Vector256.Load(first);
            Eight toSecond = (Vector256.Load(second) - start) * share, toThird = (Vector256.Load(third) - start) * share;
            var alongX = toSecond * ac.Y - toThird * ab.Y;
            var alongY = toThird * ab.X - toSecond * ac.X;
            return (Mad(alongX, All(at.X), Mad(alongY, All(at.Y), start)), alongX, alongY);
        }
    }
}
