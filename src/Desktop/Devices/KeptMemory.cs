using System.Runtime.InteropServices;

namespace Zelk.Desktop.Devices;

/// <summary>
/// Has the C library keep what was freed for the next frame. Drawing without a graphics card takes and frees megabytes each time, and
/// asking the system for them anew costs more than the drawing.
/// </summary>
internal static unsafe class KeptMemory
{
    private const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3, MostArenas = -8;
    private const int Megabyte = 1 << 20;

    public static void Begin()
    {
        var set = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (set == null) return;
        _ = set(TrimThreshold, 64 * Megabyte);
        _ = set(TopPad, 16 * Megabyte);
        // Each thread would keep a store of its own, and most of what lies in them would never be used again.
        _ = set(MostArenas, 2);
        // Larger pieces, such as pictures, go back at once.
        _ = set(MapThreshold, 8 * Megabyte);
    }

    /// <summary>Gives back what is free now, after much was loaded. May be called from any thread.</summary>
    public static void GiveBack()
    {
        var trim = (delegate* unmanaged<nuint, int>)Find("malloc_trim");
        if (trim != null) _ = trim(0);
    }

    // Only this library has such calls.
    private static nint Find(string call) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, call, out var found) ? found : 0;
}
