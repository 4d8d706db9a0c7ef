using System.Runtime.InteropServices;

namespace Zelk.Desktop.Devices;

/// <summary>The system's own graphics calls, for those that the window library doesn't pass on.</summary>
internal static class GraphicsLibrary
{
    private static readonly string name = OperatingSystem.IsWindows() ? "opengl32.dll"
        : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";

    /// <returns>0 when there is no such call.</returns>
    public static nint Find(string call) =>
        NativeLibrary.TryLoad(name, out var library) && NativeLibrary.TryGetExport(library, call, out var found) ? found : 0;
}
