/*
 * Suspends the screen saver through libXss, on the display of the current GL context. Without a
 * context, the library or the extension, it quietly does nothing.
 */
using System.Runtime.InteropServices;
using Zelk.Desktop.Devices;

namespace Zelk.Desktop.Waking;

/// <summary>Has the screen saver and the power saving of the X server wait.</summary>
internal static unsafe class X11Screen
{
    public static void Keep(bool isAwake)
    {
        var current = (delegate* unmanaged[Cdecl]<nint>)GraphicsLibrary.Find("glXGetCurrentDisplay");
        var display = current == null ? 0 : current();
        if (display == 0 || !NativeLibrary.TryLoad("libXss.so.1", out var library)
            || !NativeLibrary.TryGetExport(library, "XScreenSaverQueryExtension", out var ask)
            || !NativeLibrary.TryGetExport(library, "XScreenSaverSuspend", out var suspend)) return;
        int firstEvent, firstError;
        // The server counts a client's suspensions, so each 1 needs its own 0; AwakeScreen's check
        // for changes keeps them paired.
        if (((delegate* unmanaged[Cdecl]<nint, int*, int*, int>)ask)(display, &firstEvent, &firstError) != 0)
            ((delegate* unmanaged[Cdecl]<nint, int, void>)suspend)(display, isAwake ? 1 : 0);
    }
}
