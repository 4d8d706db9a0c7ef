/*
 * Plays survival chapters and buys their talents through requests. The chapter tests begin a run,
 * move the clock and then report the end, because the server compares the report with its own
 * time. Balances are read from the latest currency push, not asked for.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class SurvivalTests : ServerTest
{
    private const int Diamond = 2;
    private const int TalentPoint = 24;
    private const int Cup = 27;

    [Fact]
    public async Task A_won_run_pays_once_and_opens_the_next_chapter()
    {
        var player = await Player();
        Assert.Equal("1000", await Chapters(player));
        // Two refusals before any run: chapter 1001 is still closed, and a report for 1000 has no
        // run to end.
        Assert.Equal(ErrorCode.MowChapterNotOpen, await player.Code(new MowBattleBeginReq { ChapterId = 1001 }));
        var report = new MowBattleEndReq { ChapterId = 1000, IsWin = true, TalentCoin = 70, GameTime = 240_000, KillMonster = 9 };
        Assert.Equal(ErrorCode.MowChapterBattleNotBegin, await player.Code(report));

        await player.Ask<MowBattleBeginResp>(new MowBattleBeginReq { ChapterId = 1000 });
        clock.Pass(TimeSpan.FromSeconds(100));
        // The report claims 240 seconds, but the clock went 100. The refusal leaves the run open,
        // so the same report is paid once 300 seconds have passed.
        Assert.Equal(ErrorCode.MowChapterTimeTooShort, await player.Code(report));
        clock.Pass(TimeSpan.FromSeconds(200));
        var reply = await player.Ask<MowBattleEndResp>(report);
        Assert.Equal((1001, Cup), (reply.OpenNextChapterId, reply.ItemList.Single().ItemId));
        Assert.Equal(70, player.Amount(TalentPoint));
        // The payment ended the run, so sending the report again finds none.
        Assert.Equal(ErrorCode.MowChapterBattleNotBegin, await player.Code(report));
        Assert.Equal("1000 1001", await Chapters(player));
    }

    [Fact]
    public async Task A_chapter_gives_no_more_than_it_has_and_keeps_the_longest_time()
    {
        var player = await Player();
        // The points add up to 80, then to 100 where the chapter's limit cuts the second 80, and
        // -5 takes nothing away. A time of 60 seconds doesn't replace 90, and the claim of 9999 is
        // cut to 100. None of these runs is a win.
        foreach (var (points, seconds) in ((int, int)[])[(80, 90), (80, 60), (-5, 9999)])
        {
            await player.Ask<MowBattleBeginResp>(new MowBattleBeginReq { ChapterId = 1000 });
            clock.Pass(TimeSpan.FromSeconds(97));
            Assert.Empty((await player.Ask<MowBattleEndResp>(new MowBattleEndReq { ChapterId = 1000, TalentCoin = points, GameTime = seconds * 1000 })).ItemList);
        }
        Assert.Equal(100, player.Amount(TalentPoint));
        var chapter = (await player.Ask<MowChapterResp>(GameProtocolNumber.CmdMowChapterReq)).PassChapterList.Single();
        // Nobody lasts longer than the clock went.
        Assert.Equal((100, 100_000), (chapter.TalentCoin, chapter.BestTime));
    }

    [Fact]
    public async Task Revivals_cost_more_each_time_and_a_run_has_so_many()
    {
        var player = await Player();
        await player.Gain((Diamond, 1000));
        // Read after the gain, so the sum at the end doesn't depend on what a new player starts
        // with.
        var diamonds = player.Amount(Diamond);
        var codes = new List<ErrorCode>();
        for (var run = 0; run < 2; run++)
        {
            await player.Ask<MowBattleBeginResp>(new MowBattleBeginReq { ChapterId = 1000 });
            foreach (var type in (ReliveType[])[ReliveType.ReliveFree, ReliveType.ReliveDiamond, ReliveType.ReliveDiamond])
                codes.Add(await player.Code(new MowBattleReliveReq { Type = type }));
        }
        // The first three codes are the first run: one free revival, one paid, and no third. In
        // the second run the free one is refused, since it doesn't come back with a new run, and
        // that refusal leaves room for two paid ones.
        Assert.Equal(
        [
            ErrorCode.NoError, ErrorCode.NoError, ErrorCode.MowBattleReliveCountNotEnough,
            ErrorCode.MowBattleFreeReliveCountNotEnough, ErrorCode.NoError, ErrorCode.NoError,
        ], codes);
        // Three paid revivals take 150. If the price began again with each run, the second would
        // cost 30 and 60, and the total would be 120.
        Assert.Equal(diamonds - 30 - 60 - 60, player.Amount(Diamond));
    }

    [Fact]
    public async Task The_last_talent_of_a_level_waits_for_the_others()
    {
        var player = await Player();
        await player.Gain((TalentPoint, 75));
        // A group stands for a level and a digit for a talent: 0 has to wait, 1 can be activated
        // and 2 is active. Talents 11 and 12 turn "110" into "221", and so talent 14, refused
        // before, is accepted.
        Assert.Equal("110 0", string.Join(' ', (await player.Ask<MowTalentResp>(GameProtocolNumber.CmdMowTalentReq)).TalentLevelDatas.Select(States)));
        Assert.Equal(ErrorCode.MowTalentNotOpen, await player.Code(new MowTalentActiveReq { Id = 14 }));
        await player.Ask<MowTalentActiveResp>(new MowTalentActiveReq { Id = 11 });
        Assert.Equal(ErrorCode.MowTalentHasActived, await player.Code(new MowTalentActiveReq { Id = 11 }));
        Assert.Equal("221", States((await player.Ask<MowTalentActiveResp>(new MowTalentActiveReq { Id = 12 })).TalentLevelDatas.Single()));
        Assert.Equal(ErrorCode.NoError, await player.Code(new MowTalentActiveReq { Id = 14 }));
        // Of the 75 points gained, 5 are left after three activations; the refused attempts cost
        // nothing.
        Assert.Equal(5, player.Amount(TalentPoint));
    }

    private static string States(MowTalentLevelData level) => string.Concat(level.TalentDatas.Select(static talent => talent.State));

    /// <summary>
    /// Asks the server anew at each call and joins the ids with spaces, as in "1000 1001".
    /// </summary>
    private static async Task<string> Chapters(TestClient player) =>
        string.Join(' ', (await player.Ask<MowChapterResp>(GameProtocolNumber.CmdMowChapterReq)).PassChapterList.Select(static chapter => chapter.ChapterId));
}
