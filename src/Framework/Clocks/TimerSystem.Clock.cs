using System.Diagnostics;

namespace GameFramework;

/// <summary>The server's clock. It reads 0 and stands still until a login sets it, and then goes on by itself, whatever this computer's clock does.</summary>
public static partial class TimerSystem
{
    private static long timestampMillisecond;
    private static long startedAt;
    private static bool hasServerTime;

    /// <summary>Milliseconds that only grow, by which the clock goes on. Tests put their own here.</summary>
    public static Func<long> MonotonicMilliseconds { get; set; } = ReadStopwatch;

    public static long TimestampMillisecond => hasServerTime ? timestampMillisecond + MonotonicMilliseconds() - startedAt : 0;

    public static int TimestampSecond => (int)(TimestampMillisecond / 1000);

    /// <summary>The server's zone since the last login, with a fixed offset.</summary>
    public static TimeZoneInfo CurrentTimeZoneInfo { get; set; } = TimeZoneInfo.Utc;

    /// <summary>The next midnight in the server's zone.</summary>
    public static long EndOfDayTimestampMillsecond { get; set; }

    /// <summary>The next Monday, 00:00.</summary>
    public static long EndOfWeekTimestampMillsecond { get; set; }

    /// <summary>The first of the next month, 00:00.</summary>
    public static long EndOfMonthTimestampMillisecond { get; set; }

    public static long EndOfDayTimestampSecond => EndOfDayTimestampMillsecond / 1000;

    public static long EndOfWeekTimestampSecond => EndOfWeekTimestampMillsecond / 1000;

    public static long EndOfMonthTimestampSecond => EndOfMonthTimestampMillisecond / 1000;

    /// <summary>Sets the clock. Running timers keep their ends.</summary>
    /// <param name="serverTimestamp">Milliseconds since 1970.</param>
    /// <param name="serverTimeZoneOffset">Seconds; parts of a minute don't count.</param>
    public static void ResetSeverTimestamp(long serverTimestamp, int serverTimeZoneOffset)
    {
        timestampMillisecond = serverTimestamp;
        startedAt = MonotonicMilliseconds();
        hasServerTime = true;
        var offset = TimeSpan.FromMinutes(Math.Clamp(serverTimeZoneOffset / 60, -14 * 60, 14 * 60));
        CurrentTimeZoneInfo = TimeZoneInfo.CreateCustomTimeZone("Server TimeZone", offset, "服务器时区", "服务器时区");
        UpdateSpecifyTimestamp();
    }

    private static void UpdateSpecifyTimestamp()
    {
        var today = TimeUtil.ConvertTimestampToDateTime(TimestampMillisecond, CurrentTimeZoneInfo).Date;
        var daysToMonday = today.DayOfWeek == DayOfWeek.Sunday ? 1 : 8 - (int)today.DayOfWeek;
        EndOfDayTimestampMillsecond = ToTimestamp(today.AddDays(1));
        EndOfWeekTimestampMillsecond = ToTimestamp(today.AddDays(daysToMonday));
        EndOfMonthTimestampMillisecond = ToTimestamp(new DateTime(today.Year, today.Month, 1).AddMonths(1));

        static long ToTimestamp(DateTime date) => TimeUtil.ConverDateTimeToTimestampMillisecond(date, CurrentTimeZoneInfo);
    }

    private static void ResetClock()
    {
        hasServerTime = false;
        timestampMillisecond = 0;
        MonotonicMilliseconds = ReadStopwatch;
        EndOfDayTimestampMillsecond = EndOfWeekTimestampMillsecond = EndOfMonthTimestampMillisecond = 0;
    }

    private static long ReadStopwatch() => Stopwatch.GetTimestamp() / (Stopwatch.Frequency / 1000);
}
