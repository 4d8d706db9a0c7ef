using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Season;

/// <summary>A season follows the other, each from a Monday on for four weeks, the same for everybody.</summary>
internal static class SeasonCalendar
{
    private const int Days = 28;

    /// <summary>The season in which a day lies, counted from the first there ever was.</summary>
    public static int NumberOf(int day) => (day - GameClock.FirstMonday) / Days;

    public static int FirstDayOf(int number) => GameClock.FirstMonday + number * Days;

    /// <summary>The season's place in the tables, from 1. After the last one they begin again.</summary>
    public static int OrderOf(int number) => number % Math.Max(TableDataSystem.GetAllBattlePassTableData().Count, 1) + 1;

    /// <summary>The midnight at which tasks that last so many days begin anew, at the latest with the next season.</summary>
    public static long NextBeginning(GameClock clock, int days)
    {
        var first = FirstDayOf(NumberOf(clock.Today));
        var next = ((clock.Today - first) / Math.Max(days, 1) + 1) * Math.Max(days, 1);
        return clock.BeginningOf(first + Math.Min(next, Days));
    }

    public static ActiveProtocal Describe(GameClock clock)
    {
        var number = NumberOf(clock.Today);
        return new ActiveProtocal
        {
            ActiveType = (int)ActiveType.ActiveBattlepass,
            StartTimeMs = clock.BeginningOf(FirstDayOf(number)),
            EndTimeMs = clock.BeginningOf(FirstDayOf(number + 1)),
            ActiveSerial = number,
            ActiveId = OrderOf(number),
        };
    }
}
