using System.Runtime.InteropServices;

namespace Zelk.Desktop.Devices;

/// <summary>Has the graphics card, or the cores that stand in for it, begin with what it was told so far.</summary>
internal static unsafe class GraphicsQueue
{
    private static readonly delegate* unmanaged<void> flush = Find();

    public static void Start()
    {
        if (flush != null) flush();
    }

    // The window library doesn't pass this call on. Without it everything is drawn all the same, only later.
    private static delegate* unmanaged<void> Find()
    {
        var name = OperatingSystem.IsWindows() ? "opengl32.dll"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";
        return NativeLibrary.TryLoad(name, out var library) && NativeLibrary.TryGetExport(library, "glFlush", out var found)
            ? (delegate* unmanaged<void>)found : null;
    }
}
