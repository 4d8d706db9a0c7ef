namespace Zelk.Server.Players;

/// <summary>The server's time. Its days begin at midnight where it runs, as the days of its clients do.</summary>
internal sealed class GameClock(TimeProvider time)
{
    /// <summary>The first of all Mondays: 1970 began on a Thursday.</summary>
    public const int FirstMonday = 4;

    private const int DaysOfWeek = 7;

    private long? heldMs;

    public long NowMs => heldMs ?? time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>A clock of somebody's own, whose date can be held.</summary>
    public GameClock Copy() => new(time);

    /// <summary>Keeps the date as it is until <see cref="Release"/>: midnight can't fall into the middle of something.</summary>
    public void Hold() => heldMs = NowMs;

    public void Release() => heldMs = null;

    /// <summary>A moment to count from, whatever becomes of the date meanwhile.</summary>
    public long Timestamp => time.GetTimestamp();

    /// <summary>A moment to keep, which a change of the date can't take from the player.</summary>
    public Moment Now => new() { TimeMs = NowMs, Timestamp = Timestamp };

    public TimeSpan Offset => time.LocalTimeZone.BaseUtcOffset;

    /// <summary>Days since 1970.</summary>
    public int Today => DayOf(NowMs);

    /// <param name="timestamp">A <see cref="Timestamp"/>.</param>
    public TimeSpan Since(long timestamp) => time.GetElapsedTime(timestamp);

    /// <summary>
    /// By the date or by the machine's running, whichever is longer: the one may be set back, the other begins anew with the machine.
    /// </summary>
    /// <param name="moment">Unknown ones lie far back.</param>
    public TimeSpan Since(Moment? moment)
    {
        var (byDate, byMachine) = (TimeSpan.FromMilliseconds(NowMs - (moment?.TimeMs ?? 0)), Since(moment?.Timestamp ?? 0));
        // Ahead by both: the machine has started again with an earlier date, and nobody knows.
        if (byDate < TimeSpan.Zero && byMachine < TimeSpan.Zero)
            return Since(null);
        return byDate > byMachine ? byDate : byMachine;
    }

    /// <summary>The day that a moment lies in.</summary>
    public int DayOf(long timeMs) => (int)((timeMs + (long)Offset.TotalMilliseconds) / (long)TimeSpan.FromDays(1).TotalMilliseconds);

    /// <summary>The midnight with which a day begins.</summary>
    public long BeginningOf(int day) => day * (long)TimeSpan.FromDays(1).TotalMilliseconds - (long)Offset.TotalMilliseconds;

    /// <summary>The first day of the next month.</summary>
    public int NextMonth
    {
        get
        {
            var today = DateOnly.FromDayNumber(DateOnly.FromDateTime(DateTime.UnixEpoch).DayNumber + Today);
            return Today + DateTime.DaysInMonth(today.Year, today.Month) - today.Day + 1;
        }
    }

    /// <summary>The next Monday.</summary>
    public int NextWeek => Today + DaysOfWeek + 1 - DayOfWeek(Today);

    /// <summary>Weeks, from Monday to Sunday, in which days lie.</summary>
    public static int WeekOf(int day) => (day - FirstMonday) / DaysOfWeek;

    /// <returns>1 for Monday to 7 for Sunday.</returns>
    public static int DayOfWeek(int day) => (day - FirstMonday + DaysOfWeek) % DaysOfWeek + 1;
}
