/*
 * Puts its own converter in Xlib's place for button presses and releases, which sees each raw
 * event before the window library does. Hear queues the button and its position in ButtonEvents,
 * then hands the event to the converter kept in Former. Connect needs a current OpenGL context,
 * from which it gets the display; without that or the libraries nothing is replaced.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Zelk.Desktop.Devices;

/// <summary>Hears of the mouse's buttons from X11.</summary>
internal static unsafe class X11Buttons
{
    private const byte ButtonPress = 4;
    private const byte ButtonRelease = 5;

    // As X11 counts them, from 1; the wheel's turns follow.
    private static readonly MouseButton[] Numbered = [MouseButton.Left, MouseButton.Middle, MouseButton.Right];

    /// <summary>
    /// Indexed by event type, so only places 4 and 5 are filled.
    /// </summary>
    private static readonly delegate* unmanaged[Cdecl]<nint, nint, byte*, int>[] Former = new delegate* unmanaged[Cdecl]<nint, nint, byte*, int>[ButtonRelease + 1];

    public static void Connect()
    {
        if (!NativeLibrary.TryLoad("libGL.so.1", out var gl) || !NativeLibrary.TryGetExport(gl, "glXGetCurrentDisplay", out var current)
            || !NativeLibrary.TryLoad("libX11.so.6", out var x11) || !NativeLibrary.TryGetExport(x11, "XESetWireToEvent", out var set)) return;
        var display = ((delegate* unmanaged[Cdecl]<nint>)current)();
        if (display == 0) return;
        foreach (var type in (int[])[ButtonPress, ButtonRelease])
            Former[type] = ((delegate* unmanaged[Cdecl]<nint, int, delegate* unmanaged[Cdecl]<nint, nint, byte*, int>, delegate* unmanaged[Cdecl]<nint, nint, byte*, int>>)set)(
                display, type, &Hear);
    }

    // Called while the window library fetches its events. The event is as the X protocol lays it out.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint display, nint target, byte* sent)
    {
        const int PlaceOfX = 24, PlaceOfY = 26, SentByProgram = 0x80;
        // An event sent by a program has the top bit set: 0x84 becomes 4, a press.
        var type = sent[0] & ~SentByProgram;
        if (sent[1] is > 0 and var number && number <= Numbered.Length)
            ButtonEvents.Add(Numbered[number - 1], type == ButtonPress, new(*(short*)(sent + PlaceOfX), *(short*)(sent + PlaceOfY)));
        // Wheel turns, numbered from 4, are passed on too; Xlib needs the former converter to fill
        // in its event.
        return Former[type](display, target, sent);
    }
}
