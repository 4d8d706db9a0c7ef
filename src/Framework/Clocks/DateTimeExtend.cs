/*
 * Steps dates along the calendar, converts them to and from Unix seconds, and words the gap
 * between two dates in Chinese. A DateTimeAnchor picks the unit: StartOf cuts a date down to where
 * its unit begins, and EndOf builds on that and on Add. Weeks begin on the first weekday of the
 * given culture, or of the current one if none is given.
 */
using System.Globalization;

namespace Common.Util;

public enum DateTimeAnchor
{
    Minute = 0,
    Hour = 1,
    Day = 2,
    Week = 3,
    Month = 4,
    Year = 5,
}

/// <summary>Calendar steps on dates: where a unit begins and ends, shifts by units, and the time between two dates in words.</summary>
public static class DateTimeExtend
{
    public const double DaysInAYear = 365.2425;
    /// <summary>
    /// A twelfth of the average Gregorian year: 365.2425 / 12.
    /// </summary>
    public const double DaysInAMonth = 30.436875;

    private static readonly string[] WeekTexts = ["星期日", "星期一", "星期二", "星期三", "星期四", "星期五", "星期六"];

    public static DateTime UnixEpoch => DateTime.UnixEpoch;

    /// <summary>The first instant of the unit around the date; its kind is kept.</summary>
    public static DateTime StartOf(this DateTime This, DateTimeAnchor timeAnchor, CultureInfo? cultureInfo = null) => timeAnchor switch
    {
        DateTimeAnchor.Minute => This.Date.AddHours(This.Hour).AddMinutes(This.Minute),
        DateTimeAnchor.Hour => This.Date.AddHours(This.Hour),
        DateTimeAnchor.Day => This.Date,
        DateTimeAnchor.Week => FirstDateInWeek(This, cultureInfo),
        DateTimeAnchor.Month => This.Date.AddDays(1 - This.Day),
        DateTimeAnchor.Year => This.Date.AddDays(1 - This.DayOfYear),
        _ => throw new ArgumentException("Invalid timeAnchor argument."),
    };

    /// <summary>The unit's last millisecond.</summary>
    public static DateTime EndOf(this DateTime This, DateTimeAnchor timeAnchor, CultureInfo? cultureInfo = null)
    {
        var start = This.StartOf(timeAnchor, cultureInfo);
        // Steps from the start of the unit, not from the date, so month lengths come out right:
        // any day in February 2023 gives 1 February, then 1 March, then 28 February 23:59:59.999.
        return (timeAnchor == DateTimeAnchor.Week ? start.AddDays(7) : start.Add(timeAnchor, 1)).AddMilliseconds(-1);
    }

    public static DateTime FirstDateInWeek(DateTime dayInWeek, CultureInfo? cultureInfo = null)
    {
        var first = (cultureInfo ?? CultureInfo.CurrentCulture).DateTimeFormat.FirstDayOfWeek;
        // Adding 7 keeps the remainder from going negative: with Monday (1) first, a Sunday (0)
        // gives (0 - 1 + 7) % 7 = 6 days back, and a Monday gives 0.
        return dayInWeek.Date.AddDays(-(((int)dayInWeek.DayOfWeek - (int)first + 7) % 7));
    }

    public static DateTime LastDateInWeek(DateTime dayInWeek, CultureInfo? cultureInfo = null) => FirstDateInWeek(dayInWeek, cultureInfo).AddDays(6);

    /// <summary>
    /// Months and years clamp to the last valid day, so 31 January plus one month is the end of
    /// February. An unknown anchor returns the date unchanged, while StartOf throws.
    /// </summary>
    public static DateTime Add(this DateTime This, DateTimeAnchor anchor, int num) => anchor switch
    {
        DateTimeAnchor.Minute => This.AddMinutes(num),
        DateTimeAnchor.Hour => This.AddHours(num),
        DateTimeAnchor.Day => This.AddDays(num),
        DateTimeAnchor.Week => This.AddDays(7 * num),
        DateTimeAnchor.Month => This.AddMonths(num),
        DateTimeAnchor.Year => This.AddYears(num),
        _ => This,
    };

    /// <summary>
    /// A date of unspecified kind is taken as local time by ToUniversalTime.
    /// </summary>
    public static double UnixTimestampInSeconds(this DateTime This) => (This.ToUniversalTime() - UnixEpoch).TotalSeconds;

    public static long GetUnixTimestamp() => (long)DateTime.Now.UnixTimestampInSeconds();

    public static DateTime GetDateTime(double stamp) => UnixEpoch.AddSeconds(stamp);

    public static DateTime GetDateTime() => GetDateTime(GetUnixTimestamp());

    public static string Format(DateTime dateTime, string? format = null, CultureInfo? cultureInfo = null) =>
        dateTime.ToString(string.IsNullOrEmpty(format) ? "yyyy-MM-dd HH:mm:ss zzz T" : format, cultureInfo ?? CultureInfo.CurrentCulture);

    /// <returns>Sunday 0 to Saturday 6.</returns>
    public static int GetWeek(this DateTime This) => (int)This.DayOfWeek;

    public static string GetWeekText(this DateTime This) => WeekTexts[(int)This.DayOfWeek];

    /// <summary>The time from one date to another in its largest whole unit.</summary>
    public static string FromTimeText(this DateTime This, DateTime dateTime)
    {
        var span = dateTime - This;
        // The value is rounded after the unit is chosen, so 36 hours read "2天" and 23.6 hours
        // "24小时". Zero, negative and sub-second spans all read "1秒".
        var (value, unit) = span switch
        {
            { TotalDays: >= 1 } => (span.TotalDays, "天"),
            { TotalHours: >= 1 } => (span.TotalHours, "小时"),
            { TotalMinutes: >= 1 } => (span.TotalMinutes, "分"),
            { TotalSeconds: >= 1 } => (span.TotalSeconds, "秒"),
            _ => (1, "秒"),
        };
        return MathF.Round((float)value) + unit;
    }

    /// <summary>
    /// Now is in UTC here and subtraction ignores the kind, so the date must be in UTC too.
    /// </summary>
    public static string FromTimeText(this DateTime This) => This.FromTimeText(GetDateTime());
}
