/*
 * Draws a single season task, or a summary of the daily tasks when the entry has no table row.
 * Refresh chooses between the two and keeps the entry, which Operate reads when the claim button
 * is tapped, to claim, to go where the task is done, or to open the daily tasks. A locked task
 * shows another button instead, whose tap is passed on through Event_ClickActiveButton.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A task of the season, or the entry that stands for all tasks of the day.</summary>
public sealed class PassTaskItem : BindableBehaviour
{
    private const int ForBuyers = 2;
    private const int AllDailyText = 1170105;

    private Image questBg = null!;
    private PropsCountItem propsCountItem = null!;
    private Label descText = null!;
    private ImageFillProgressBar progressSlider = null!;
    private Label valueText = null!;
    private ClaimButton claimButton = null!;
    private Button activeBtn = null!;
    private SeasonPassQuestData? taskData;

    public event Action? Event_ClickActiveButton;

    public void Refresh(SeasonPassQuestData quest)
    {
        // The fields and listeners must be ready before anything is drawn, even if the item was
        // never active.
        EnsureCreated();
        taskData = quest;
        if (quest.tableData is { } row) ShowQuest(quest, row);
        else ShowDailyTasks();
    }

    protected override void OnCreated()
    {
        claimButton.Button.OnClick.AddListener(Operate);
        activeBtn.OnClick.AddListener(() => Event_ClickActiveButton?.Invoke());
    }

    private void ShowQuest(SeasonPassQuestData quest, BattlePassQuestTableData row)
    {
        // Tasks for buyers are locked until the season is bought. The two buttons take turns: one
        // shows exactly when the other is hidden.
        var isLocked = row.Type == ForBuyers && !SeasonPassModel.mIsBuyPassport;
        activeBtn.SceneObject.SetActive(isLocked);
        claimButton.SceneObject.SetActive(!isLocked);
        claimButton.Show(quest.State, GotoTargetFunction.CanGoto((ConditionType)row.Condition));
        questBg.Sprite = SpriteAtlasSystem.GetSeasonPass(row.Type == ForBuyers ? "T_BackGround_Item_SaiJiRenWu2" : "T_BackGround_Item_SaiJiRenWu1");
        propsCountItem.Data = new PropsCountData(row.ActivityExp.id, row.ActivityExp.value);
        descText.Text = TextSystem.Format(TableDataSystem.GetBattlePassQuestTextID(row), row.Num.value, PropsBasicData.GetOne(row.Num.id)?.Name);
        ShowProgress(quest.progress, row.Num.value);
    }

    private void ShowDailyTasks()
    {
        var tasks = TaskModel.DaliyTaskGameDatas.Values;
        // A task counts as done once its reward was taken, not when it is merely finished: five
        // tasks with three rewards taken show 3/5.
        var (done, all) = (tasks.Count(static task => task.ReceiveAwardStatus == ReceiveAwardStatus.Received), tasks.Count());
        activeBtn.SceneObject.SetActive(false);
        claimButton.SceneObject.SetActive(true);
        // Zero of zero would also be equal, so an empty list is kept from looking completed.
        claimButton.Show(all > 0 && done == all ? ReceiveAwardStatus.Received : ReceiveAwardStatus.Init);
        questBg.Sprite = SpriteAtlasSystem.GetSeasonPass("T_BackGround_Item_SaiJiRenWu1");
        // Adds up the rewards of all the day's tasks, those already taken included.
        propsCountItem.Data = new PropsCountData((int)Currency.ActiveScore, tasks.Sum(static task => task.TableData.Reward.count));
        descText.Text = TextSystem.GetText(AllDailyText);
        ShowProgress(done, all);
    }

    private void ShowProgress(int done, int all)
    {
        // The text stops at the goal, so 12 of 10 reads 10/10.
        valueText.Text = $"{TextUtil.ToKMB(Math.Min(done, all))}/{TextUtil.ToKMB(all)}";
        // A goal of zero gives an empty bar instead of a division by zero.
        progressSlider.Progress = all > 0 ? Math.Clamp((float)done / all, 0, 1) : 0;
    }

    private void Operate()
    {
        if (taskData is not { } quest) return;
        // Asked first, so a task that is ready to claim is claimed and doesn't send the player off
        // to its target.
        if (quest.State == ReceiveAwardStatus.CanReceive)
        {
            NetworkSystem.Send(new BattlePassQuestRewardReq { Id = quest.taskID }, static data => data.IsGranted());
        }
        else if (quest.tableData is { } row)
        {
            GotoTargetFunction.GotoByCondition(row.Condition, row.Num.id);
        }
        else if (ModuleUnlockSystem.IsModuleUnlockAndTips(ModuleName.Task))
        {
            // Reached only with the task module unlocked; otherwise this screen stays open.
            UISystem.Hide<SeasonPassUI>();
            UISystem.Show<TaskUI>();
        }
    }
}
