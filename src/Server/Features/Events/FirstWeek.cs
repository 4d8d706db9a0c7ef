using Zelk.Server.Players;

namespace Zelk.Server.Features.Events;

/// <summary>Seven times 24 hours from a player's first sign-in. What was earned in them can still be claimed afterwards.</summary>
internal static class FirstWeek
{
    private static readonly long lengthMs = (long)TimeSpan.FromDays(7).TotalMilliseconds;

    /// <summary>The first sign-in, or, when the date was wrong then, the first one with a date that can be right.</summary>
    public static long BeginningOf(Player player)
    {
        var signedIn = player.Profile.CreateTimeMs;
        if (player.Clock.IsPast(signedIn))
            return signedIn;
        var state = player.State<FirstWeekState>();
        if (!player.Clock.IsPast(state.BegunMs))
            state.BegunMs = player.Clock.NowMs;
        return state.BegunMs;
    }

    public static long EndOf(Player player) => BeginningOf(player) + lengthMs;

    public static bool IsOpen(Player player) => player.Clock.NowMs < EndOf(player);

    /// <summary>Midnights since it began: 0 on the first day.</summary>
    public static int DayOf(Player player) => player.Clock.Today - player.Clock.DayOf(BeginningOf(player));
}
