/*
 * Shows one box of the current day and claims it. CountIndex picks both its contents and the
 * number of videos it needs, while MovieBox handles the tap and the look.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A box for several videos on one day.</summary>
public sealed class WeekMovieAwardItem : MovieBox
{
    private Label num = null!;

    /// <summary>Which of the day's boxes, from 0.</summary>
    [Authored] public int CountIndex { get; set; }

    protected override (Constant Row, int Place) Rewards => (Constant.DailyVideoRewards, CountIndex);

    /// <summary>
    /// An index past the end of the counts gives 0.
    /// </summary>
    private int TargetWatchCount => MovieModel.MovieDailyCounts.ElementAtOrDefault(CountIndex);

    public void OnRefreshUI()
    {
        var today = MovieModel.GetCurrentDailyMovieProtocol();
        num.SetText($"{TargetWatchCount}");
        // Without data for today the comparison with null is false, so the box stays closed.
        Show(today?.WatchCount >= TargetWatchCount, today != null && MovieModel.CheckDailyReceive(today, TargetWatchCount));
    }

    protected override void Claim() => NetworkSystem.Send(new ReceiveDailyMovieReq { ReceiveId = TargetWatchCount });
}
