using System.Numerics;
using Raylib_cs;

namespace Zelk.Desktop.Devices;

/// <summary>
/// Every press and release of the mouse's buttons, in order. The window library only tells how the button is now, so that a press
/// that ended before it was asked leaves no trace; the system's own events are heard as they arrive. On a Mac asking often has to do.
/// </summary>
internal static class ButtonEvents
{
    private static readonly Queue<(MouseButton Button, bool IsDown, Vector2 Point)> Heard = new();

    /// <summary>Once there is a window.</summary>
    public static void Connect()
    {
        if (OperatingSystem.IsWindows()) WindowsButtons.Connect();
        else if (OperatingSystem.IsLinux()) X11Buttons.Connect();
    }

    /// <param name="button">Which one.</param>
    /// <param name="isDown">A press; else a release.</param>
    /// <param name="point">Pixels from the upper left of the window.</param>
    public static void Add(MouseButton button, bool isDown, Vector2 point) => Heard.Enqueue((button, isDown, point));

    /// <summary>Takes the earliest that was added and not taken yet.</summary>
    public static bool TryTake(out MouseButton button, out bool isDown, out Vector2 point)
    {
        var isThere = Heard.TryDequeue(out var heard);
        (button, isDown, point) = heard;
        return isThere;
    }
}
