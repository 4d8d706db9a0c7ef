using System.Runtime.InteropServices;

namespace Zelk.Desktop.Devices;

/// <summary>The system's own graphics calls, for those that the window library doesn't pass on.</summary>
internal static unsafe class GraphicsLibrary
{
    private static readonly string name = OperatingSystem.IsWindows() ? "opengl32.dll"
        : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";

    /// <summary>Can be asked once there is a window.</summary>
    /// <returns>0 when there is no such call.</returns>
    public static nint Find(string call)
    {
        if (!NativeLibrary.TryLoad(name, out var library)) return 0;
        if (OperatingSystem.IsWindows() && AskDriver(library, call) is var own and not (>= -1 and <= 3)) return own;
        return NativeLibrary.TryGetExport(library, call, out var found) ? found : 0;
    }

    // The library of Windows has the oldest calls only; the card's driver has the others, and says no with a number from -1 to 3.
    private static nint AskDriver(nint library, string call)
    {
        if (!NativeLibrary.TryGetExport(library, "wglGetProcAddress", out var ask)) return 0;
        var text = Marshal.StringToCoTaskMemUTF8(call);
        var found = ((delegate* unmanaged<nint, nint>)ask)(text);
        Marshal.FreeCoTaskMem(text);
        return found;
    }
}
