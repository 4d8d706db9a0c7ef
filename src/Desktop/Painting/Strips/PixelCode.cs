using System.Runtime.CompilerServices;
using Zelk.Desktop.World;

namespace Zelk.Desktop.Painting;

/// <summary>
/// What else has to be known of a pixel, in the last bits of its nearness: the line around what stands there, and how steeply the sun
/// falls on it.
/// </summary>
internal static class PixelCode
{
    public const int Mask = (1 << ReachShift + ReachBits) - 1;

    /// <summary>How light the line is, from 1; 0 has none.</summary>
    public const int ShadeMask = 3;

    /// <summary>How many pixels a line reaches, counted from the thinnest.</summary>
    public const int ReachMask = Mask & ~(LiftMask | ShadeMask);

    public const int ReachShift = 5;

    /// <summary>How far the surface asks for the light above itself, in steps, since the sun only brushes it.</summary>
    public const int LiftMask = 7 << LiftShift;

    public const int LiftShift = 2;

    /// <summary>Of the thinnest line, in pixels.</summary>
    public const int LeastReach = (int)(WorldLook.ThinnestLine + 0.5f);

    /// <summary>Lines reach no farther.</summary>
    public const int MostReach = LeastReach + (1 << ReachBits) - 1;

    /// <summary>How much a line's shade grows with its number.</summary>
    public const float ShadeStep = (WorldLook.FlashedLineShade - WorldLook.LineShade) / (ShadeMask - 1);

    /// <summary>In units.</summary>
    public const float LiftStep = 0.03f;

    private const int ReachBits = 4;

    /// <param name="flash">0 to 1.</param>
    public static int OfShade(float flash) => 1 + (int)(flash * (ShadeMask - 1) + 0.5f);

    /// <param name="width">Of the line, in pixels.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int OfWidth(float width) => Math.Clamp((int)(width + 0.5f) - LeastReach, 0, MostReach - LeastReach) << ReachShift;

    /// <param name="units">How far the surface asks for the light above itself.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int OfLift(float units) => (int)Math.Clamp(units / LiftStep + 0.5f, 0, LiftMask >> LiftShift) << LiftShift;
}
