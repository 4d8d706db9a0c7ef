using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class RankTests : ServerTest
{
    private const int Diamond = 2;
    private const int Levels = 5;

    [Fact]
    public async Task Who_has_come_further_stands_higher()
    {
        var (ann, ben) = (await Player("ann"), await Player("ben"));
        await ben.Gain((4, 150));
        var seen = await ann.Ask<RankListResp>(new RankListReq { RankId = Levels });
        Assert.Equal([ben.RoleId, ann.RoleId], seen.Rank.RankInfo.Select(info => info.Order.Id));
        Assert.Equal(2, seen.MyRankInfo.Order.Order);

        Assert.Equal(ErrorCode.NoError, await ann.Code(new RankPraiseReq { RankId = Levels }));
        Assert.Equal(ErrorCode.RankNotHasPraise, await ann.Code(new RankPraiseReq { RankId = Levels }));
        // The praise goes to its owner first, and the ranking is counted anew every few seconds.
        for (var tries = 0; tries < 100 && seen.Rank.RankInfo[0].Order.Praise == 0; tries++)
        {
            await ben.Listen();
            clock.Pass(TimeSpan.FromSeconds(6));
            seen = await ann.Ask<RankListResp>(new RankListReq { RankId = Levels });
        }
        Assert.True(seen.IsPraise);
        Assert.Equal(1, seen.Rank.RankInfo[0].Order.Praise);
    }

    [Fact]
    public async Task The_first_at_a_goal_is_its_champion_and_everybody_is_rewarded_once()
    {
        var (ann, ben) = (await Player("ann"), await Player("ben"));
        Assert.Equal(ErrorCode.ChampionNotFinish, await ann.Code(new ChampionReceiveReq { ChampionId = 1 }));
        foreach (var player in (TestClient[])[ben, ann])
            await player.Ask(new GMCommandReq { Command = "chapter openNextChapter 1" });
        // Ann hears of the champion as well, and nobody of who comes second.
        await ann.Hear<RedSlotNotify>();
        Assert.All((TestClient[])[ben, ann], static player =>
            Assert.Equal((RedSlotType.ChampionReward, 1), Assert.Single(player.Pushes.OfType<RedSlotNotify>().Select(static push => (push.Type, push.Id)))));
        Assert.Equal(ben.RoleId, Assert.Single((await ann.Ask<ChampionInfoResp>(GameProtocolNumber.CmdChampionInfoReq)).ChampionInfos).Id);

        foreach (var (player, reward) in ((TestClient, int)[])[(ann, 20), (ben, 120)])
        {
            Assert.Equal(ErrorCode.NoError, await player.Code(new ChampionReceiveReq { ChampionId = 1 }));
            Assert.Equal(ErrorCode.ChampionHasReceived, await player.Code(new ChampionReceiveReq { ChampionId = 1 }));
            Assert.Equal(reward, player.Amount(Diamond));
        }
    }
}
