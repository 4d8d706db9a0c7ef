using Com.Zelk.Protocol;
using Google.Protobuf;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

/// <summary>Thirty days of somebody who plays a little each day and takes all there is.</summary>
public class MonthTests : ServerTest
{
    private const int Days = 30;

    [Fact]
    public async Task Everything_can_be_claimed_once_and_begins_anew_in_time()
    {
        // A Monday in the middle of a season.
        var player = await Player();
        var (signed, weekly, seasons) = (new List<int>(), 0, new List<int>());
        for (var day = 0; day < Days; day++)
        {
            await player.EnterGame();
            await Once(player, new TaskReceiveAwardReq { Id = 1 });
            await Once(player, new TaskActiveReceiveAwardReq { Ids = { 1 } });
            if (await player.Code(new TaskActiveReceiveAwardReq { Ids = { 3 } }) == ErrorCode.NoError)
            {
                // 20 points a day: the second day of each week brings the 40.
                Assert.Equal(1, day % 7);
                weekly++;
            }

            var calendar = player.Pushed<AwardSignNotify>();
            var today = calendar.GroupId * 100 + calendar.SignDay;
            await Once(player, new SignReceiveRewardReq { AwardSignId = today });
            signed.Add(today);

            // The test has gifts for two days, for a stage, and for the first minutes of each day.
            if (day < 2) await Once(player, new SevenLoginGiftReceiveReq { SevenLoginGiftId = day + 1 });
            await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openNextChapter 1" });
            if (day == 0) await Once(player, new ChapterAwardReceiveReq { ChapterAwardId = 1 });
            for (var minute = 0; minute < 5; minute++)
            {
                // Who is silent for longer is taken for gone.
                clock.Pass(TimeSpan.FromMinutes(1));
                await player.Listen();
            }
            await Once(player, new OnlineGiftWatchReq { ReceiveCount = 1 });

            await Once(player, new BattlePassQuestRewardReq { Id = 101 });
            var pass = await player.Ask<BattlePassInitResp>(GameProtocolNumber.CmdBattlePassInitReq);
            if (seasons.LastOrDefault() != pass.BattlePassOrder)
            {
                seasons.Add(pass.BattlePassOrder);
                Assert.Equal((0, 20), (pass.Lv, pass.Exp));
            }
            var active = player.Pushed<ActiveNotify>().Actives.Single();
            var now = clock.GetUtcNow().ToUnixTimeMilliseconds();
            Assert.True(active.StartTimeMs <= now && now < active.EndTimeMs);
            Assert.Equal(TimeSpan.FromDays(28), TimeSpan.FromMilliseconds(active.EndTimeMs - active.StartTimeMs));
            clock.Pass(TimeSpan.FromDays(1) - TimeSpan.FromMinutes(5));
        }

        Assert.Equal(5, weekly);
        Assert.Equal([101, 102, 201, 101, 102, 201], signed.Take(6));
        Assert.Equal(2, seasons.Distinct().Count());
        Assert.Equal(2, seasons.Count);
    }

    private static async Task Once(TestClient player, IMessage claim)
    {
        Assert.Equal(ErrorCode.NoError, await player.Code(claim));
        Assert.NotEqual(ErrorCode.NoError, await player.Code(claim));
    }
}
