using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Zelk.Frames;

namespace Zelk.Desktop.Devices;

/// <summary>Brings what the window library has to complain about into the engine's log.</summary>
internal static unsafe class DeviceLog
{
    private static bool isOpening;
    private static string lastMessage = "";

    public static void Connect()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Hear);
    }

    /// <summary>Opens the window. Where none can be opened, the program ends with a message: the library itself would go on without one and crash.</summary>
    public static void OpenWindow(int width, int height, string title)
    {
        isOpening = true;
        Raylib.InitWindow(width, height, title);
        isOpening = false;
    }

    // A computer may have no sound card, and a clipboard no text.
    private static bool IsHarmless(string message) =>
        message.StartsWith("AUDIO: Failed to initialize", StringComparison.Ordinal) || message.StartsWith("GLFW: Error: 65545", StringComparison.Ordinal);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int level, sbyte* format, sbyte* arguments)
    {
        var message = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (isOpening && message.StartsWith("GLFW: Failed to initialize", StringComparison.Ordinal))
        {
            Console.Error.WriteLine($"No window can be opened; the game needs a screen and OpenGL 3.3. {lastMessage}");
            Environment.Exit(1);
        }
        lastMessage = message;
        if (isOpening || IsHarmless(message)) return;
        if (level >= (int)TraceLogLevel.Error) EngineLog.Error(message);
        else EngineLog.Warning(message);
    }
}
