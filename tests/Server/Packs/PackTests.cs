/*
 * Buys and claims what the shop offers and compares the error codes, mostly by asking again for
 * something already had. Time comes from the base class's clock, which the tests move by whole
 * days to renew packs, open the next payment or let a card run out. Gain supplies the currency
 * before anything with a price is bought. RealMoneyTests runs the same kind of requests on a
 * server that takes no play money.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class PackTests : ServerTest
{
    private const int Gold = 1;
    private const int StarCoin = 25;

    /// <summary>
    /// The dates hang on the clock's start: a Monday, 26 days before the first of a month. After 1
    /// day only the daily pack is new, after 1 + 6 the weekly one too, and after 7 + 19 the monthly
    /// one as well. Pack 4001 can be had several times, but is gone by the seventh day.
    /// </summary>
    [Fact]
    public async Task Packs_begin_anew_with_their_day_week_or_month_and_those_for_newcomers_end()
    {
        var player = await Player();
        Assert.Equal("1001 2001 3001 4001", await Free());
        Assert.Equal("4001", await Free());
        clock.Pass(TimeSpan.FromDays(1));
        await player.Hear<GiftInfoUpdateNotify>();
        Assert.Equal("1001 4001", await Free());
        // The next Monday, and the first day of the next month.
        clock.Pass(TimeSpan.FromDays(6));
        Assert.Equal("1001 2001", await Free());
        clock.Pass(TimeSpan.FromDays(19));
        Assert.Equal("1001 2001 3001", await Free());

        Task<string> Free() => TakeFree(player);
    }

    [Fact]
    public async Task Another_time_zone_renews_no_packs()
    {
        var player = await Player();
        Assert.Equal("1001 2001 3001 4001", await TakeFree(player));
        // The offsets move the local time far ahead and far back and end at 0 again. No pack but
        // 4001, which can be had repeatedly, may return until a real day passes.
        foreach (var zone in (int[])[14, 0, -11, 0])
        {
            clock.Zone = TimeSpan.FromHours(zone);
            Assert.Equal("4001", await TakeFree(player));
        }
        clock.Pass(TimeSpan.FromDays(1));
        Assert.Equal("1001 4001", await TakeFree(player));
    }

    /// <summary>
    /// Taking a pack uses it up, so a second call on the same day gives a shorter list. Any refusal
    /// counts as not had. The ids are tried in rising order, which fixes the order in the text.
    /// </summary>
    private static async Task<string> TakeFree(TestClient player)
    {
        var had = new List<int>();
        foreach (var gift in (int[])[1001, 2001, 3001, 4001, 5001])
            if (await player.Code(new GiftBuyReq { GiftId = gift }) == ErrorCode.NoError)
                had.Add(gift);
        return string.Join(' ', had);
    }

    [Fact]
    public async Task A_group_bought_at_once_closes_its_single_packs_and_the_other_way_round()
    {
        var player = await Player();
        await player.Gain((StarCoin, 20));
        Assert.Equal(ErrorCode.NoError, await player.Code(new GiftBuyReq { GiftId = 1101 }));
        Assert.Equal(ErrorCode.SameGroupRepeat, await player.Code(new GiftBuyReq { GiftId = 1102 }));
        // The next day opens both packs again, so the opposite order can be tried with the same
        // player.
        clock.Pass(TimeSpan.FromDays(1));
        Assert.Equal(ErrorCode.NoError, await player.Code(new GiftBuyReq { GiftId = 1102 }));
        Assert.Equal(ErrorCode.SameGroupRepeat, await player.Code(new GiftBuyReq { GiftId = 1101 }));
    }

    [Fact]
    public async Task What_pays_out_day_by_day_pays_each_day_once()
    {
        var player = await Player();
        await player.Gain((StarCoin, 100));
        // Each entry pairs a purchase with the claim for a given day. The fund counts its steps
        // from 3000, so day 2 is 3002. The card's claim ignores the day, and names the card by
        // another number than its purchase does.
        var claims = new (IMessage Buy, Func<int, IMessage> Claim)[]
        {
            (new FirstRechargeBuyReq { GiftId = 1000 }, day => new FirstRechargeGiftPackReq { GiftId = 1000, DayId = { day } }),
            (new FundBuyReq { Groupid = 3000 }, day => new FundOnceReceiveReq { FundGroup = 3000, FundId = 3000 + day }),
            (new CardBuyReq { CardTypeId = 1000 }, _ => new CardFreeRewardReq { CardTypeId = 1 }),
        };
        foreach (var (buy, claim) in claims)
        {
            // The claim is tried before the purchase to show that it depends on it.
            Assert.NotEqual(ErrorCode.NoError, await player.Code(claim(1)));
            Assert.Equal(ErrorCode.NoError, await player.Code(buy));
        }
        for (var day = 1; day <= 2; day++)
        {
            foreach (var (_, claim) in claims)
            {
                Assert.Equal(ErrorCode.NoError, await player.Code(claim(day)));
                Assert.NotEqual(ErrorCode.NoError, await player.Code(claim(day)));
                // On the first day the payment of the second is still closed. For the card this is
                // the same claim once more, refused because the day's share is taken.
                if (day == 1) Assert.NotEqual(ErrorCode.NoError, await player.Code(claim(2)));
            }
            clock.Pass(TimeSpan.FromDays(1));
        }
        // The card has run out.
        Assert.Equal(ErrorCode.CardNotBuy, await player.Code(claims[2].Claim(3)));
    }

    [Fact]
    public async Task A_fund_pays_what_was_reached_and_its_bought_side_only_to_buyers()
    {
        var player = await Player();
        await player.Gain((StarCoin, 6));
        Assert.Equal(ErrorCode.FundNotBuy, await Claim(1001, isFree: false));
        Assert.Equal(ErrorCode.FundAwardCannotCondition, await Claim(1002, isFree: true));
        Assert.Equal(ErrorCode.NoError, await Claim(1001, isFree: true));
        Assert.Equal(ErrorCode.NoError, await player.Code(new FundBuyReq { Groupid = 1000 }));
        // The free side of step 1001 is taken and step 1002 isn't reached, so what is left to
        // collect is the bought side of 1001. The second try finds nothing.
        Assert.Equal(ErrorCode.NoError, await player.Code(new FundAllReceiveReq { FundGroup = 1000 }));
        Assert.Equal(ErrorCode.NoCanReceiveFundAward, await player.Code(new FundAllReceiveReq { FundGroup = 1000 }));

        Task<ErrorCode> Claim(int step, bool isFree) => player.Code(new FundOnceReceiveReq { FundGroup = 1000, FundId = step, IsFree = isFree });
    }

    [Fact]
    public async Task Patron_points_grow_with_days_in_a_row_and_become_ranks()
    {
        var player = await Player();
        Assert.Equal((0, 4), await Take());
        Assert.Equal(ErrorCode.VipBoxReceived, await player.Code(new ReceiveVipExpBoxReq()));
        clock.Pass(TimeSpan.FromDays(1));
        Assert.Equal((1, 1), await Take());
        clock.Pass(TimeSpan.FromDays(2));
        // The first day gave 4 points. Two days on, the row is broken and the box gives 4 again,
        // from 1 to 5. The purchase then adds 15, which makes 20.
        Assert.Equal((1, 5), await Take());
        await player.Gain((2, 6));
        Assert.Equal(ErrorCode.NoError, await player.Code(new VipExpBuyReq { VipBuyConfId = 1 }));
        Assert.Equal((1, 20), Rank());
        Assert.Equal(ErrorCode.VipExpBuyCountLimit, await player.Code(new VipExpBuyReq { VipBuyConfId = 1 }));

        // Enters the game anew and opens the day's box, so it works once a day. Rank only reads
        // the latest push and can be called at any time after one.
        async Task<(int, long)> Take()
        {
            await player.EnterGame();
            Assert.Equal(ErrorCode.NoError, await player.Code(new ReceiveVipExpBoxReq()));
            return Rank();
        }

        (int, long) Rank() => (player.Pushed<UpdateVipNotify>().Level, player.Pushed<UpdateVipNotify>().Exp);
    }
}

/// <summary>A server that players reach without a stand-in for the store.</summary>
public class RealMoneyTests : ServerTest
{
    private protected override LocalServerOptions Options => base.Options with { TakesPlayMoney = false };

    [Fact]
    public async Task Nothing_that_costs_money_is_given_without_a_receipt()
    {
        var player = await Player();
        Assert.Equal(ErrorCode.RechargeError, await player.Code(new RechargeReq { RechargeId = 7 }));
        Assert.Equal(ErrorCode.BuyTypeError, await player.Code(new GiftBuyReq { GiftId = 5002 }));
        // The game requests are refused with an error code in their answer, but this one fails as
        // an HTTP request, which Post turns into an exception.
        await Assert.ThrowsAsync<HttpRequestException>(() => player.Post("/store/pay", new { orderid = "1-1", rechargetoken = "" }));
    }
}
