using Zelk.Texts;

namespace GameFramework;

/// <summary>How long offers still last, by the server's clock.</summary>
internal static class Countdowns
{
    private const int RefreshedEvery = 10;

    /// <summary>Labels need no new time in every frame.</summary>
    public static bool IsDue => Clock.Frame % RefreshedEvery == 0;

    /// <summary>The same for a single label, which is never blank when its page opens.</summary>
    public static bool IsDueFor(Label label) => IsDue || label.Text.Length == 0;

    /// <returns>Hours, minutes and seconds to the next midnight.</returns>
    public static string ToMidnight() => TimeUtil.MillisecondsToHMSTimeText(
        Math.Max(TimerSystem.EndOfDayTimestampMillsecond - TimerSystem.TimestampMillisecond, 0), false);

    /// <returns>What is left of the week, with the days while there are any.</returns>
    public static string ToMonday() => Left(TimerSystem.EndOfWeekTimestampMillsecond);

    /// <returns>What is left until a moment of the server's clock; zero once it has passed.</returns>
    public static string Left(long end) => TimeUtil.MillSecondsToYHMSTimeText(Math.Max(end - TimerSystem.TimestampMillisecond, 0));
}
