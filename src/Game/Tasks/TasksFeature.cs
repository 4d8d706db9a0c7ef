/*
 * Connects tasks and achievements to the rest of the game: the ways and jumps that open their
 * screens, the badge, and the server messages that feed TaskModel. List messages set the model up,
 * and update messages go to its refresh methods.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Daily tasks, achievements and the task that leads the player on.</summary>
internal sealed class TasksFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.Task, static () => UISystem.Show<TaskUI>());
        Serves(ModuleName.Task, ModuleName.Achievement);
        Badges(RedDotDefine.Task);
        Jump(ModuleName.Task, static () => UISystem.Show<TaskUI>());
        Jump(ModuleName.MainStageNormal, ShowStages);
        // Action points are spent in stages, so that item leads on to ShowStages through the jump
        // above; any other item leads to the daily selection.
        Jump(ConditionType.ItemConsumeCount1013, static item => GotoTargetFunction.GotoByFunction(
            item == (int)Currency.ActionPoint ? ModuleName.MainStageNormal : ModuleName.DailySelect));
        OnPush<TaskListNotify>(TaskModel.InitalizeDaliyTask);
        OnPush<TaskUpdateNotify>(TaskModel.DaliyTaskRefresh);
        OnPush<AchievementListNotify>(static message => TaskModel.InitalizeAchievement(message.Achievement));
        OnPush<AchievementUpdateNotify>(TaskModel.AchievementRefresh);
        OnPush<MainTaskNotify>(TaskModel.InitalizeMainTask);
    }

    private static void ShowStages()
    {
        // Without the main screen there is nothing to go back to, and the jump does nothing.
        if (UISystem.Get<MainUI>() is not { } main) return;
        UISystem.BackwardTo(main);
        UISystem.Show<HomeUI>();
        main.InitSelectToggle(ModuleName.None);
        LobbyWays.Open(LobbyWay.StageDetail);
    }
}
