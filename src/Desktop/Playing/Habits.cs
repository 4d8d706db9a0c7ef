using System.IO.Hashing;
using System.Text;

namespace Zelk.Desktop.Playing;

/// <summary>How a player goes about it. Who isn't told otherwise is diligent and misses nothing that a day gives.</summary>
public sealed record Habits
{
    private const int Parts = 1000;

    // Hardly anything lies there before.
    private const int FirstDayOfPages = 2;

    public static Habits Diligent { get; } = new();

    /// <summary>Those of most players, who have other things in mind, too.</summary>
    public static Habits Ordinary { get; } = new()
    {
        Forgetfulness = 0.5f, DaysBetweenPages = 7, WashesOfDay = 2, BetterSetsForOneKept = 2, SecondsToReact = 0.3f, LongestLapse = 3,
    };

    /// <summary>Players with the same habits forget different things.</summary>
    public int Player { get; init; }

    /// <summary>On what part of the days a kind of gift, the mail, the shop or the dungeons are forgotten.</summary>
    public float Forgetfulness { get; init; }

    /// <summary>From one look at the pages that nobody needs to open, such as the season's, to the next.</summary>
    public int DaysBetweenPages { get; init; } = 1;

    /// <summary>How often each piece of equipment is washed in a day.</summary>
    public int WashesOfDay { get; init; } = int.MaxValue;

    public int BetterSetsForOneKept { get; init; } = 1;

    public float SecondsToReact { get; init; } = 0.2f;

    /// <summary>For how many seconds at most the player has no eyes for what comes.</summary>
    public float LongestLapse { get; init; } = 2;

    /// <summary>Whether the player thinks of something on a day, however often it is asked.</summary>
    public bool Remembers(string what, int day) =>
        XxHash32.HashToUInt32(Encoding.UTF8.GetBytes($"{what} {Player} {day}")) % Parts >= Forgetfulness * Parts;

    public bool IsDayOfPages(int day) => (day - FirstDayOfPages) % DaysBetweenPages == 0;
}
