/*
 * Checks what a new day opens or resets, with a clock that the tests move by hand. Begin sets the
 * server time to 23:00 and ties TimerSystem to the field passed, so adding milliseconds to it lets
 * time go by without waiting. Begin has to run before a model is filled, and a model is then
 * filled again or TimerSystem.Update called to make the new time count.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Player.Tests.Events;

public sealed class NewDayTests : GameTest
{
    /// <summary>
    /// Milliseconds since Begin; xUnit makes a new instance for each test, so it starts at zero.
    /// </summary>
    private long passed;

    [Fact]
    public void A_gift_of_the_first_days_opens_at_midnight_and_not_a_whole_day_later()
    {
        Table("Login_Gift", """[{"ID":1,"Reward":{"id":2,"count":1}},{"ID":2,"Reward":{"id":2,"count":1}},{"ID":3,"Reward":{"id":2,"count":1}}]""");
        var evening = Begin();
        var message = new SevenLoginGiftNotify { LoginGiftOpenTimeMs = evening, SevenLogin = { 1 } };
        ActivityModel.InitSevenLogin(message);
        Assert.Equal([ReceiveAwardStatus.Received, ReceiveAwardStatus.Init, ReceiveAwardStatus.Init], Gifts());
        Assert.False(ActivityModel.HasSevenLoginReward);

        // Now it is 01:00 of the next day: two hours are enough for the second gift, while the
        // third waits for another midnight.
        passed += (long)TimeSpan.FromHours(2).TotalMilliseconds;
        ActivityModel.InitSevenLogin(message);
        Assert.Equal([ReceiveAwardStatus.Received, ReceiveAwardStatus.CanReceive, ReceiveAwardStatus.Init], Gifts());

        static IEnumerable<ReceiveAwardStatus> Gifts() => ActivityModel.SevenLoginGameDatas.Select(static day => day.GetAwardStatus);
    }

    [Fact]
    public void Tasks_of_the_season_go_on_until_a_new_list_begins_them_anew()
    {
        // The value in Num is the count a task needs: 2 for task 101 and 1 for task 102.
        Table("BattlePassQuestTableData", """[{"ID":101,"Belong":1,"Num":{"id":0,"value":2}},{"ID":102,"Belong":1,"Num":{"id":0,"value":1}}]""");
        var midnight = Begin() + (long)TimeSpan.FromHours(1).TotalMilliseconds;
        Take(midnight, new BattlePassQuestProtocal { Id = 101, Count = 2, HasReceive = true }, new BattlePassQuestProtocal { Id = 102, Count = 1 });
        Assert.Equal([ReceiveAwardStatus.Received, ReceiveAwardStatus.CanReceive], States());

        // A late word of the day before takes nothing back.
        SeasonPassModel.BattlePassQuestUpdateNotify(new BattlePassQuestUpdateNotify { GroupId = 1, Quest = new() { Id = 101, Count = 1 } });
        Assert.Equal(ReceiveAwardStatus.Received, States().First());

        passed += (long)TimeSpan.FromHours(2).TotalMilliseconds;
        // The new list does not name task 101 at all, yet it must begin anew too, or yesterday's
        // Received would stay.
        Take(midnight + (long)TimeSpan.FromDays(1).TotalMilliseconds, new BattlePassQuestProtocal { Id = 102 });
        Assert.Equal([ReceiveAwardStatus.Init, ReceiveAwardStatus.Init], States());

        static IEnumerable<ReceiveAwardStatus> States() => SeasonPassModel.TaskData[1].Select(static quest => quest.State);
    }

    [Fact]
    public void A_fund_that_pays_by_the_day_opens_the_next_one_by_the_hour_of_its_purchase()
    {
        Table("Props_Props", """[{"ID":2,"ItemType":1,"BasicAttribute":{"id":0,"value":0},"QualityAttributes":[],"Skills":[]}]""");
        Table("SignFundTableData", """[{"ID":1,"UnlockReward":[{"id":2,"count":1}]},{"ID":2,"UnlockReward":[{"id":2,"count":1}]}]""");
        FundModel.InitSignFund([new FundGroupProtocol { GroupId = FundModel.SignFundGroupID, IsBuy = true, BuyTimeMs = Begin() }]);
        // It is 22:00 of the next day: midnight has passed, but 24 hours since the purchase have
        // not, so day 2 stays shut.
        passed += (long)TimeSpan.FromHours(23).TotalMilliseconds;
        TimerSystem.Update();
        Assert.Equal(ReceiveAwardStatus.Unlock, FundModel.SignFundGameDataDic[2].ReceiveStatus);

        passed += (long)TimeSpan.FromHours(1).TotalMilliseconds;
        // The state is not asked for anew from the server here; the timer's update has to open the
        // day.
        TimerSystem.Update();
        Assert.Equal(ReceiveAwardStatus.CanReceive, FundModel.SignFundGameDataDic[2].ReceiveStatus);
    }

    /// <summary>
    /// Wraps the tasks in the answer the server gives at the start of a season pass, all in group
    /// 1, which is also the key States reads.
    /// </summary>
    private static void Take(long refreshTimeMs, params BattlePassQuestProtocal[] quests) => SeasonPassModel.BattlePassInitHandler(new NetworkGameData
    {
        message = new BattlePassInitResp { BattlePassOrder = 1, Quests = { new BattlePassQuestGroupProtocal { GroupId = 1, RefreshTimeMs = refreshTimeMs, Quests = { quests } } } },
    });

    // An hour before midnight.
    private long Begin()
    {
        var evening = new DateTimeOffset(2030, 5, 6, 23, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        TimerSystem.MonotonicMilliseconds = () => passed;
        TimerSystem.ResetSeverTimestamp(evening, 0);
        return evening;
    }
}
