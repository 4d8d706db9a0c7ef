using System.Runtime.CompilerServices;
using Zelk.Desktop.World;

namespace Zelk.Desktop.Painting;

/// <summary>The line around what a pixel shows, in the few bits that the pixel's nearness has for it: 0 has none.</summary>
internal static class LineCode
{
    public const int Mask = (1 << ReachShift + ReachBits) - 1;

    /// <summary>How light the line is, from 1.</summary>
    public const int ShadeMask = (1 << ReachShift) - 1;

    /// <summary>Above the shade stands how many pixels the line reaches, counted from the thinnest.</summary>
    public const int ReachShift = 3;

    /// <summary>Of the thinnest line, in pixels.</summary>
    public const int LeastReach = (int)(WorldLook.ThinnestLine + 0.5f);

    /// <summary>Lines reach no farther.</summary>
    public const int MostReach = LeastReach + (1 << ReachBits) - 1;

    /// <summary>How much a line's shade grows with its number.</summary>
    public const float ShadeStep = (WorldLook.FlashedLineShade - WorldLook.LineShade) / (ShadeMask - 1);

    private const int ReachBits = 4;

    /// <param name="flash">0 to 1.</param>
    public static int OfShade(float flash) => 1 + (int)(flash * (ShadeMask - 1) + 0.5f);

    /// <param name="width">In pixels.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int OfWidth(float width) => ReachOf(width) - LeastReach << ReachShift;

    /// <returns>How many pixels a line of that width reaches from its model.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int ReachOf(float width) => Math.Clamp((int)(width + 0.5f), LeastReach, MostReach);
}
