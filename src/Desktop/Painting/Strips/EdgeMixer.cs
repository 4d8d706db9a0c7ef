using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using Zelk.Desktop.World;
using static Zelk.Desktop.Painting.Eights;
using Eight = System.Runtime.Intrinsics.Vector256<float>;
using EightInts = System.Runtime.Intrinsics.Vector256<int>;

namespace Zelk.Desktop.Painting;

/// <summary>Smooths the edges of a strip: there, colours are mixed along them. The same as edges.frag does.</summary>
internal sealed unsafe class EdgeMixer(View view, PixelStore pixels)
{
    public void Mix(Strip strip)
    {
        GoOn(strip);
        for (var y = strip.First; y < strip.End; y++)
            MixRow(strip, y);
    }

    // Beyond the picture its outermost pixels go on.
    private void GoOn(Strip strip)
    {
        var seen = strip.Seen;
        var (first, end) = (Math.Max(strip.First - Strip.MixRows, 0), Math.Min(strip.First + Strip.Rows + Strip.MixRows, view.Height));
        for (var y = first; y < end; y++)
        {
            new Span<uint>(seen + strip.At(-Strip.MixRows, y), Strip.MixRows).Fill(seen[strip.At(0, y)]);
            new Span<uint>(seen + strip.At(view.Width, y), Strip.MixRows).Fill(seen[strip.At(view.Width - 1, y)]);
        }
        for (var i = 1; i <= Strip.MixRows; i++)
        {
            if (strip.First == 0) CopyRow(0, -i);
            if (strip.End == view.Height) CopyRow(view.Height - 1, view.Height - 1 + i);
        }

        void CopyRow(int from, int to)
        {
            var length = view.Width + 2 * Strip.MixRows;
            new Span<uint>(seen + strip.At(-Strip.MixRows, from), length).CopyTo(new(seen + strip.At(-Strip.MixRows, to), length));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void MixRow(Strip strip, int y)
    {
        var stride = strip.Stride;
        for (var x = 0; x < view.Width; x += 8)
        {
            var at = strip.Seen + strip.At(x, y);
            var here = Vector256.Load((int*)at);
            var to = (int*)pixels.Colors + y * pixels.Stride + x;
            Eight middle = Brightness(at), upLeft = Brightness(at + stride - 1), upRight = Brightness(at + stride + 1);
            Eight downLeft = Brightness(at - stride - 1), downRight = Brightness(at - stride + 1);
            var darkest = Min(middle, Min(Min(upLeft, upRight), Min(downLeft, downRight)));
            var brightest = Max(middle, Max(Max(upLeft, upRight), Max(downLeft, downRight)));
            var contrast = brightest - darkest;
            var isEdge = Vector256.GreaterThanOrEqual(contrast, Max(All(WorldLook.LeastContrast), brightest * All(WorldLook.LeastContrastShare)));
            if (!IsAny(isEdge))
            {
                here.Store(to);
                continue;
            }
            // Along the edge the light hardly changes.
            var alongX = downLeft + downRight - upLeft - upRight;
            var alongY = upRight + downRight - upLeft - downLeft;
            var slope = Max(Min(Vector256.Abs(alongX), Vector256.Abs(alongY)), Max(All(WorldLook.LeastSlope), contrast * All(WorldLook.LeastSlopeShare)));
            var share = All(0.5f) / slope;
            alongX = Min(Max(alongX * share, All(-WorldLook.MixReach)), All(WorldLook.MixReach));
            alongY = Min(Max(alongY * share, All(-WorldLook.MixReach)), All(WorldLook.MixReach));
            Select(isEdge.AsInt32(), Mixed((int*)at, stride, alongX, alongY), here).Store(to);
        }
    }

    /// <returns>The mean of the colours that lie so far away on either side, each between four pixels.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static EightInts Mixed(int* at, int stride, Eight alongX, Eight alongY)
    {
        Eight red = Eight.Zero, green = Eight.Zero, blue = Eight.Zero, opacity = Eight.Zero;
        for (var side = 0; side < 2; side++, alongX = -alongX, alongY = -alongY)
        {
            Eight wholeX = Avx.RoundToNegativeInfinity(alongX), wholeY = Avx.RoundToNegativeInfinity(alongY);
            Eight restX = alongX - wholeX, restY = alongY - wholeY;
            var place = Avx.ConvertToVector256Int32(Mad(wholeY, All(stride), wholeX + Steps));
            for (var corner = 0; corner < 4; corner++)
            {
                var (right, up) = (corner & 1, corner >> 1);
                var color = LookUp(at + right + up * stride, place);
                var weight = (right == 0 ? Eight.One - restX : restX) * (up == 0 ? Eight.One - restY : restY);
                red = Mad(weight, Byte(color, 0), red);
                green = Mad(weight, Byte(color, 8), green);
                blue = Mad(weight, Byte(color, 16), blue);
                opacity = Mad(weight, Byte(color, 24), opacity);
            }
        }
        return Place(red, 0) | Place(green, 8) | Place(blue, 16) | Place(opacity, 24);

        static Eight Byte(EightInts color, int shift) => Avx.ConvertToVector256Single(Vector256.ShiftRightLogical(color, shift) & Vector256.Create(255));

        static EightInts Place(Eight twice, int shift) => Vector256.ShiftLeft(Avx.ConvertToVector256Int32(twice * All(0.5f)), shift);
    }

    /// <returns>0 to 1.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Eight Brightness(uint* at)
    {
        // Products of bytes, added up in pairs and then again.
        const int Whole = 127;
        var weights = Vector256.Create((int)(WorldLook.Brightness.X * Whole) | (int)(WorldLook.Brightness.Y * Whole + 0.5f) << 8 | (int)(WorldLook.Brightness.Z * Whole + 0.5f) << 16);
        var pairs = Avx2.MultiplyAddAdjacent(Vector256.Load((byte*)at), weights.AsSByte());
        return Avx.ConvertToVector256Single(Avx2.MultiplyAddAdjacent(pairs, Vector256<short>.One)) * All(1f / (Whole * 255));
    }
}
