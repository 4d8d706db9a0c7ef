/*
 * Follows the offers of a player's first days by moving the clock between requests. The error
 * codes show which condition fails: too early, too late, already taken or not paid for. Since a
 * claim changes what the next one answers, the order of the requests within a test matters.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class SevenDayTests : ServerTest
{
    private const int Diamond = 2;

    [Fact]
    public async Task Each_day_opens_its_gift_and_its_goals()
    {
        var player = await Player();
        Assert.Equal(ErrorCode.NoError, await player.Code(new SevenLoginGiftReceiveReq { SevenLoginGiftId = 1, IsDouble = true }));
        Assert.Equal(2, player.Amount(Diamond));
        Assert.Equal(ErrorCode.HadReceiveAward, await player.Code(new SevenLoginGiftReceiveReq { SevenLoginGiftId = 1 }));
        Assert.Equal(ErrorCode.LoginGiftReceiveDayNotArrire, await player.Code(new SevenLoginGiftReceiveReq { SevenLoginGiftId = 2 }));
        Assert.Equal(ErrorCode.NoError, await player.Code(new SevenGoalReceiveAwardReq { Id = 11 }));
        // Goal 21 belongs to the second day and is still locked, while goal 11 of the first can be
        // claimed.
        Assert.Equal(ErrorCode.DayAwardNotLock, await player.Code(new SevenGoalReceiveAwardReq { Id = 21 }));
        // One goal does not bring enough score yet. The same reward is given below, when two goals
        // have made it 20.
        Assert.Equal(ErrorCode.CannotReceiveAward, await player.Code(new SevenGoalReceiveScoreReq { Id = 1 }));

        // Midnight is what counts, not a whole day.
        clock.Pass(TimeSpan.FromHours(13));
        // The player enters again, so that the new day is seen and the lists are sent anew.
        await player.EnterGame();
        Assert.Equal(ErrorCode.NoError, await player.Code(new SevenLoginGiftReceiveReq { SevenLoginGiftId = 2 }));
        Assert.Equal(ErrorCode.NoError, await player.Code(new SevenGoalReceiveAwardReq { Id = 21 }));
        Assert.Equal(20, player.Pushed<SevenGoalListNotify>().Score);
        Assert.Equal(ErrorCode.NoError, await player.Code(new SevenGoalReceiveScoreReq { Id = 1 }));
        Assert.Equal(ErrorCode.HadReceiveAward, await player.Code(new SevenGoalReceiveScoreReq { Id = 1 }));
    }

    [Fact]
    public async Task The_first_week_lasts_to_its_last_hour()
    {
        // Two players are needed because a gift can be bought only once: one buys in the last
        // hour, the other just after it.
        var (early, late) = (await Player(), await Player("|||c|d|"));
        await early.Gain((Diamond, 100));
        // With diamonds at hand, the late player can only be refused because of the time.
        await late.Gain((Diamond, 100));
        // 7 * 24 - 1 = 167 hours are still in time. At exactly 168 the offer is over, so the end
        // itself no longer counts.
        clock.Pass(TimeSpan.FromHours(7 * 24 - 1));
        Assert.Equal(ErrorCode.NoError, await early.Code(new ZeroGiftBuyReq { Id = 1 }));
        clock.Pass(TimeSpan.FromHours(1));
        Assert.Equal(ErrorCode.ZeroGiftTimeOut, await late.Code(new ZeroGiftBuyReq { Id = 1 }));
    }

    [Fact]
    public async Task The_price_of_a_gift_comes_back_once()
    {
        var player = await Player();
        var (buy, back) = (new ZeroGiftBuyReq { Id = 1 }, new ZeroGiftBackReq { Id = 1 });
        // The player has no diamonds yet, so this fails for the price and must not count as
        // bought.
        Assert.Equal(ErrorCode.CostDiamondNotEnough, await player.Code(buy));
        await player.Gain((Diamond, 100));
        Assert.Equal(ErrorCode.ZeroGiftNotBuy, await player.Code(back));
        Assert.Equal(ErrorCode.NoError, await player.Code(buy));
        Assert.Equal(ErrorCode.ZeroGiftHadBuy, await player.Code(buy));
        // The price can only be reclaimed some time after buying; an hour is enough.
        Assert.Equal(ErrorCode.BackTimeNotArrive, await player.Code(back));

        clock.Pass(TimeSpan.FromHours(1));
        Assert.Equal(ErrorCode.NoError, await player.Code(back));
        // The amount is again what it was before buying, so the whole price came back.
        Assert.Equal(100, player.Amount(Diamond));
        Assert.Equal(ErrorCode.ZeroGiftHadBack, await player.Code(back));
    }
}
