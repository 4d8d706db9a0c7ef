/*
 * Looks for places in a strip where the light jumps between neighbouring pixels, and replaces the
 * colours there by a mean taken along the edge. Mix first fills the rim beyond the picture, then
 * takes the strip's own rows: a coarse test in bytes picks groups of eight, and MixEight decides
 * for each pixel. Seen and Brightness must be finished before, rim rows included. Mixed colours go
 * to the PixelStore and not back to Seen, so that neighbours are still mixed from unmixed ones.
 */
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
        var (first, end) = (Math.Max(strip.First - Strip.MixRows, 0), Math.Min(strip.First + Strip.Rows + Strip.MixRows, view.Height));
        for (var y = first; y < end; y++)
            for (var i = 1; i <= Strip.MixRows; i++)
            {
                Copy(strip, strip.At(0, y), strip.At(-i, y), 1);
                Copy(strip, strip.At(view.Width - 1, y), strip.At(view.Width - 1 + i, y), 1);
            }
        // Has to come after the sides: whole rows are copied together with their side rims, which
        // gives the corners beyond the picture their colours, too.
        for (var i = 1; i <= Strip.MixRows; i++)
        {
            var length = view.Width + 2 * Strip.MixRows;
            if (strip.First == 0) Copy(strip, strip.At(-Strip.MixRows, 0), strip.At(-Strip.MixRows, -i), length);
            if (strip.End == view.Height) Copy(strip, strip.At(-Strip.MixRows, view.Height - 1), strip.At(-Strip.MixRows, view.Height - 1 + i), length);
        }
    }

    private static void Copy(Strip strip, int from, int to, int count)
    {
        new Span<uint>(strip.Seen + from, count).CopyTo(new(strip.Seen + to, count));
        new Span<byte>(strip.Brightness + from, count).CopyTo(new(strip.Brightness + to, count));
    }

    /// <summary>
    /// Stores whole eights: at a width of 45 pixels the last store ends at 48, so a row of the
    /// PixelStore needs room up to there.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void MixRow(Strip strip, int y)
    {
        const int AtOnce = 32;
        var to = (int*)pixels.Colors + y * pixels.Stride;
        for (var x = 0; x < view.Width; x += AtOnce)
        {
            // At a width of 40 the second round starts at 32 and uses just the lowest 8 bits.
            var edges = EdgesFrom(strip.Brightness + strip.At(x, y), strip.Stride);
            var end = Math.Min(x + AtOnce, view.Width);
            for (var eight = x; eight < end; eight += 8, edges >>= 8)
            {
                var at = strip.At(eight, y);
                if ((edges & 0xFF) == 0) Vector256.Load((int*)strip.Seen + at).Store(to + eight);
                else MixEight(strip, at).Store(to + eight);
            }
        }
    }

    /// <returns>A bit for each of 32 pixels: whether the light changes much there.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint EdgesFrom(byte* at, int stride)
    {
        // What shifts bits only does so in pairs of bytes: those that come over from the next one have to go.
        // An eighth is as near to LeastContrastShare as they get.
        const int ShareShift = 3;
        const byte Remaining = 0xFF >> ShareShift;
        var middle = Vector256.Load(at);
        Vector256<byte> upLeft = Vector256.Load(at + stride - 1), upRight = Vector256.Load(at + stride + 1);
        Vector256<byte> downLeft = Vector256.Load(at - stride - 1), downRight = Vector256.Load(at - stride + 1);
        var darkest = Avx2.Min(middle, Avx2.Min(Avx2.Min(upLeft, upRight), Avx2.Min(downLeft, downRight)));
        var brightest = Avx2.Max(middle, Avx2.Max(Avx2.Max(upLeft, upRight), Avx2.Max(downLeft, downRight)));
        // Where the brightest is 200 the share is 25: a darkest of 170 makes an edge, one of 175
        // does not, provided that LeastContrast asks for no more.
        var share = Vector256.ShiftRightLogical(brightest.AsUInt16(), ShareShift).AsByte() & Vector256.Create(Remaining);
        var least = Avx2.Max(share, Vector256.Create((byte)(WorldLook.LeastContrast * 255)));
        // AVX2 has no greater-than for unsigned bytes, so the larger of contrast and threshold is
        // compared with the threshold. Equal means flat, hence the bits are turned round at the
        // end.
        return Vector256.Equals(Avx2.Max(brightest - darkest, least), least).ExtractMostSignificantBits() ^ uint.MaxValue;
    }

    /// <returns>The colours of eight pixels, mixed where there are edges.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static EightInts MixEight(Strip strip, int at)
    {
        var stride = strip.Stride;
        var light = strip.Brightness + at;
        Eight middle = BrightnessOf(light), upLeft = BrightnessOf(light + stride - 1), upRight = BrightnessOf(light + stride + 1);
        Eight downLeft = BrightnessOf(light - stride - 1), downRight = BrightnessOf(light - stride + 1);
        var darkest = Min(middle, Min(Min(upLeft, upRight), Min(downLeft, downRight)));
        var brightest = Max(middle, Max(Max(upLeft, upRight), Max(downLeft, downRight)));
        var contrast = brightest - darkest;
        // Tests again with the exact share, since one pixel that passed the coarse test brings all
        // eight here.
        var isEdge = Vector256.GreaterThanOrEqual(contrast, Max(All(WorldLook.LeastContrast), brightest * All(WorldLook.LeastContrastShare)));
        // Along the edge the light hardly changes.
        var alongX = downLeft + downRight - upLeft - upRight;
        // Together they are the direction in which the light grows, turned by a quarter: with 1
        // below and 0 above they are 2 and 0, which points along the row.
        var alongY = upRight + downRight - upLeft - downLeft;
        // Scales the direction until its smaller part is half a pixel: 1 and 0.25 become 2 and
        // 0.5, before MixReach cuts them. The least slope limits the factor where the smaller part
        // is near 0, as along rows and columns.
        var slope = Max(Min(Vector256.Abs(alongX), Vector256.Abs(alongY)), Max(All(WorldLook.LeastSlope), contrast * All(WorldLook.LeastSlopeShare)));
        var share = All(0.5f) / slope;
        // Strip.MixRows relies on this limit: look-ups go as far as its whole part and one pixel
        // more.
        alongX = Min(Max(alongX * share, All(-WorldLook.MixReach)), All(WorldLook.MixReach));
        alongY = Min(Max(alongY * share, All(-WorldLook.MixReach)), All(WorldLook.MixReach));
        var colors = (int*)strip.Seen + at;
        return Select(isEdge.AsInt32(), Mixed(colors, stride, alongX, alongY), Vector256.Load(colors));
    }

    /// <returns>The mean of the colours that lie so far away on either side, each between four pixels.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static EightInts Mixed(int* at, int stride, Eight alongX, Eight alongY)
    {
        Eight red = Eight.Zero, green = Eight.Zero, blue = Eight.Zero, opacity = Eight.Zero;
        for (var side = 0; side < 2; side++, alongX = -alongX, alongY = -alongY)
        {
            // Rounding down, not towards 0, keeps the rest between 0 and 1 on both sides: -1.25
            // gives -2 and 0.75, so the pixel at -2 counts a quarter and that at -1 three
            // quarters.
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
        // The four weights of a side add up to 1, those of both to 2. Place halves the sums and
        // rounds them, so each stays within its byte.
        return Place(red, 0) | Place(green, 8) | Place(blue, 16) | Place(opacity, 24);

        static Eight Byte(EightInts color, int shift) => Avx.ConvertToVector256Single(Vector256.ShiftRightLogical(color, shift) & Vector256.Create(255));

        static EightInts Place(Eight twice, int shift) => Vector256.ShiftLeft(Avx.ConvertToVector256Int32(twice * All(0.5f)), shift);
    }

    /// <returns>0 to 1.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Eight BrightnessOf(byte* at) => Avx.ConvertToVector256Single(Avx2.ConvertToVector256Int32(at)) * All(1 / 255f);
}
