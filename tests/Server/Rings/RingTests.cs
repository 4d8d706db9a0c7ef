using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class RingTests : ServerTest
{
    private const int Gold = 1;
    private const int Diamond = 2;

    [Fact]
    public async Task Rings_are_activated_strengthened_and_raised()
    {
        var player = await Player();
        await player.Gain((2101, 11), (Gold, 25), (17, 9), (18, 2));
        Assert.Equal(ErrorCode.RingNotActive, await player.Code(new RingLvUpReq { RingId = 101 }));
        Assert.Equal(ErrorCode.RingActiveLvNotEnough, await player.Code(new RingActiveReq { RingId = 102 }));
        Assert.Equal((0, 0, 0), await Ring(new RingActiveReq { RingId = 101 }));

        Assert.Equal((0, 2, 0), await Ring(new RingAddExpMaxReq { RingId = 101 }));
        Assert.Equal(ErrorCode.CostCoinNotEnough, await player.Code(new RingLvUpReq { RingId = 101 }));
        Assert.Equal(ErrorCode.RingExpNotArrive, await player.Code(new RingBreakLvUpReq { RingId = 101 }));
        await player.Gain((Gold, 100));
        Assert.Equal((0, 3, 0), await Ring(new RingLvUpReq { RingId = 101 }));
        Assert.Equal(ErrorCode.RingExpHadEnough, await player.Code(new RingLvUpReq { RingId = 101 }));
        Assert.Equal(ErrorCode.RingLevelNotArrive, await player.Code(new RingStarLvUpReq { RingId = 101 }));
        Assert.Equal((1, 0, 0), await Ring(new RingBreakLvUpReq { RingId = 101 }));
        Assert.Equal(ErrorCode.RingHadMaxLv, await player.Code(new RingLvUpReq { RingId = 101 }));
        Assert.Equal((1, 0, 1), await Ring(new RingStarLvUpReq { RingId = 101 }));

        async Task<(int, int, int)> Ring(Google.Protobuf.IMessage request)
        {
            Assert.Equal(ErrorCode.NoError, await player.Code(request));
            await player.Listen();
            var ring = player.Pushed<RingInfoUpdateNotify>().Ring;
            return (ring.Lv, ring.Exp, ring.StarLv);
        }
    }

    [Fact]
    public async Task The_ring_box_gives_each_prize_of_a_round_once_and_starts_anew_on_monday()
    {
        var player = await Player();
        await player.Gain((5, 1), (Diamond, 20));
        Assert.Equal(ErrorCode.RingDrawFreeNoCount, await player.Code(new RingDrawAwardReq { IsFree = true }));
        var first = (await player.Ask<RingDrawAwardResp>(new RingDrawAwardReq())).Position;
        await player.Listen();
        Assert.Equal([100 + first], player.Pushed<RingBoxNotify>().Position);

        var rest = await player.Ask<RingDrawAwardTenResp>(GameProtocolNumber.CmdRingDrawAwardTenReq);
        Assert.Equal([3 - first], rest.Position);
        await player.Listen();
        var box = player.Pushed<RingBoxNotify>();
        Assert.Equal((2, 0, 10), (box.CurRound, box.Position.Count, player.Amount(Diamond)));

        await player.Ask<RingDrawAwardResp>(new RingDrawAwardReq());
        Assert.Equal(ErrorCode.RingDrawOver, await player.Code(new RingDrawAwardReq()));
        clock.Pass(TimeSpan.FromDays(7));
        await player.EnterGame();
        Assert.Equal(1, player.Pushed<RingBoxNotify>().CurRound);
    }

    [Fact]
    public async Task Kills_earn_the_free_ring_draws_of_a_day()
    {
        var player = await Player();
        Assert.Equal([0], await FreeDrawsAfter(99));
        Assert.Equal([1, 0], await FreeDrawsAfter(60));
        // No room holds more than 100.
        Assert.Equal([1, 0], await FreeDrawsAfter(int.MaxValue));
        Assert.Equal([1, 0], await FreeDrawsAfter(int.MaxValue));
        Assert.Equal([0], await FreeDrawsAfter(int.MaxValue));
        clock.Pass(TimeSpan.FromDays(1));
        await player.EnterGame();
        Assert.Equal([0], await FreeDrawsAfter(99));

        async Task<List<int>> FreeDrawsAfter(int kills)
        {
            await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 1 });
            clock.Pass(TimeSpan.FromSeconds(5));
            for (var report = 0; report < 2; report++)
                await player.Ask(new PassNextRoomReq { Stage = 1, SubStage = 1, ChapterId = 1, Hp = 1, KillNum = kills });
            var draws = new List<int>();
            do draws.Add(await player.Code(new RingDrawAwardReq { IsFree = true }) == ErrorCode.RingDrawFreeNoCount ? 0 : 1);
            while (draws[^1] != 0);
            return draws;
        }
    }
}
