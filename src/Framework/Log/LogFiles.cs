using System.Text;
using Zelk.Platform;

namespace GameFramework;

/// <summary>The log files below the data folder, one for each run.</summary>
internal static class LogFiles
{
    private static readonly object Gate = new();
    private static StreamWriter? stream;
    private static float lastFlush;
    private static bool hasFailed;

    // Whatever ends the program, its last lines are the ones that matter.
    static LogFiles() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Close();

    private static string Directory => Path.GetDirectoryName(DataFolder.File("Log", "any"))!;

    public static void Open()
    {
        lock (Gate)
        {
            if (stream != null) return;
            hasFailed = false;
            Guard(() => stream = new StreamWriter(DataFolder.OpenPrivate(
                Path.Combine(Directory, DateTime.Now.ToString("yyyy-MM-dd_HH-mm-ss") + "_client.txt"), FileMode.Append), new UTF8Encoding(false)));
        }
    }

    public static void Close()
    {
        lock (Gate)
        {
            Guard(() => stream?.Dispose());
            stream = null;
        }
    }

    /// <param name="time">When it was said.</param>
    /// <param name="message">What was said.</param>
    /// <param name="isUrgent">The program may be about to end.</param>
    public static void Write(string time, object? message, bool isUrgent)
    {
        lock (Gate)
            Guard(() =>
            {
                stream?.WriteLine($"{time}|{message}");
                if (isUrgent) stream?.Flush();
            });
    }

    /// <summary>Writes through about once a second, also while the game's clock stands still.</summary>
    public static void Update()
    {
        if (Clock.RealTime - lastFlush < 1) return;
        lastFlush = Clock.RealTime;
        lock (Gate)
            Guard(static () => stream?.Flush());
    }

    /// <summary>Deletes packed logs, and the oldest others until fewer than the count are left.</summary>
    public static void Prune(int count) => Guard(() =>
    {
        foreach (var file in System.IO.Directory.GetFiles(Directory, "*.zip"))
            Delete(file, "删除日志压缩包");
        var logs = System.IO.Directory.GetFiles(Directory, "*.txt").Order(StringComparer.Ordinal).ToArray();
        for (var i = 0; i < logs.Length && logs.Length - i >= count; i++)
            Delete(logs[i], "删除日志");
    });

    private static void Delete(string file, string what)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.ConsoleSink(LogType.Error, what + file + "时出现异常：" + exception.Message);
        }
    }

    // A full disk must not stop the game: it is reported once, and the lines are lost.
    private static void Guard(Action write)
    {
        try
        {
            write();
        }
        catch (Exception exception)
        {
            if (!hasFailed) Debug.ConsoleSink(LogType.Error, "The log file can't be written: " + exception.Message);
            hasFailed = true;
        }
    }
}
