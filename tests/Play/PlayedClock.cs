using Zelk.Frames;

namespace Zelk.Client.Tests;

/// <summary>The server's clock while a test plays battles: it goes at least as fast as the game, which runs through minutes in a second.</summary>
public sealed class PlayedClock : TimeProvider
{
    private readonly Lock access = new();
    private TimeSpan ahead;
    private double last;

    public override DateTimeOffset GetUtcNow()
    {
        lock (access)
        {
            // It begins anew with each start of the game.
            var played = Clock.UnscaledTime;
            ahead += TimeSpan.FromSeconds(Math.Max(played - last, 0));
            last = played;
            return base.GetUtcNow() + ahead;
        }
    }
}
