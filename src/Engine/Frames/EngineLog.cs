namespace Zelk.Frames;

/// <summary>Where the engine reports faults; the game's logger takes it over by setting the sinks.</summary>
public static class EngineLog
{
    public static Action<string> WarningSink { get; set; } = Console.Error.WriteLine;

    public static Action<string, Exception?> ErrorSink { get; set; } =
        (message, exception) => Console.Error.WriteLine(exception == null ? message : $"{message}: {exception}");

    public static void Warning(string message) => WarningSink(message);

    public static void Error(string message, Exception? exception = null) => ErrorSink(message, exception);
}
