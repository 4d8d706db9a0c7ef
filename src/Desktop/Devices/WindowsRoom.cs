using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Zelk.Desktop.Devices;

/// <summary>Where Windows has room for what a window shows: beside the taskbar, within the window's own frame. Both grow with the scaling.</summary>
internal static unsafe partial class WindowsRoom
{
    /// <returns>The upper left corner on the desktop, and the size, in pixels.</returns>
    public static (Vector2 Corner, Vector2 Size) Find()
    {
        const int Nearest = 2;
        var window = (nint)Raylib.GetWindowHandle();
        var monitor = new MonitorInfo { Length = Marshal.SizeOf<MonitorInfo>() };
        GetMonitorInfoW(MonitorFromWindow(window, Nearest), ref monitor);
        GetWindowRect(window, out var outside);
        GetClientRect(window, out var inside);
        var corner = monitor.Free.Corner + Raylib.GetWindowPosition() - outside.Corner;
        return (corner, monitor.Free.Size - outside.Size + inside.Size);
    }

    [LibraryImport("user32.dll")]
    private static partial nint MonitorFromWindow(nint window, int otherwise);

    [LibraryImport("user32.dll")]
    private static partial int GetMonitorInfoW(nint monitor, ref MonitorInfo info);

    [LibraryImport("user32.dll")]
    private static partial int GetWindowRect(nint window, out Area area);

    [LibraryImport("user32.dll")]
    private static partial int GetClientRect(nint window, out Area area);

    private readonly struct Area
    {
        private readonly int left, top, right, bottom;

        public Vector2 Corner => new(left, top);

        public Vector2 Size => new(right - left, bottom - top);
    }

    private struct MonitorInfo
    {
        public int Length;
        public Area Whole;
        public Area Free;
        public int Flags;
    }
}
