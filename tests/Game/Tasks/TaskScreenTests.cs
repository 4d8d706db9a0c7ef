using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Assets;
using Zelk.Game.Tests.Lobby;
using Zelk.Objects;
using Zelk.Tables;
using Zelk.Texts;

namespace Zelk.Game.Tests.Tasks;

public sealed class TaskScreenTests : LobbyTest
{
    [Fact]
    public void What_was_claimed_as_the_line_broke_gives_way_on_the_open_page()
    {
        foreach (var name in (string[])["AchievementTableData", "DaliyTaskTableData", "DaliyTaskActiveTableData", "TaskConditionTableData", "MowChapterTableData"])
            Table(name, AssetSystem.Load<TextAsset>(name)!.Text);
        SamplePlayer.Begin(level: 10);
        var steps = TableDataSystem.GetAllAchievementTableData().GroupBy(static row => row.Group).First(static group => group.Count() > 1).ToList();
        TaskModel.InitalizeDaliyTask(new TaskListNotify());
        TaskModel.InitalizeAchievement([new Achievement { Id = steps[0].ID, Status = ReceiveAwardStatus.CanReceive, Progress = steps[0].Num.value }]);
        UISystem.Show<TaskUI>();
        Tap("achieveToggle");
        Assert.True(IsOnPage(steps[0]));

        TaskModel.InitalizeAchievement([new Achievement { Id = steps[1].ID, Progress = steps[0].Num.value }]);
        Engine.StepFrames(1);
        Assert.False(IsOnPage(steps[0]));
        Assert.True(IsOnPage(steps[1]));
    }

    [Fact]
    public void A_box_of_the_day_is_locked_until_its_points_are_there()
    {
        foreach (var name in (string[])["DaliyTaskTableData", "DaliyTaskActiveTableData", "TaskConditionTableData"])
            Table(name, AssetSystem.Load<TextAsset>(name)!.Text);
        SamplePlayer.Begin(level: 10);
        var boxes = TaskModel.DaliyActives.Count;
        TaskModel.InitalizeDaliyTask(new TaskListNotify());
        UISystem.Show<TaskUI>();
        Assert.Equal(TaskModel.DaliyActives.Count, All<TotalRewardItem>.Running.Count(static box => box.SceneObject.FindInTree("lockObj")!.IsActive));
    }

    private static bool IsOnPage(AchievementTableData step)
    {
        var text = TaskModel.AchievementDatas[step.Group].First(known => known.ID == step.ID).DescFunc();
        return All<Label>.Running.Any(label => label.Text == text);
    }
}
