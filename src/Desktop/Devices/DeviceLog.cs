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

    // Where OpenGL or the window fails, the library crashes before it says so. Its other complaints, as of a screen that tells too little,
    // change nothing.
    private static void EndWithoutWindow(string message)
    {
        var isOver = message.StartsWith("GLFW: Failed to initialize", StringComparison.Ordinal);
        if (!isOver && !message.StartsWith("GLFW: Error", StringComparison.Ordinal)) return;
        var reason = (isOver ? lastMessage : message).Split("Description: ")[^1];
        // Systems offer OpenGL as WGL, GLX, EGL or NSGL.
        var lacksOpenGL = reason.Contains("GL", StringComparison.Ordinal);
        if (!isOver && !lacksOpenGL && !reason.Contains("create window", StringComparison.Ordinal)) return;
        LastWord.Say(lacksOpenGL ? LastWord.NoOpenGL : LastWord.Fault, reason);
        Environment.Exit(1);
    }

    // A computer may have no sound card, and a clipboard no text.
    private static bool IsHarmless(string message) =>
        message.StartsWith("AUDIO: Failed to initialize", StringComparison.Ordinal) || message.StartsWith("GLFW: Error: 65545", StringComparison.Ordinal);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int level, sbyte* format, sbyte* arguments)
    {
        var message = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (isOpening) EndWithoutWindow(message);
        lastMessage = message;
        if (isOpening || IsHarmless(message)) return;
        if (level >= (int)TraceLogLevel.Error) EngineLog.Error(message);
        else EngineLog.Warning(message);
    }
}
