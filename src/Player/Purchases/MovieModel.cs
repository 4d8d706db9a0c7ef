using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Rewarded videos: how many the player watched on each day of the week, and what they claimed for it.</summary>
public static class MovieModel
{
    private static int currentDayNum;

    static MovieModel() => Statics.Register(typeof(MovieModel), static () =>
    {
        MovieDict.Clear();
        (currentDayNum, timerID, IsShowRedDot) = (0, 0, false);
    }, isOfAccount: true);

    public static event Action? Event_InitMovieData;

    public static event Action? Event_UpdateMovieData;

    /// <summary>The timer of an offer that rests between two videos; 0 for none.</summary>
    public static int timerID { get; set; }

    public static Dictionary<int, DailyMovieProtocol> MovieDict { get; } = [];

    public static bool IsShowRedDot { get; private set; }

    /// <summary>How many videos a day bring a reward, in ascending order.</summary>
    public static int[] MovieDailyCounts => TableDataSystem.GetConstantRow(Constant.VideosOfRewards)?.IntArray ?? [];

    public static int MaxMovieCount => MovieDailyCounts is [.., var last] ? last : 0;

    public static void InitMovieData(DailyMovieWeekNotify data)
    {
        currentDayNum = data.CurrentDayNum;
        foreach (var day in data.DailyMovieProto)
            MovieDict[day.DayNum] = day;
        RefreshRedDot();
        Event_InitMovieData.Raise();
        // Badges follow this one.
        Event_UpdateMovieData.Raise();
    }

    public static void UpdateMovieData(UpdateDailyMovieNotify data)
    {
        MovieDict[data.DailyMovieProto.DayNum] = data.DailyMovieProto;
        RefreshRedDot();
        Event_UpdateMovieData.Raise();
    }

    public static DailyMovieProtocol? GetCurrentDailyMovieProtocol() => GetDailyMovieProtocolFromNum(currentDayNum);

    public static DailyMovieProtocol? GetDailyMovieProtocolFromNum(int dayNum) => MovieDict.GetValueOrDefault(dayNum);

    public static bool CheckDailyReceive(DailyMovieProtocol record, int adCount) => record.DailyReceive.Contains(adCount);

    public static void RefreshRedDot() => IsShowRedDot = GetCurrentDailyMovieProtocol() is { } today
        && (MovieDailyCounts.Any(count => today.WatchCount >= count && !CheckDailyReceive(today, count))
            || (!today.HasReceive && MaxMovieCount > 0 && today.WatchCount >= MaxMovieCount));
}
