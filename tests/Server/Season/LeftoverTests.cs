using Com.Zelk.Protocol;
using Google.Protobuf;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

/// <summary>Somebody who never claims what was done has as much in the end as somebody who always does.</summary>
public class LeftoverTests : StorageTest
{
    private const int Diamond = 2;
    private const int Coin = 25;
    private const int Cup = 27;

    // The season has just begun.
    [Theory]
    [InlineData(false, 1, 1)]
    [InlineData(true, 1, 6)]
    [InlineData(true, 2, 27)]
    [InlineData(false, 2, 27)]
    [InlineData(true, 2, 70)]
    [InlineData(true, 2, -3, 40)]
    [InlineData(true, 2, 40, -38, 30)]
    public async Task What_was_done_and_not_claimed_comes_once_when_its_time_is_over(bool hasPath, int cups, params int[] days)
    {
        await Play(async (eager, idle) =>
        {
            foreach (var player in (TestClient[])[eager, idle])
            {
                await player.Gain((Coin, 983), (Cup, cups));
                await player.Ask(new CardBuyReq { CardTypeId = 1000 });
                for (var video = 0; video < 2; video++)
                    await player.Ask(new RecordWatchVideoReq());
                if (hasPath) await player.Ask(GameProtocolNumber.CmdBattlePassBuyReq);
            }
            await ClaimAll(eager);
            // One midnight passes while they play, the others while they are away.
            clock.Pass(TimeSpan.FromDays(1));
            await idle.Bag();
            await ClaimAll(eager);
            await TakeLetters(idle);
        });
        foreach (var next in days)
        {
            clock.Pass(TimeSpan.FromDays(next));
            await Play(async (eager, idle) =>
            {
                await ClaimAll(eager);
                await TakeLetters(idle);
            });
        }
        for (var again = 0; again < 2; again++)
        {
            await Play(async (eager, idle) => Assert.Equal(await Belongings(eager), await Belongings(idle)));
            clock.Pass(TimeSpan.FromDays(1));
        }
    }

    private async Task Play(Func<TestClient, TestClient, Task> play)
    {
        using var server = LocalServer.Start(Options with { DataFolder = folder });
        using var eager = await TestClient.Playing(server.Address, "eager");
        using var idle = await TestClient.Playing(server.Address, "idle");
        await play(eager, idle);
    }

    private static async Task<string> Belongings(TestClient player)
    {
        await ClaimAll(player);
        await player.Gain((Diamond, 1));
        var pass = await player.Ask<BattlePassInitResp>(GameProtocolNumber.CmdBattlePassInitReq);
        return $"{player.Amount(Diamond)} diamonds, level {pass.Lv} and {pass.Exp}, {pass.ExtraBox} boxes";
    }

    // Whatever isn't there is refused.
    private static async Task ClaimAll(TestClient player)
    {
        IMessage[] claims =
        [
            .. from id in (int[])[1, 2] select new TaskReceiveAwardReq { Id = id },
            .. from id in (int[])[1, 2, 3] select new TaskActiveReceiveAwardReq { Ids = { id } },
            .. from videos in (int[])[1, 2] select new ReceiveDailyMovieReq { ReceiveId = videos },
            new ReceiveWeekMovieReq { ReceiveDayNum = 1 },
            new CardFreeRewardReq { CardTypeId = 1 },
            .. from id in (int[])[101, 102, 201, 301] select new BattlePassQuestRewardReq { Id = id },
        ];
        foreach (var claim in claims)
            await player.Ask(claim);
        await player.Ask(GameProtocolNumber.CmdBattlePassRewardOnceReq);
        await player.Ask(GameProtocolNumber.CmdBattlePassBoxRewardReq);
        await TakeLetters(player);
    }

    private static Task TakeLetters(TestClient player) => player.Ask(GameProtocolNumber.CmdMailReceiveAllReq);
}
