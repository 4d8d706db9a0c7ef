/*
 * Turns a strip's stored light and nearness into packed colours, brightness bytes and depths,
 * eight pixels at a time. For each row, PaintRow joins sunlight with the other light, takes the
 * root, fills empty pixels with the backdrop, lets DrawLines go over the result and darkens the
 * corners. Light and nearness must be complete before Paint runs, since DrawLines also reads a
 * pixel's neighbours on all four sides. Colours stay in the strip, while KeepDepths writes
 * straight to the shared PixelStore.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using Zelk.Desktop.World;
using static Zelk.Desktop.Painting.Eight3;
using static Zelk.Desktop.Painting.Eights;
using Eight = System.Runtime.Intrinsics.Vector256<float>;
using EightInts = System.Runtime.Intrinsics.Vector256<int>;

namespace Zelk.Desktop.Painting;

/// <summary>Lets the sun in, draws the lines around models, and makes colours of it all.</summary>
internal sealed unsafe class ColorPainter(View view, SunMap sun, PixelStore pixels)
{
    private const uint Opaque = 0xFF000000;

    /// <summary>
    /// Colours are also made for MixRows rows on either side, as far as the picture has them;
    /// depths are shared, so only the strip's own rows are written.
    /// </summary>
    public void Paint(Strip strip)
    {
        var (first, end) = (Math.Max(strip.First - Strip.MixRows, 0), Math.Min(strip.First + Strip.Rows + Strip.MixRows, view.Height));
        for (var y = first; y < end; y++)
        {
            PaintRow(strip, y);
            if (y >= strip.First && y < strip.End) KeepDepths(strip, y);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void PaintRow(Strip strip, int y)
    {
        var backdrop = Eight3.All(new Vector3(view.Backdrop.R, view.Backdrop.G, view.Backdrop.B));
        var backdropOpacity = Vector256.Create(view.Backdrop.Packed & Opaque).AsInt32();
        var (offY, dark) = ((y + 0.5f) / view.Height - 0.5f, view.HasDarkCorners ? WorldLook.DarkCorners : 0);
        for (var x = 0; x < view.Width; x += 8)
        {
            var at = strip.At(x, y);
            var nearness = Vector256.Load(strip.Nearness + at);
            Eight red = Vector256.Load(strip.Red + at), green = Vector256.Load(strip.Green + at), blue = Vector256.Load(strip.Blue + at);
            // Each stored number holds two: the upper half is light that shadows leave alone, the
            // lower half is sunlight that they can take away.
            var color = new Eight3(Upper(red), Upper(green), Upper(blue));
            var sunlit = new Eight3(Lower(red), Lower(green), Lower(blue));
            color = view.HasShadows ? Mad3(sunlit, sun.LightAt(x, y, nearness), color) : color + sunlit;
            // Light is reckoned in squares, so 0.25 becomes 0.5 on the screen. Share comes first,
            // as a negative number would have no root.
            color = new(Avx.Sqrt(Share(color.X)), Avx.Sqrt(Share(color.Y)), Avx.Sqrt(Share(color.Z)));

            var isEmpty = Vector256.Equals(nearness, Eight.Zero);
            var opacity = Select(isEmpty.AsInt32(), backdropOpacity, Vector256.Create(Opaque).AsInt32());
            color = Select3(isEmpty, backdrop, color);
            // After the backdrop, so that a line can also cover empty pixels, and before the
            // corners, so that it darkens with them.
            if (view.LineReach > 0) DrawLines(strip, at, nearness, ref color, ref opacity);

            var offX = Mad(Steps, Eights.All(1f / view.Width), Eights.All((x + 0.5f) / view.Width - 0.5f));
            // The factor is 1 in the middle and falls with the squared distance, to about 1 - dark
            // / 2 in the corners.
            color *= Mad(Mad(offX, offX, Eights.All(offY * offY)), Eights.All(-dark), Eight.One);
            (Pack(color) | opacity).Store((int*)strip.Seen + at);
            StoreBytes(Dot(color, Eight3.All(WorldLook.Brightness)), strip.Brightness + at);
        }
    }

    /// <summary>Where something with a line stands out before a pixel, the pixel belongs to its line.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void DrawLines(Strip strip, int at, Eight nearness, ref Eight3 color, ref EightInts opacity)
    {
        // A step of the same length is smaller, the farther away it is.
        var least = Eights.All(WorldLook.LeastStep) * Max(nearness * nearness, Eights.All(1e-6f));
        // Marks the pixels already settled by a smaller reach, which wider ones then leave out.
        var free = Eight.Zero;
        for (var reach = LineCode.LeastReach; reach <= view.LineReach; reach++)
        {
            var here = strip.Nearness + at;
            Eight left = Vector256.Load(here - reach), right = Vector256.Load(here + reach);
            Eight down = Vector256.Load(here - reach * strip.Stride), up = Vector256.Load(here + reach * strip.Stride);
            // On a plane, however steep, both sides make up for each other.
            Eight across = left + right - nearness - nearness, along = down + up - nearness - nearness;
            // With 0.5 here and 0.5 and 0.7 beside it, across is 0.2 and may stand; with 0.3 and
            // 0.5 it is -0.2, so the line falls on the farther side of an edge.
            var stands = Vector256.AndNot(Vector256.GreaterThan(Max(across, along), least), free);
            if (!IsAny(stands)) continue;
            // From the thinnest line to the widest: who has a thin one is not asked for more.
            free |= stands;
            // Takes the direction with the larger step, and in it the nearer of the two sides.
            var toNearest = Select(Vector256.GreaterThan(across, along),
                Select(Vector256.GreaterThan(left, right), Eights.All(-reach), Eights.All(reach)),
                Select(Vector256.GreaterThan(down, up), Eights.All(-reach * strip.Stride), Eights.All(reach * strip.Stride)));
            // Steps adds each lane's own place: lane 3 with a reach of 2 to the left reads number
            // 1, counted from here.
            var nearest = Avx.ConvertToVector256Int32(toNearest + Steps);
            // The bits of a nearness also carry the line code, hence the reading as integers.
            var code = LookUp((int*)here, nearest) & Vector256.Create(LineCode.Mask);
            // At the least reach any code above 0 draws; each further reach asks for a higher one.
            // A pixel that isn't drawn stays settled all the same.
            var drawn = stands & Vector256.GreaterThan(code, Vector256.Create((reach - LineCode.LeastReach) << LineCode.ReachShift)).AsSingle();
            if (!IsAny(drawn)) continue;
            // Shades count from 1, which gives LineShade itself.
            var shade = Mad(Avx.ConvertToVector256Single((code & Vector256.Create(LineCode.ShadeMask)) - EightInts.One), Eights.All(LineCode.ShadeStep), Eights.All(WorldLook.LineShade));
            Eight red = LookUp(strip.Red + at, nearest), green = LookUp(strip.Green + at, nearest), blue = LookUp(strip.Blue + at, nearest);
            var line = Mad3(new(Upper(red) + Lower(red), Upper(green) + Lower(green), Upper(blue) + Lower(blue)), shade, Eight3.All(WorldLook.LineInk));
            color = Select3(drawn, line, color);
            opacity = Select(drawn.AsInt32(), Vector256.Create(Opaque).AsInt32(), opacity);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void StoreBytes(Eight share, byte* to)
    {
        var numbers = Avx.ConvertToVector256Int32(share * Eights.All(255));
        // Packing the two halves separately keeps the pixels in order. The second packing holds
        // the numbers to 0 to 255 and makes two copies, of which one is stored.
        var shorts = Sse2.PackSignedSaturate(numbers.GetLower(), numbers.GetUpper());
        *(ulong*)to = Sse2.PackUnsignedSaturate(shorts, shorts).AsUInt64()[0];
    }

    private void KeepDepths(Strip strip, int y)
    {
        // Depth falls as nearness grows; empty pixels, with nearness 0, get the farthest depth,
        // held to 1.
        var (farthest, perNearness) = view.Depth;
        float* from = strip.Nearness + strip.At(0, y), to = pixels.Depths + y * pixels.Stride;
        for (var x = 0; x < view.Width; x += 8)
            Min(Mad(Vector256.Load(from + x), All(-perNearness), All(farthest)), Eight.One).Store(to + x);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static EightInts Pack(in Eight3 color)
    {
        // Leaves the top byte 0 for the opacity. Nothing is cut off here: a share above 1 would
        // spill into the next colour.
        return Byte(color.X) | Vector256.ShiftLeft(Byte(color.Y), 8) | Vector256.ShiftLeft(Byte(color.Z), 16);

        static EightInts Byte(Eight share) => Avx.ConvertToVector256Int32(share * Eights.All(255));
    }
}
