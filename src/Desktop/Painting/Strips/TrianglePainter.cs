using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using static Zelk.Desktop.Painting.Eights;
using Eight = System.Runtime.Intrinsics.Vector256<float>;

namespace Zelk.Desktop.Painting;

/// <summary>Finds the nearest triangle at each pixel of a strip, and what is known of its colour there.</summary>
internal sealed unsafe class TrianglePainter(PictureFigures figures, GlossPainter gloss)
{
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

    // Columns of eight pixels, row by row: most triangles have just one.
    [SkipLocalsInit, MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Paint(Strip strip, in Triangle triangle)
    {
        Vector2 a = figures.Places[triangle.A], b = figures.Places[triangle.B], c = figures.Places[triangle.C];
        var bounds = new PixelBounds(a, b, c, strip.FirstPainted, strip.LastPainted);
        if (bounds.IsEmpty) return;
        var (width, height) = (bounds.LastX - bounds.FirstX, bounds.LastY - bounds.FirstY);
        var corner = new Vector2(bounds.FirstX + 0.5f, bounds.FirstY + 0.5f);
        Side ab = new(a, b, corner), bc = new(b, c, corner), ca = new(c, a, corner);
        var slopes = new Slopes(a, b, c);
        var numbers = slopes.Of(figures.Corners, PictureFigures.CornerSize, triangle, corner - a);
        var surface = triangle.Surface;
        var line = Vector256.Create((int)surface.Line);
        // In memory, since single numbers are wanted of them: first those at a row's first pixel, then how they change along it.
        var row = stackalloc Eight[2];
        row[1] = numbers.AlongX;
        for (var x = 0; x <= width; x += 8)
        {
            float low = 0, high = height;
            if (width >= 8)
            {
                ab.Narrow(x, ref low, ref high);
                bc.Narrow(x, ref low, ref high);
                ca.Narrow(x, ref low, ref high);
                if (high < low) continue;
            }
            var (first, last) = ((int)low, (int)high);
            Eight inAB = ab.At(x, first), inBC = bc.At(x, first), inCA = ca.At(x, first);
            var now = numbers.At(x, first);
            var nearness = Mad(Steps, All(numbers.AlongX[0]), All(now[0]));
            var at = strip.At(bounds.FirstX + x, bounds.FirstY + first);
            for (var y = first; y <= last; y++, at += strip.Stride)
            {
                var old = Vector256.Load(strip.Nearness + at);
                // Only the signs count: below 0 is what lies nearer than before, and no side has it beyond itself.
                var inside = Vector256.AndNot(old - nearness, inAB | inBC | inCA);
                if (surface.Seen < Surface.AllSeen) inside &= HolesAt(bounds.FirstX + x, bounds.FirstY + y) - All(surface.Seen);
                if (IsAny(inside))
                {
                    row[0] = now;
                    Select(inside, ((nearness.AsInt32() & Vector256.Create(~LineCode.Mask)) | line).AsSingle(), old).Store(strip.Nearness + at);
                    Put(strip.Red + at, inside, (float*)row + 1);
                    Put(strip.Green + at, inside, (float*)row + 2);
                    Put(strip.Blue + at, inside, (float*)row + 3);
                    if (surface.Gloss != Gloss.None)
                    {
                        var shine = slopes.Of(figures.Shines, PictureFigures.ShineSize, triangle, corner - a);
                        gloss.Add(strip, at, bounds.FirstX + x, bounds.FirstY + y, surface.Gloss, inside, nearness, shine.At(x, y), shine.AlongX);
                    }
                }
                now += numbers.AlongY;
                nearness += All(numbers.AlongY[0]);
                inAB += All(ab.AlongY);
                inBC += All(bc.AlongY);
                inCA += All(ca.AlongY);
            }
        }
    }

    /// <param name="number">Of the row's numbers, the colour in the shadow.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Put(float* plane, Eight inside, float* number)
    {
        const int ToSunlit = 3, ToChange = PictureFigures.CornerSize;
        var shaded = Mad(Steps, All(number[ToChange]), All(number[0]));
        var sunlit = Mad(Steps, All(number[ToChange + ToSunlit]), All(number[ToSunlit]));
        Select(inside, Join(shaded, sunlit), Vector256.Load(plane)).Store(plane);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Eight HolesAt(int x, int y) => Vector256.LoadUnsafe(ref MemoryMarshal.GetReference(Holes), (nuint)((y & 3) * 12 + (x & 3)));

    /// <summary>One side of a triangle: a number that is 0 on it and grows towards the triangle.</summary>
    [method: MethodImpl(MethodImplOptions.AggressiveInlining)]
    private readonly struct Side(Vector2 from, Vector2 to, Vector2 at)
    {
        public readonly float AlongX = from.Y - to.Y, AlongY = to.X - from.X;

        // At the triangle's first pixel.
        private readonly float start = (at.X - from.X) * (from.Y - to.Y) + (at.Y - from.Y) * (to.X - from.X) + SideRoom;

        /// <returns>The numbers of eight pixels.</returns>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Eight At(int x, int y) => Mad(Steps, All(AlongX), All(start + x * AlongX + y * AlongY));

        /// <summary>Leaves out of a column of eight pixels the rows that lie beyond the side.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public void Narrow(int x, ref float low, ref float high)
        {
            var best = start + x * AlongX + (AlongX > 0 ? 7 * AlongX : 0);
            if (AlongY > 0) low = float.MaxNative(low, MathF.Ceiling(-best / AlongY));
            else if (AlongY < 0) high = float.MinNative(high, MathF.Floor(-best / AlongY));
            else if (best < 0) high = -1;
        }
    }

    /// <summary>Tells how numbers that are known at three corners change from pixel to pixel.</summary>
    [method: MethodImpl(MethodImplOptions.AggressiveInlining)]
    private readonly struct Slopes(Vector2 a, Vector2 b, Vector2 c)
    {
        private readonly Vector2 ab = b - a, ac = c - a;
        private readonly float share = 1 / ((b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y));

        /// <param name="corners">The numbers, eight a corner.</param>
        /// <param name="size">Eight.</param>
        /// <param name="at">From the first corner to the first pixel.</param>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Numbers Of(float* corners, int size, in Triangle triangle, Vector2 at)
        {
            var first = Vector256.Load(corners + triangle.A * size);
            Eight toSecond = (Vector256.Load(corners + triangle.B * size) - first) * share, toThird = (Vector256.Load(corners + triangle.C * size) - first) * share;
            var alongX = toSecond * ac.Y - toThird * ab.Y;
            var alongY = toThird * ab.X - toSecond * ac.X;
            return new(Mad(alongX, All(at.X), Mad(alongY, All(at.Y), first)), alongX, alongY);
        }
    }

    /// <summary>Eight numbers at a triangle's first pixel, and how they change from there.</summary>
    private readonly record struct Numbers(Eight Start, Eight AlongX, Eight AlongY)
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Eight At(int x, int y) => Mad(AlongX, All(x), Mad(AlongY, All(y), Start));
    }
}
