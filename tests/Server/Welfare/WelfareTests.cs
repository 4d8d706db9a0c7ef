/*
 * Checks two kinds of gifts, those for time spent online and those for chapters passed. Both tests
 * claim too early, then in time, then twice, and expect a different error for a gift that isn't
 * due and one already taken.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class WelfareTests : ServerTest
{
    [Fact]
    public async Task Only_time_in_the_game_brings_the_next_gift()
    {
        var player = await Player();
        var (first, second) = (new OnlineGiftWatchReq { ReceiveCount = 1 }, new OnlineGiftWatchReq { ReceiveCount = 2 });
        clock.Pass(TimeSpan.FromMinutes(4));
        Assert.Equal(ErrorCode.GiftOnlineTimeNotEnough, await player.Code(first));
        // The four minutes before still count after the refusal, so this one makes five and the
        // first gift is due.
        clock.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(ErrorCode.NoError, await player.Code(first));
        Assert.Equal(ErrorCode.HadReceiveAward, await player.Code(first));
        Assert.Equal(ErrorCode.GiftOnlineTimeNotEnough, await player.Code(second));

        clock.Pass(TimeSpan.FromDays(1));
        // EnterGame empties Pushes, so the notice read next comes from this login and shows that
        // the day's count began again at 0.
        await player.EnterGame();
        Assert.Equal(0, player.Pushed<OnlineGiftInfoNotify>().DayReceiveCount);
    }

    [Fact]
    public async Task Stages_bring_a_gift_each_in_their_order()
    {
        var player = await Player();
        Assert.Equal(ErrorCode.CannotReceiveAward, await player.Code(new ChapterAwardReceiveReq { ChapterAwardId = 1 }));
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openNextChapter 1" });
        Assert.Equal([1], player.Pushed<ChapterAwardReceiveListNotify>().ChapterAwardReceive.Select(gift => gift.ChapterAwardId));
        // One chapter passed opens gift 1 alone; gift 2 is refused even though gift 1 is still
        // unclaimed.
        Assert.Equal(ErrorCode.CannotReceiveAward, await player.Code(new ChapterAwardReceiveReq { ChapterAwardId = 2 }));
        Assert.True((await player.Ask<ChapterAwardReceiveResp>(new ChapterAwardReceiveReq { ChapterAwardId = 1 })).ChapterAwardReceive.Receive);
        Assert.Equal(ErrorCode.HadReceiveAward, await player.Code(new ChapterAwardReceiveReq { ChapterAwardId = 1 }));
    }
}
