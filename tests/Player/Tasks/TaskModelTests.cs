/*
 * Checks how TaskModel derives the state of steps and rewards that the server doesn't spell out.
 * Each test sets its own tables, initializes the model with a server message and then sends one
 * refresh.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Player.Tests.Tasks;

public sealed class TaskModelTests : GameTest
{
    /// <summary>
    /// Expected for steps 10, 11 and 12 when the server names 12 alone.
    /// </summary>
    private static readonly ReceiveAwardStatus[] states = [ReceiveAwardStatus.Received, ReceiveAwardStatus.Received, ReceiveAwardStatus.CanReceive];

    [Fact]
    public void The_steps_before_the_one_that_the_server_names_were_taken()
    {
        Table("AchievementTableData", """
            [{"ID":10,"Group":1,"Condition":1001,"Num":{"id":-1,"value":1},"Reward":{"id":2,"count":1}},
            {"ID":11,"Group":1,"Condition":1001,"Num":{"id":-1,"value":3},"Reward":{"id":2,"count":1}},
            {"ID":12,"Group":1,"Condition":1001,"Num":{"id":-1,"value":7},"Reward":{"id":2,"count":1}}]
            """);
        // Steps of a group are taken in order, so naming step 12 implies that 10 and 11 were
        // received. The group shows the step that can be collected.
        TaskModel.InitalizeAchievement([new Achievement { Id = 12, Status = ReceiveAwardStatus.CanReceive, Progress = 7 }]);
        Assert.Equal(states, TaskModel.AchievementDatas[1].Select(static step => step.ReceiveAwardStatus));
        Assert.Equal([12], TaskModel.ShowAchievementDic.Keys);

        TaskModel.AchievementRefresh([new Achievement { Id = 12, Status = ReceiveAwardStatus.Received, Progress = 7 }]);
        // With its last step taken, the group falls back to showing its first.
        Assert.Equal([10], TaskModel.ShowAchievementDic.Keys);
    }

    [Fact]
    public void Points_open_the_rewards_that_they_reach_and_leave_those_that_were_taken()
    {
        Table("DaliyTaskTableData", """[{"ID":1,"Condition":1001,"Num":{"id":-1,"value":1},"Reward":{"id":9,"count":20}}]""");
        Table("DaliyTaskActiveTableData", """
            [{"ID":1,"Type":1,"Active":20,"Reward":[{"id":2,"count":1}]},{"ID":2,"Type":1,"Active":40,"Reward":[{"id":2,"count":1}]},
            {"ID":3,"Type":1,"Active":60,"Reward":[{"id":2,"count":1}]},{"ID":4,"Type":2,"Active":100,"Reward":[{"id":2,"count":1}]}]
            """);
        // 20 points reach the first daily reward, which was already taken. The weekly 80 are short
        // of the 100 that reward 4 asks for.
        TaskModel.InitalizeDaliyTask(new TaskListNotify { DayActive = 20, WeekActive = 80, DayActives = { new TaskActive { Id = 1, Status = 1 } } });
        TaskModel.DaliyTaskRefresh(new TaskReceiveAwardResp
        {
            Task = new() { Id = 1, Status = ReceiveAwardStatus.Received, Progress = 1 }, DayActiveProgress = 40, WeekActiveProgress = 100,
        });
        // At 40 points reward 2 opens and reward 3, at 60, stays shut. Reward 1 is reached as well
        // but must not become collectable again.
        Assert.Equal([ReceiveAwardStatus.Received, ReceiveAwardStatus.CanReceive, ReceiveAwardStatus.Init],
            TaskModel.DaliyActives.Values.Select(static reward => reward.ReceiveAwardStatus));
        Assert.Equal(ReceiveAwardStatus.CanReceive, TaskModel.CurrentWeekReward!.ReceiveAwardStatus);
    }
}
