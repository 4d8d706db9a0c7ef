namespace Zelk.Server.Players;

/// <summary>The server's time. Its days begin at midnight where it runs, as the days of its clients do.</summary>
internal sealed class GameClock(TimeProvider time)
{
    private const int DaysOfWeek = 7;

    // 1970 began on a Thursday.
    private const int DaysToFirstMonday = 4;

    public long NowMs => time.GetUtcNow().ToUnixTimeMilliseconds();

    public TimeSpan Offset => time.LocalTimeZone.BaseUtcOffset;

    /// <summary>Days since 1970.</summary>
    public int Today => (int)((NowMs + (long)Offset.TotalMilliseconds) / (long)TimeSpan.FromDays(1).TotalMilliseconds);

    /// <summary>Weeks, from Monday to Sunday, in which days lie.</summary>
    public static int WeekOf(int day) => (day - DaysToFirstMonday) / DaysOfWeek;

    /// <returns>1 for Monday to 7 for Sunday.</returns>
    public static int DayOfWeek(int day) => (day - DaysToFirstMonday + DaysOfWeek) % DaysOfWeek + 1;
}
