/*
 * Moves the server's clock across midnight and the end of a month card while the game stays open,
 * and waits for badges and texts to follow. The server reads the same TestClock that the tests
 * pass on, so a day goes by without waiting.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Server.Tests;
using Zelk.Texts;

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
        // The count is filled up on a copy and handed to the client's model, which lights the
        // prize badge without any video being watched.
        MovieModel.UpdateMovieData(new() { DailyMovieProto = new(MovieModel.GetCurrentDailyMovieProtocol()) { WatchCount = MovieModel.MaxMovieCount } });
        var week = UISystem.Show<MovieUI>()!.SceneObject.FindInTree("redDot")!;
        Assert.True(week.IsActive);

        clock.Pass(TimeSpan.FromDays(1));
        Until("the next offer", static () => RedDotManager.IsValid(RedDotDefine.DaySelectShop));
        Until("the end of yesterday's prize", static () => !MovieModel.IsShowRedDot);
        Assert.False(week.IsActive);
    }

    [Fact]
    public void The_sweeps_of_a_month_card_end_with_it_on_an_open_stage()
    {
        PlayAsGuest();
        Earn("item gain 25 128");
        NetworkSystem.Send(new CardBuyReq { CardTypeId = 1000 });
        UISystem.Show<StageDetailUI>();
        var left = UISystem.Get<StageDetailUI>()!.SceneObject.FindInTree("sweepsLeftText")!.GetComponent<Label>()!;
        Until("the card's sweeps", () => left.Text.EndsWith(" 15"));
        // The present notice is kept so that a newer one can be told apart from it.
        var counted = MainStageModel.SweepingNotify;
        // 167 hours are seven days less one hour, so the card is in its last hour and still gives
        // 15 sweeps. The hour below ends it and leaves 10.
        clock.Pass(TimeSpan.FromHours(167));
        // From now on the server says nothing until the next midnight.
        Until("the last day's sweeps", () => MainStageModel.SweepingNotify != counted);
        Assert.EndsWith(" 15", left.Text);
        clock.Pass(TimeSpan.FromHours(1));
        Until("their end", () => left.Text.EndsWith(" 10"));
    }
}
