using System.Numerics;
using System.Runtime.CompilerServices;

namespace Zelk.Desktop.Painting;

/// <summary>Three corners by their numbers, against the clock as they are seen, and how what lies between them is painted.</summary>
internal readonly record struct Triangle(int A, int B, int C, Surface Surface)
{
    // In pixels: smaller ones hold no pixel's middle.
    private const float LeastArea = 1e-4f;

    /// <returns>Whether the corners go around against the clock, as those of the near side do.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool IsSeen(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y) > LeastArea;
}

/// <param name="Line">A <see cref="LineCode"/>.</param>
/// <param name="Seen">How many of sixteen pixels are seen; the others are holes.</param>
/// <param name="Gloss">Whether light plays on it.</param>
internal readonly record struct Surface(byte Line, byte Seen, Gloss Gloss)
{
    public const int AllSeen = 16;
}

internal enum Gloss : byte { None, Spots, Water }
