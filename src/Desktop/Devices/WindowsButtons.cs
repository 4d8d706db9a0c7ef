using System.Runtime.InteropServices;
using Raylib_cs;

namespace Zelk.Desktop.Devices;

/// <summary>Hears of the mouse's buttons from Windows, which also turns a finger into a mouse.</summary>
internal static unsafe partial class WindowsButtons
{
    private static readonly (uint Down, uint Up, MouseButton Button)[] Messages =
        [(0x0201, 0x0202, MouseButton.Left), (0x0204, 0x0205, MouseButton.Right), (0x0207, 0x0208, MouseButton.Middle)];

    // The window library's own.
    private static nint former;

    public static void Connect()
    {
        const int Procedure = -4;
        var window = (nint)Raylib.GetWindowHandle();
        former = GetWindowLongPtrW(window, Procedure);
        SetWindowLongPtrW(window, Procedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Hear);
    }

    // Called while the window library fetches its messages.
    [UnmanagedCallersOnly]
    private static nint Hear(nint window, uint message, nint detail, nint place)
    {
        const uint AskAboutGestures = 0x02CC, CaptureLost = 0x0215;
        const nint NoLongPress = 1;
        const uint SystemCommand = 0x0112;
        const nint CommandBits = 0xFFF0, BeginScreenSaver = 0xF140;
        // Else a finger that rests may become the right button, and its press is only told when it moves or goes.
        if (message == AskAboutGestures) return NoLongPress;
        // Windows asks whoever is in front before a screen saver begins, even where the screen is to stay awake.
        if (message == SystemCommand && (detail & CommandBits) == BeginScreenSaver) return 0;
        foreach (var (down, up, button) in Messages)
        {
            // Places beside the window may lie below 0.
            if (message == down || message == up) ButtonEvents.Add(button, message == down, new((short)place, (short)(place >> 16)));
            // Nobody tells of the release any more.
            else if (message == CaptureLost && Raylib.IsMouseButtonDown(button)) CallWindowProcW(former, window, up, 0, 0);
        }
        return CallWindowProcW(former, window, message, detail, place);
    }

    [LibraryImport("user32.dll")]
    private static partial nint GetWindowLongPtrW(nint window, int index);

    [LibraryImport("user32.dll")]
    private static partial nint SetWindowLongPtrW(nint window, int index, nint value);

    [LibraryImport("user32.dll")]
    private static partial nint CallWindowProcW(nint former, nint window, uint message, nint detail, nint place);
}
