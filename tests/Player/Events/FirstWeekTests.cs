/*
 * Checks that the waiting mark goes out with the last reward: at score 20 the first is taken and
 * the second waits, until its update to Received leaves none.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Player.Tests.Events;

public sealed class FirstWeekTests : GameTest
{
    [Fact]
    public void Nothing_waits_any_more_once_the_last_reward_was_taken()
    {
        Table("Object_Task", "[]");
        Table("Object_Active", """[{"ID":1,"Score":10,"Reward":{"id":2,"count":1}},{"ID":2,"Score":20,"Reward":{"id":2,"count":1}}]""");
        ActivityModel.InitSevenGoal(new() { Score = 20, SevenGoalScoreRewardId = { 1 } });
        Assert.True(ActivityModel.HasSevenGoalReward);
        ActivityModel.UpdateSevenGoalScore(2, ReceiveAwardStatus.Received);
        Assert.False(ActivityModel.HasSevenGoalReward);
    }
}
