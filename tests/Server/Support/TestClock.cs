namespace Zelk.Server.Tests;

/// <summary>Stands still until a test moves it on.</summary>
internal sealed class TestClock : TimeProvider
{
    private TimeSpan silence;
    private DateTimeOffset now = new(2030, 5, 6, 12, 0, 0, TimeSpan.Zero);

    public TimeSpan Zone { get; set; }

    /// <summary>Passes with each look at the date, as on a slow computer.</summary>
    public TimeSpan Pace { get; set; }

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.CreateCustomTimeZone("test", Zone, null, null);

    public override DateTimeOffset GetUtcNow() => now += Pace;

    public override long GetTimestamp() => base.GetTimestamp() + silence.Ticks * (TimestampFrequency / TimeSpan.TicksPerSecond);

    public void Pass(TimeSpan time) => now += time;

    /// <summary>The same, but nobody has spoken meanwhile.</summary>
    public void PassInSilence(TimeSpan time)
    {
        Pass(time);
        silence += time;
    }
}
