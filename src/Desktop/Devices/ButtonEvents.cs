using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Zelk.Desktop.Devices;

/// <summary>
/// Every press and release of the mouse's buttons, in order. The window library only tells how the button is now, so that a press
/// that ended before it was asked leaves no trace; under X11 they are heard as they arrive. Elsewhere asking often has to do.
/// </summary>
internal static unsafe class ButtonEvents
{
    private const byte ButtonPress = 4;
    private const byte ButtonRelease = 5;

    // As X11 counts them, from 1; the wheel's turns follow.
    private static readonly MouseButton[] Numbered = [MouseButton.Left, MouseButton.Middle, MouseButton.Right];

    private static readonly Queue<(MouseButton Button, bool IsDown, Vector2 Point)> Heard = new();
    private static readonly delegate* unmanaged[Cdecl]<nint, nint, byte*, int>[] Former = new delegate* unmanaged[Cdecl]<nint, nint, byte*, int>[ButtonRelease + 1];

    /// <summary>Whether nothing is missed here.</summary>
    public static bool AreComplete { get; private set; }

    /// <summary>Once there is a window.</summary>
    public static void Connect()
    {
        if (!OperatingSystem.IsLinux()
            || !NativeLibrary.TryLoad("libGL.so.1", out var gl) || !NativeLibrary.TryGetExport(gl, "glXGetCurrentDisplay", out var current)
            || !NativeLibrary.TryLoad("libX11.so.6", out var x11) || !NativeLibrary.TryGetExport(x11, "XESetWireToEvent", out var set)) return;
        var display = ((delegate* unmanaged[Cdecl]<nint>)current)();
        if (display == 0) return;
        foreach (var type in (int[])[ButtonPress, ButtonRelease])
            Former[type] = ((delegate* unmanaged[Cdecl]<nint, int, delegate* unmanaged[Cdecl]<nint, nint, byte*, int>, delegate* unmanaged[Cdecl]<nint, nint, byte*, int>>)set)(
                display, type, &Hear);
        AreComplete = true;
    }

    /// <param name="button">Which one.</param>
    /// <param name="isDown">A press; else a release.</param>
    /// <param name="point">Pixels from the upper left of the window.</param>
    public static bool TryTake(out MouseButton button, out bool isDown, out Vector2 point)
    {
        var isThere = Heard.TryDequeue(out var heard);
        (button, isDown, point) = heard;
        return isThere;
    }

    // Called while the window library fetches its events. The event is as the X protocol lays it out.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint display, nint target, byte* sent)
    {
        const int PlaceOfX = 24, PlaceOfY = 26, SentByProgram = 0x80;
        var type = sent[0] & ~SentByProgram;
        if (sent[1] is > 0 and var number && number <= Numbered.Length)
            Heard.Enqueue((Numbered[number - 1], type == ButtonPress, new(*(short*)(sent + PlaceOfX), *(short*)(sent + PlaceOfY))));
        return Former[type](display, target, sent);
    }
}
