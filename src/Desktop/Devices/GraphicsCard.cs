using System.Runtime.InteropServices;

namespace Zelk.Desktop.Devices;

/// <summary>Tells whether there is a graphics card, or the processor stands in for it.</summary>
internal static unsafe class GraphicsCard
{
    // What systems call those that stand in.
    private static readonly string[] standIns = ["llvmpipe", "softpipe", "SwiftShader", "Basic Render"];

    private static bool? isThere;

    /// <summary>Can be asked once there is a window.</summary>
    public static bool IsThere => isThere ??= Ask();

    private static bool Ask()
    {
        const int Renderer = 0x1F01;
        var ask = (delegate* unmanaged<int, nint>)GraphicsLibrary.Find("glGetString");
        var name = ask == null ? null : Marshal.PtrToStringUTF8(ask(Renderer));
        return name == null || !Array.Exists(standIns, standIn => name.Contains(standIn, StringComparison.OrdinalIgnoreCase));
    }
}
