using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The box for a day with all its videos. It can still be taken later in the week.</summary>
public sealed class WeekMovieItem : MovieBox
{
    private const int DayText = 1130000;

    private Label days = null!;

    /// <summary>The day of the week, from 1.</summary>
    [Authored] public int Num { get; set; } = 1;

    protected override (Constant Row, int Place) Rewards => (Constant.WeeklyVideoRewards, Num - 1);

    public void OnRefreshUI()
    {
        var day = MovieModel.GetDailyMovieProtocolFromNum(Num);
        days.Text = TextSystem.Format(DayText, Num);
        Show(MovieModel.MaxMovieCount > 0 && day?.WatchCount >= MovieModel.MaxMovieCount, day?.HasReceive ?? false);
    }

    protected override void Claim() => NetworkSystem.Send(new ReceiveWeekMovieReq { ReceiveDayNum = Num });
}
