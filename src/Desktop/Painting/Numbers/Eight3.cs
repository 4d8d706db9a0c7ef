/*
 * Does vector arithmetic on eight vectors at once, with each part in a register of its own: lane i
 * of X, Y and Z together is vector i. Lanes never mix, so Dot gives eight separate sums. Normalize
 * keeps the squared length above zero before taking the root, so a zero vector stays zero instead
 * of becoming NaN. Mad and Select go straight to processor instructions, so Eights.AreSupported
 * must hold.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics.X86;
using static Zelk.Desktop.Painting.Eights;
using Eight = System.Runtime.Intrinsics.Vector256<float>;

namespace Zelk.Desktop.Painting;

/// <summary>Eight places, ways or colours.</summary>
[method: MethodImpl(MethodImplOptions.AggressiveInlining)]
internal readonly struct Eight3(Eight x, Eight y, Eight z)
{
    public readonly Eight X = x, Y = y, Z = z;

    /// <summary>
    /// Eights is spelled out because this method hides the imported All of the same name.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight3 All(Vector3 value) => new(Eights.All(value.X), Eights.All(value.Y), Eights.All(value.Z));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Dot(in Eight3 a, in Eight3 b) => Mad(a.X, b.X, Mad(a.Y, b.Y, a.Z * b.Z));

    /// <returns>a * b + c.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight3 Mad3(in Eight3 a, Eight b, in Eight3 c) => new(Mad(a.X, b, c.X), Mad(a.Y, b, c.Y), Mad(a.Z, b, c.Z));

    /// <summary>
    /// The share isn't held to 0 to 1: from 2 to 6, 0.25 gives 3 and 1.5 gives 8.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight3 Mix(in Eight3 from, in Eight3 to, Eight share) => Mad3(to - from, share, from);

    /// <summary>
    /// Goes by the top bit of each mask lane, as comparisons set it.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight3 Select3(Eight mask, in Eight3 yes, in Eight3 no) => new(Select(mask, yes.X, no.X), Select(mask, yes.Y, no.Y), Select(mask, yes.Z, no.Z));

    /// <returns>Of length 1, a thousandth right.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight3 Normalize(in Eight3 way) => way * Avx.ReciprocalSqrt(Max(Dot(way, way), Eights.All(1e-18f)));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight3 operator +(in Eight3 a, in Eight3 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight3 operator -(in Eight3 a, in Eight3 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight3 operator *(in Eight3 a, in Eight3 b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight3 operator *(in Eight3 a, Eight b) => new(a.X * b, a.Y * b, a.Z * b);
}
