namespace Zelk.Server.Players;

/// <summary>
/// How stored times are read. A computer's date may be wrong at one start, and its time zone another at the next; neither may
/// cost a player anything.
/// </summary>
internal static class StoredTimes
{
    // The game itself is younger.
    private static readonly long earliestMs = new DateTimeOffset(2025, 1, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();

    extension(GameClock clock)
    {
        /// <summary>Whether something can have happened then.</summary>
        public bool IsPast(long timeMs) => !IsBeforeTheGame(timeMs) && timeMs <= clock.NowMs;

        /// <summary>Whether the date must have been wrong when this was written, and no longer is.</summary>
        public bool IsRightSince(long timeMs) => IsBeforeTheGame(timeMs) && !IsBeforeTheGame(clock.NowMs);

        /// <summary>When something was bought from which time counts. It never lies ahead: whoever set the clock back would wait for it.</summary>
        public long AtMostNow(long timeMs) => Math.Min(timeMs, clock.NowMs);
    }

    private static bool IsBeforeTheGame(long timeMs) => timeMs < earliestMs;

    /// <summary>Whether two ends of a period are the same. Written in another time zone, midnight lies hours away.</summary>
    public static bool IsSameEnd(long endMs, long otherMs, int days) =>
        Math.Abs(endMs - otherMs) < TimeSpan.FromDays(days).TotalMilliseconds / 2;
}
