/*
 * Checks what heroes and equipment chests cost and bring, by sending requests as a player and
 * reading the pushes that follow. Listen has to come before pushes or amounts are read. The draws
 * are random, so their odds are tested by a range and only the guaranteed part by an exact number.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class DrawTests : ServerTest
{
    private const int Common = 12;
    private const int Rare = 11;
    private const int Sure = 13;

    [Fact]
    public async Task Calls_for_heroes_keep_to_their_odds_and_bring_something_for_sure()
    {
        var player = await Player();
        await player.Gain((5, 4_000));
        // What Gain itself may have pushed must not be counted among the draws.
        player.Pushes.Clear();
        for (var i = 0; i < 400; i++)
            Assert.Equal(ErrorCode.NoError, await player.Code(new HeroBoxOpenTenReq { HeroBoxId = 1001 }));
        await player.Listen();
        var drawn = player.Pushes.OfType<ShowGainItemsNotify>().SelectMany(push => push.Item).CountBy(item => item.ItemId).ToDictionary();
        // 400 calls of ten make 4,000 draws, and 4,000 / 30 is 133 in whole numbers. The sure
        // items come on top of the draws and do not replace any.
        Assert.Equal((4_000, 4_000 / 30), (drawn[Common] + drawn[Rare], drawn[Sure]));
        // One in four, give or take four standard deviations.
        Assert.InRange(drawn[Rare], 890, 1_110);
    }

    [Fact]
    public async Task Keys_pay_before_diamonds_and_the_free_chest_comes_back_after_its_time()
    {
        var player = await Player();
        // One key and 10 diamonds pay for exactly one chest each, so the third paid one is
        // refused.
        await player.Gain((6, 1), (2, 10));
        Assert.Equal(ErrorCode.NoError, await Open(1));
        Assert.Equal(10, player.Amount(2));
        Assert.Equal(ErrorCode.NoError, await Open(1));
        Assert.Equal(0, player.Amount(2));
        Assert.Equal(ErrorCode.CostDiamondNotEnough, await Open(1));
        Assert.Equal(ErrorCode.NoError, await Open(0));
        Assert.Equal(ErrorCode.EquipBoxFreeNotYetInTime, await Open(0));
        clock.Pass(TimeSpan.FromHours(1));
        Assert.Equal(ErrorCode.NoError, await Open(0));

        // Type 1 is the paid chest and type 0 the free one.
        async Task<ErrorCode> Open(int type)
        {
            var code = await player.Code(new OpenEquipBoxReq { Id = 1000, Type = type });
            await player.Listen();
            return code;
        }
    }
}
