using System.Runtime.CompilerServices;
using System.Text;

namespace GameFramework;

/// <summary>
/// The logger. Static calls name their place in the source; an instance has a fixed tag. Lines go to the console, or in release
/// packages to a file. Logging never fails its caller.
/// </summary>
public sealed partial class Debug(string? tag, LogStyle? style = null)
{
    private const string TimeFormat = "yyyy-MM-dd HH:mm:ss.fff";

    private static readonly StringBuilder Line = new();

    /// <summary>Receives each finished console line; tests listen here.</summary>
    public static Action<LogType, string> ConsoleSink { get; set; } = WriteToConsole;

    /// <summary>Whether lines go to the file instead of the console.</summary>
    public static bool LogOutputEnable { get; private set; }

    public string? Tag { get; } = tag;

    public LogStyle? Style { get; } = style;

    public static void Log(object? message,
        [CallerMemberName] string member = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0) =>
        PrintLog(message, CallerTag(member, file, line), null, LogType.Info);

    public static void LogWarning(object? message,
        [CallerMemberName] string member = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0) =>
        PrintLog(message, CallerTag(member, file, line), null, LogType.Warning);

    public static void LogError(object? message,
        [CallerMemberName] string member = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0) =>
        PrintLog(message, CallerTag(member, file, line), null, LogType.Error);

    /// <summary>Always goes to the console, and to the file as well when lines go there.</summary>
    public static void LogException(Exception exception)
    {
        ConsoleSink(LogType.Error, exception.ToString());
        if (LogOutputEnable) LogFiles.Write(DateTime.Now.ToString(TimeFormat), exception, isUrgent: true);
    }

    /// <summary>Opens this run's file when asked to, and clears old logs away.</summary>
    /// <param name="logOutputEnable">Write to a file instead of the console.</param>
    /// <param name="logCacheCount">One more than the log files that stay.</param>
    public static void Init(bool logOutputEnable, int logCacheCount)
    {
        SetLogOutputEnable(logOutputEnable);
        LogFiles.Prune(logCacheCount);
    }

    public static void SetLogOutputEnable(bool isOn)
    {
        LogOutputEnable = isOn;
        if (isOn) LogFiles.Open();
        else LogFiles.Close();
    }

    /// <summary>Writes the file through about once a second.</summary>
    public static void Update()
    {
        if (LogOutputEnable) LogFiles.Update();
    }

    public void I(object? message) => PrintLog(message, Tag, Style, LogType.Info);

    public void W(object? message) => PrintLog(message, Tag, Style, LogType.Warning);

    public void E(object? message) => PrintLog(message, Tag, Style, LogType.Error);

    /// <returns>The name without its folder and its ending.</returns>
    public static string ExtractFileName(string filePath)
    {
        var start = filePath.LastIndexOfAny(['/', '\\']) + 1;
        var end = filePath.LastIndexOf('.');
        return filePath[start..(end < start ? filePath.Length : end)];
    }

    private static string CallerTag(string member, string file, int line) => $"{ExtractFileName(file)}:{member}:{line}";

    private static void PrintLog(object? message, string? tag, LogStyle? style, LogType type)
    {
        var now = DateTime.Now;
        if (LogOutputEnable)
        {
            LogFiles.Write(now.ToString(TimeFormat), message, isUrgent: type == LogType.Error);
            return;
        }
        string text;
        // Workers may log too, although the game itself does so on one thread.
        lock (Line)
        {
            Line.Clear();
            Line.Append(type switch { LogType.Warning => 'W', LogType.Error => 'E', _ => 'I' });
            Line.Append(' ').Append(now.ToString(TimeFormat)).Append('│').Append(tag).Append('│');
            style?.Open(Line);
            try
            {
                Line.Append(message);
            }
            catch (Exception exception)
            {
                ConsoleSink(LogType.Info, "输出日志时StringBuilder异常：" + exception);
                return;
            }
            style?.Close(Line);
            text = Line.ToString();
        }
        ConsoleSink(type, text);
    }

    private static void WriteToConsole(LogType type, string line)
    {
        try
        {
            (type == LogType.Error ? Console.Error : Console.Out).WriteLine(line);
        }
        catch (IOException)
        {
            // The console may lead to a file on a full disk; there is nobody left to tell.
        }
    }
}
