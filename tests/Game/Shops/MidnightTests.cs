using GameFramework;
using Zelk.Server.Tests;

namespace Zelk.Game.Tests.Shops;

public sealed class MidnightTests : PlayTest
{
    private readonly TestClock clock = new();

    protected override TimeProvider ServerClock => clock;

    [Fact]
    public void Badges_tell_who_plays_through_midnight_what_the_new_day_brings_and_what_is_gone()
    {
        PlayAsGuest();
        Earn("item gain 4 8000");
        Until("the shop's free offer", static () => RedDotManager.IsValid(RedDotDefine.DaySelectShop));
        MallModel.BuyDailySelect(MallModel.DailySelectDataDict.Keys.First());
        Until("the end of the offer", static () => !RedDotManager.IsValid(RedDotDefine.DaySelectShop));
        MovieModel.UpdateMovieData(new() { DailyMovieProto = new(MovieModel.GetCurrentDailyMovieProtocol()) { WatchCount = MovieModel.MaxMovieCount } });
        var week = UISystem.Show<MovieUI>()!.SceneObject.FindInTree("redDot")!;
        Assert.True(week.IsActive);

        clock.Pass(TimeSpan.FromDays(1));
        Until("the next offer", static () => RedDotManager.IsValid(RedDotDefine.DaySelectShop));
        Until("the end of yesterday's prize", static () => !MovieModel.IsShowRedDot);
        Assert.False(week.IsActive);
    }
}
