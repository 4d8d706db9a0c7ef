using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using Eight = System.Runtime.Intrinsics.Vector256<float>;
using EightInts = System.Runtime.Intrinsics.Vector256<int>;

namespace Zelk.Desktop.Painting;

/// <summary>Reckons with eight numbers at a time: what a pixel needs, done for eight pixels side by side.</summary>
internal static unsafe class Eights
{
    /// <summary>Whether the processor can; others leave painting to the system.</summary>
    public static bool AreSupported => Avx2.IsSupported && Fma.IsSupported;

    /// <summary>0 to 7: the way from a pixel to itself and the next ones.</summary>
    public static Eight Steps => Vector256.Create(0f, 1, 2, 3, 4, 5, 6, 7);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight All(float value) => Vector256.Create(value);

    /// <returns>a * b + c.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Mad(Eight a, Eight b, Eight c) => Fma.MultiplyAdd(a, b, c);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Min(Eight a, Eight b) => Avx.Min(a, b);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Max(Eight a, Eight b) => Avx.Max(a, b);

    /// <returns>The value, held between 0 and 1.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Share(Eight value) => Avx.Min(Avx.Max(value, Eight.Zero), Eight.One);

    /// <returns>0 to 1, slow at both ends, while the value goes from one number to the other.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight SmoothStep(float from, float to, Eight value)
    {
        var share = Share(Mad(value, All(1 / (to - from)), All(-from / (to - from))));
        return share * share * (All(3) - share - share);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Select(Eight mask, Eight yes, Eight no) => Avx.BlendVariable(no, yes, mask);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static EightInts Select(EightInts mask, EightInts yes, EightInts no) => Avx2.BlendVariable(no, yes, mask);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool IsAny(Eight mask) => Avx.MoveMask(mask) != 0;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight LookUp(float* table, EightInts places) => Avx2.GatherVector256(table, places, sizeof(float));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static EightInts LookUp(int* table, EightInts places) => Avx2.GatherVector256(table, places, sizeof(int));

    /// <returns>Two to that power, a thousandth right.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight PowerOfTwo(Eight power)
    {
        const int Bias = 127, MantissaBits = 23;
        power = Max(power, All(1 - Bias));
        var whole = Avx.RoundToNegativeInfinity(power);
        var rest = power - whole;
        var value = Mad(Mad(Mad(All(0.0790209f), rest, All(0.2241265f)), rest, All(0.6968399f)), rest, Eight.One);
        return value * Vector256.ShiftLeft(Avx.ConvertToVector256Int32(whole) + Vector256.Create(Bias), MantissaBits).AsSingle();
    }

    /// <returns>The power of two that a positive number is, a hundredth right.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Logarithm(Eight value)
    {
        const int Bias = 127, MantissaBits = 23, Mantissa = (1 << MantissaBits) - 1;
        var bits = value.AsInt32();
        var whole = Avx.ConvertToVector256Single(Vector256.ShiftRightLogical(bits, MantissaBits) - Vector256.Create(Bias));
        var rest = ((bits & Vector256.Create(Mantissa)) | Eight.One.AsInt32()).AsSingle() - Eight.One;
        return whole + rest * Mad(rest, Mad(rest, Mad(rest, All(-0.0821343f), All(0.3211f)), All(-0.6779f)), All(1.43893f));
    }

    /// <summary>Two numbers in the room of one, each with the first eight bits of its digits.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Join(Eight upper, Eight lower) =>
        Avx2.Blend(Vector256.ShiftRightLogical(lower.AsUInt32(), 16).AsUInt16(), upper.AsUInt16(), 0xAA).AsSingle();

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Upper(Eight joined) => (joined.AsInt32() & Vector256.Create(unchecked((int)0xFFFF0000))).AsSingle();

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Lower(Eight joined) => Vector256.ShiftLeft(joined.AsInt32(), 16).AsSingle();

    /// <summary>Writes eight corners of eight numbers each, of which all first ones are given, then all second ones.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void StoreTurned(float* to, Eight a, Eight b, Eight c, Eight d, Eight e, Eight f, Eight g, Eight h)
    {
        // First pairs, then fours, then whole corners.
        Eight ab0 = Avx.UnpackLow(a, b), ab1 = Avx.UnpackHigh(a, b), cd0 = Avx.UnpackLow(c, d), cd1 = Avx.UnpackHigh(c, d);
        Eight ef0 = Avx.UnpackLow(e, f), ef1 = Avx.UnpackHigh(e, f), gh0 = Avx.UnpackLow(g, h), gh1 = Avx.UnpackHigh(g, h);
        const byte Lows = 0x44, Highs = 0xEE;
        Eight ad0 = Avx.Shuffle(ab0, cd0, Lows), ad1 = Avx.Shuffle(ab0, cd0, Highs), ad2 = Avx.Shuffle(ab1, cd1, Lows), ad3 = Avx.Shuffle(ab1, cd1, Highs);
        Eight eh0 = Avx.Shuffle(ef0, gh0, Lows), eh1 = Avx.Shuffle(ef0, gh0, Highs), eh2 = Avx.Shuffle(ef1, gh1, Lows), eh3 = Avx.Shuffle(ef1, gh1, Highs);
        const byte FirstHalves = 0x20, SecondHalves = 0x31;
        Avx.Store(to, Avx.Permute2x128(ad0, eh0, FirstHalves));
        Avx.Store(to + 8, Avx.Permute2x128(ad1, eh1, FirstHalves));
        Avx.Store(to + 16, Avx.Permute2x128(ad2, eh2, FirstHalves));
        Avx.Store(to + 24, Avx.Permute2x128(ad3, eh3, FirstHalves));
        Avx.Store(to + 32, Avx.Permute2x128(ad0, eh0, SecondHalves));
        Avx.Store(to + 40, Avx.Permute2x128(ad1, eh1, SecondHalves));
        Avx.Store(to + 48, Avx.Permute2x128(ad2, eh2, SecondHalves));
        Avx.Store(to + 56, Avx.Permute2x128(ad3, eh3, SecondHalves));
    }
}
