namespace Zelk.Road;

/// <summary>The time of the player's world: it goes with the game's frames, and jumps while the player is away.</summary>
internal sealed class RoadClock : TimeProvider
{
    private static readonly TimeSpan hourOfPlay = TimeSpan.FromHours(18);

    private long ticks = new DateTimeOffset(2030, 5, 6, 18, 0, 0, TimeSpan.Zero).UtcTicks;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => new(Interlocked.Read(ref ticks), TimeSpan.Zero);

    public long Milliseconds => Interlocked.Read(ref ticks) / TimeSpan.TicksPerMillisecond;

    public void SetTo(DateTimeOffset time) => Interlocked.Exchange(ref ticks, time.UtcTicks);

    public void Pass(TimeSpan time) => Interlocked.Add(ref ticks, time.Ticks);

    public void PassToNextDay()
    {
        var now = GetUtcNow();
        SetTo(now.Date.AddDays(1) + hourOfPlay);
    }

    /// <summary>Runs a frame of the game.</summary>
    public void Step(float seconds)
    {
        Pass(TimeSpan.FromSeconds(seconds));
        Engine.Step(seconds);
    }
}
