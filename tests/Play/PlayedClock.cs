using Zelk.Frames;

namespace Zelk.Client.Tests;

/// <summary>The time of a game and its server while a test plays: it goes with the game's frames, which run through minutes in a second.</summary>
public sealed class PlayedClock : TimeProvider
{
    private readonly Lock access = new();
    private DateTimeOffset now = new(2030, 5, 6, 12, 0, 0, TimeSpan.Zero);
    private double last;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow()
    {
        lock (access)
        {
            // It begins anew with each start of the game.
            var played = Clock.UnscaledTime;
            now += TimeSpan.FromSeconds(Math.Max(played - last, 0));
            last = played;
            return now;
        }
    }
}
