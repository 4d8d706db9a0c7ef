/*
 * Lets a player do several things and then checks, through TrialFeature, which reports the
 * features heard and what total each had reached.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class ReportTests : ServerTest
{
    private const int Gold = 1;
    private const int Experience = 4;

    [Fact]
    public async Task What_happens_is_heard_and_counted()
    {
        var player = await Player();
        // Enough experience for level 2, and enough gold for the two purchases below, of 50 and
        // 80.
        await player.Gain((Experience, 15), (Gold, 600), (12, 3), (10, 3));
        await player.Ask<HeroLvUpResp>(new HeroLvUpReq { Id = 1006 });
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openNextChapter 1" });
        // The untyped Ask doesn't throw on a refusal; it would show below as a missing report of
        // 80.
        await player.Ask(new BigTalentLvUpReq { BigTalentId = 20000 });

        await player.Ask(TrialFeature.TellReports);
        var heard = player.Pushes.OfType<SysHintNotify>()
            .Select(hint => ((ConditionType)hint.Type, hint.Priority, hint.ShowCount, hint.Msg)).ToList();
        Assert.Contains((ConditionType.LoginGame1001, 0, 1, "1"), heard);
        Assert.Contains((ConditionType.PlayerLv1004, 0, 2, "2"), heard);
        Assert.Contains((ConditionType.HeroLvUp1005, 1006, 1, "1"), heard);
        Assert.Contains((ConditionType.ItemConsumeCount1013, Gold, 50, "50"), heard);
        // The amount is that of one purchase and the text is the running total, 50 + 80 = 130.
        Assert.Contains((ConditionType.ItemConsumeCount1013, Gold, 80, "130"), heard);
        Assert.Contains((ConditionType.PassNormalChapter1021, 101, 1, "1"), heard);
    }
}
