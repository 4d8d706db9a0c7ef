namespace GameFramework;

/// <summary>How long offers still last, by the server's clock.</summary>
internal static class Countdowns
{
    private const int RefreshedEvery = 10;
    private const long Day = 86_400_000;

    /// <summary>Labels need no new time in every frame.</summary>
    public static bool IsDue => Clock.Frame % RefreshedEvery == 0;

    /// <returns>Hours, minutes and seconds to the next midnight.</returns>
    public static string ToMidnight() => TimeUtil.MillisecondsToHMSTimeText(
        Next(TimerSystem.EndOfDayTimestampMillsecond, Day) - TimerSystem.TimestampMillisecond, false);

    /// <returns>What is left of the week, with the days while there are any.</returns>
    public static string ToMonday() => Left(Next(TimerSystem.EndOfWeekTimestampMillsecond, 7 * Day));

    /// <returns>What is left until a moment of the server's clock; zero once it has passed.</returns>
    public static string Left(long end) => TimeUtil.MillSecondsToYHMSTimeText(Math.Max(end - TimerSystem.TimestampMillisecond, 0));

    // The ends of day and week are those of the login, which may lie a while back.
    private static long Next(long end, long period)
    {
        while (end > 0 && end <= TimerSystem.TimestampMillisecond)
            end += period;
        return end;
    }
}
