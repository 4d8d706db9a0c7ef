/*
 * Checks that a pass level whose reward was taken has nothing more to give until a card of type 2
 * runs.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Player.Tests.Season;

public sealed class PathTests : GameTest
{
    [Fact]
    public void What_videos_bring_waits_for_whoever_holds_the_great_card()
    {
        Table("BattlePassRewardTableData", """[{"ID":1000,"BelongBP":1,"Lv":0},{"ID":1001,"BelongBP":1,"Lv":1}]""");
        var level = TableDataSystem.GetSingleBattlePassRewardTableData(1001)!;
        SeasonPassModel.BattlePassInitHandler(new NetworkGameData
        {
            message = new BattlePassInitResp { BattlePassOrder = 1, Lv = 1, BattlePasses = { new BattlePassRewardProtocal { Id = level.ID, HasReceive = true } } },
        });
        Assert.False(SeasonPassModel.HasReward(level));

        // The pass is not filled again, so HasReward must look at the card when asked; 60 seconds
        // keep it valid during the test.
        MonthCardModel.UpdateMonthCardData(new() { Card = { new CardProtocol { CardTypeId = 2, ExpiredTimeMs = TimerSystem.TimestampMillisecond + 60_000 } } });
        Assert.True(SeasonPassModel.HasReward(level));
    }
}
