/*
 * Adds more ways to write a line, along with assertions and two helpers for colour strings. The
 * lines end in PrintLog; composed ones pass through PrintFormat first, which builds their text. A
 * failed assertion only writes an error line and lets its caller go on.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace GameFramework;

// Lines with a tag of their own, composed lines, and what only checked builds say.
public sealed partial class Debug
{
    // Builds that define it look at all assertions; the others don't even work out their conditions.
    private const string Checked = "CHECK_ASSERTIONS";

    /// <summary>
    /// The compiler fills in the last three arguments at the call, which gives a tag such as
    /// "Shop:Open:42". With a string as the second argument, the overload with a tag is chosen
    /// instead.
    /// </summary>
    public static void LogI(object? message,
        [CallerMemberName] string member = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0) =>
        PrintLog(message, CallerTag(member, file, line), null, LogType.Info);

    public static void LogI(object? message, string tag) => PrintLog(message, tag, null, LogType.Info);

    /// <summary>
    /// Tag and style show on the console only: when lines go to the file, PrintLog hands over just
    /// the time and the message.
    /// </summary>
    public static void LogI(object? message, string tag, LogStyle? style) => PrintLog(message, tag, style, LogType.Info);

    public static void LogW(object? message,
        [CallerMemberName] string member = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0) =>
        PrintLog(message, CallerTag(member, file, line), null, LogType.Warning);

    public static void LogW(object? message, string tag) => PrintLog(message, tag, null, LogType.Warning);

    public static void LogW(object? message, string tag, LogStyle? style) => PrintLog(message, tag, style, LogType.Warning);

    /// <summary>
    /// Errors are flushed at once when lines go to the file, while other lines may wait for the
    /// next Update.
    /// </summary>
    public static void LogE(object? message,
        [CallerMemberName] string member = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0) =>
        PrintLog(message, CallerTag(member, file, line), null, LogType.Error);

    public static void LogE(object? message, string tag) => PrintLog(message, tag, null, LogType.Error);

    public static void LogE(object? message, string tag, LogStyle? style) => PrintLog(message, tag, style, LogType.Error);

    /// <summary>
    /// The tag is the method's own name, so such a line doesn't tell where the call stands.
    /// </summary>
    public static void LogFormat(string format, params object?[] args) => PrintFormat(format, args, "Debug.LogFormat", LogType.Info);

    public static void LogWarningFormat(string format, params object?[] args) => PrintFormat(format, args, "Debug.LogWarningFormat", LogType.Warning);

    public static void LogErrorFormat(string format, params object?[] args) => PrintFormat(format, args, "Debug.LogErrorFormat", LogType.Error);

    /// <summary>
    /// The symbol counts where the call is compiled. A call that is left out takes its arguments
    /// with it, so a condition must not do work that the game needs.
    /// </summary>
    [Conditional(Checked)]
    public static void Assert(bool condition, object? message = null)
    {
        if (!condition) LogAssertion(message);
    }

    [Conditional(Checked)]
    public static void AssertFormat(bool condition, string format, params object?[] args)
    {
        if (!condition) LogAssertionFormat(format, args);
    }

    [Conditional(Checked)]
    public static void LogAssertion(object? message) => PrintLog(message ?? "Assertion failed", "Debug.Assert", null, LogType.Error);

    [Conditional(Checked)]
    public static void LogAssertionFormat(string format, params object?[] args) => PrintFormat(format, args, "Debug.Assert", LogType.Error);

    /// <summary>As "#1a2b3c"; the opacity is left out.</summary>
    public static string FormatColor32(Color color)
    {
        // The lowest byte is written first and the highest is dropped: 0xFF3C2B1A becomes
        // "#1a2b3c".
        var packed = color.Packed;
        return $"#{packed & 255:x2}{packed >> 8 & 255:x2}{packed >> 16 & 255:x2}";
    }

    /// <summary>Whether a colour as <see cref="FormatColor32"/> writes it stands in a text.</summary>
    public static bool ValidateColorString(string text) => SixDigits().IsMatch(text);

    // Logging never fails its caller, also when the placeholders don't fit.
    private static void PrintFormat(string format, object?[] args, string tag, LogType type)
    {
        string message;
        try
        {
            message = string.Format(format, args);
        }
        catch (FormatException)
        {
            // With "{0} of {1}" and the single argument 3 the line reads "{0} of {1} (3)", so
            // neither the text nor the values are lost.
            message = $"{format} ({string.Join(", ", args)})";
        }
        PrintLog(message, tag, null, type);
    }

    /// <summary>
    /// Not tied to the ends of the text, so "x#1A2b3c!" matches as well; capitals count, although
    /// FormatColor32 writes small letters.
    /// </summary>
    [GeneratedRegex("#[0-9A-Fa-f]{6}")]
    private static partial Regex SixDigits();
}
