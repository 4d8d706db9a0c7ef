using System.Numerics;
using System.Runtime.CompilerServices;
using Zelk.Desktop.World;

namespace Zelk.Desktop.Painting;

/// <summary>Three corners by their numbers, against the clock as they are seen, and how what lies between them is painted.</summary>
internal readonly record struct Triangle(int A, int B, int C, Surface Surface);

/// <param name="Line">A <see cref="LineCode"/>.</param>
/// <param name="Seen">How many of sixteen pixels are seen; the others are holes.</param>
/// <param name="Gloss">Whether light plays on it.</param>
internal readonly record struct Surface(byte Line, byte Seen, Gloss Gloss)
{
    public const int AllSeen = 16;
}

internal enum Gloss : byte { None, Spots, Water }

/// <summary>The pixels whose middles may lie in a triangle.</summary>
internal readonly struct PixelBounds
{
    public readonly int FirstX, LastX, FirstY, LastY;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public PixelBounds(Vector2 a, Vector2 b, Vector2 c, int firstX, int endX, int firstY, int endY)
    {
        FirstX = Math.Max((int)MathF.Ceiling(Math.Min(a.X, Math.Min(b.X, c.X)) - 0.5f), firstX);
        LastX = Math.Min((int)MathF.Floor(Math.Max(a.X, Math.Max(b.X, c.X)) - 0.5f), endX - 1);
        FirstY = Math.Max((int)MathF.Ceiling(Math.Min(a.Y, Math.Min(b.Y, c.Y)) - 0.5f), firstY);
        LastY = Math.Min((int)MathF.Floor(Math.Max(a.Y, Math.Max(b.Y, c.Y)) - 0.5f), endY - 1);
    }

    public bool IsEmpty => LastX < FirstX || LastY < FirstY;
}
