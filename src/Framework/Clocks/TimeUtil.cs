namespace GameFramework;

/// <summary>Turns remaining times into label texts, and timestamps into dates and back.</summary>
public static class TimeUtil
{
    public const int DayToSecond = 86400;

    private const long MillisecondsPerDay = 86400000;

    // Labels are refreshed every frame: their numbers are made once.
    private static readonly string[] Number = [.. Enumerable.Range(0, 201).Select(number => number.ToString("00"))];

    public static int ClampTo99(long num) => (int)Math.Clamp(num, 0, 99);

    /// <summary>Hours within the day, minutes and seconds; whole days are not shown.</summary>
    /// <param name="seconds">The time left.</param>
    /// <param name="trimHour">Leaves the hours out when there are none.</param>
    public static string SecondsToHMSTimeText(long seconds, bool trimHour)
    {
        var hours = seconds / 3600 % 24;
        return hours == 0 && trimHour
            ? $"{TwoDigits(seconds / 60 % 60)}:{TwoDigits(seconds % 60)}"
            : $"{TwoDigits(hours)}:{TwoDigits(seconds / 60 % 60)}:{TwoDigits(seconds % 60)}";
    }

    public static string SecondsToHMSTimeText(float seconds, bool trimHour) => SecondsToHMSTimeText((long)seconds, trimHour);

    public static string MillisecondsToHMSTimeText(long milliseconds, bool trimHour) => SecondsToHMSTimeText(milliseconds / 1000, trimHour);

    /// <summary>All hours, up to 99, minutes and seconds.</summary>
    public static string MillSecondsToDHMSTimeText(long millseconds)
    {
        var seconds = millseconds / 1000;
        return $"{TwoDigits(seconds / 3600)}:{TwoDigits(seconds / 60 % 60)}:{TwoDigits(seconds % 60)}";
    }

    /// <summary>Days, hours and minutes in words; hours, minutes and seconds when less than a day is left.</summary>
    public static string MillSecondsToYHMSTimeText(long millseconds)
    {
        var seconds = millseconds / 1000;
        return seconds >= DayToSecond
            ? string.Format(TextSystem.GetText(1000402), TwoDigits(seconds / DayToSecond), TwoDigits(seconds / 3600 % 24), TwoDigits(seconds / 60 % 60))
            : string.Format(TextSystem.GetText(1000403), TwoDigits(seconds / 3600), TwoDigits(seconds / 60 % 60), TwoDigits(seconds % 60));
    }

    /// <returns>The wall-clock time in the zone.</returns>
    public static DateTime ConvertTimestampToDateTime(long timestamp, TimeZoneInfo timeZoneInfo) =>
        DateTime.SpecifyKind(DateTime.UnixEpoch, DateTimeKind.Unspecified) + timeZoneInfo.BaseUtcOffset + TimeSpan.FromMilliseconds(timestamp);

    public static long ConverDateTimeToTimestampSecond(DateTime date, TimeZoneInfo timeZoneInfo) =>
        (long)(date - DateTime.SpecifyKind(DateTime.UnixEpoch, DateTimeKind.Unspecified) - timeZoneInfo.BaseUtcOffset).TotalSeconds;

    /// <summary>Parts of a second are dropped.</summary>
    public static long ConverDateTimeToTimestampMillisecond(DateTime date, TimeZoneInfo timeZoneInfo) =>
        ConverDateTimeToTimestampSecond(date, timeZoneInfo) * 1000;

    /// <summary>Whether two server times lie on different days, counted in UTC.</summary>
    public static bool IsDifferentDay(long timestamp1, long timestamp2) =>
        timestamp1 / MillisecondsPerDay != timestamp2 / MillisecondsPerDay;

    /// <returns>"00" to "99", at most.</returns>
    public static string TwoDigits(long number) => Number[ClampTo99(number)];
}
