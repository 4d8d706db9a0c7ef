/*
 * Shows the current main task on the banner, with its text, progress and reward, and lets a tap
 * either claim it or lead to where it is done. RefreshUI runs at the start, on a change of
 * language and whenever TaskModel reports an update. It keeps the task's table row in config,
 * which RefreshReward and the button handler use afterwards. Only the shine is checked in every
 * frame.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The lobby's banner: what to do next, and its reward once it is done.</summary>
public sealed class MainTaskModule : BindableBehaviour
{
    private const string HomeAtlas = "HomeAtlas";

    private Image background = null!;
    private Image rewardIcon = null!;
    private Label rewardCount = null!;
    private Label taskText = null!;
    private Label taskProgressText = null!;
    private Image taskProgress = null!;
    private SceneObject receiveEffect = null!;
    private Button goBtn = null!;
    private ClaimButton claimButton = null!;
    private MainTaskTableData? config;

    private static bool IsReady => TaskModel.MainTaskState == ReceiveAwardStatus.CanReceive;

    public void RefreshUI()
    {
        config = TableDataSystem.GetSingleMainTaskTableData(TaskModel.MainTaskID);
        // An id without a table row hides the banner. The handlers stay attached until it is
        // destroyed, so a later update can show it again.
        SceneObject.SetActive(config != null);
        if (config == null) return;
        var (target, isStage) = (config.Condition, config.Type == (int)ConditionType.PassNormalChapter1021);
        // The condition decides what fills the text: an amount and an item's name, the stage of a
        // room, or just the amount.
        taskText.Text = TextSystem.Format(TableDataSystem.GetSingleTaskConditionTableData(config.Type)?.DescTextID ?? 0, (ConditionType)config.Type switch
        {
            ConditionType.ItemConsumeCount1013 => [target.value, PropsBasicData.GetOne(target.id)?.Name],
            ConditionType.PassNormalChapter1021 => [AchievementGameData.StageOfRoom(target.id)],
            _ => (object?[])[target.value],
        });
        // The banner passes only these two states, so its button is never hidden as already
        // claimed.
        claimButton.Show(IsReady ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Init);
        background.Sprite = SpriteAtlasSystem.GetSprite(IsReady ? "Z_Button_Key_RenWu_WanCheng" : "Z_Button_Key_RenWu_WeiWanCheng", HomeAtlas);
        // Progress is capped at the target: 12 of 10 reads 10/10. A stage task has no count to
        // show, so it reads 0/1 until it is ready and then 1/1.
        var (done, all) = isStage ? (IsReady ? 1 : 0, 1) : (Math.Min(TaskModel.MainTaskProgress, target.value), target.value);
        taskProgressText.Text = $"{TextUtil.ToKMB(done)}/{TextUtil.ToKMB(all)}";
        taskProgress.FillAmount = (float)done / all;
        RefreshReceiveEffect();
        RefreshReward();
    }

    /// <summary>A lesson must not compete with the shine of a reward.</summary>
    public void RefreshReceiveEffect() => receiveEffect.SetActive(IsReady && !UISystem.IsOpen<GuideUI>());

    public void RefreshReward()
    {
        // Callers may come before the first RefreshUI, or when the task has no table row.
        if (config == null) return;
        rewardIcon.Sprite = SpriteAtlasSystem.GetProps(config.Reward.id);
        rewardCount.Text = TextUtil.ToKMB(config.Reward.value);
    }

    protected override void OnCreated()
    {
        // These two events belong to the models and not to this object, so OnDestroyed has to
        // detach both, or they would go on calling a destroyed banner.
        SettingModel.Event_LanguageChanged += RefreshUI;
        TaskModel.MainTaskUpdateEvent += RefreshUI;
        goBtn.OnClick.AddListener(OnGoBtn);
        claimButton.Button.OnClick.AddListener(OnGoBtn);
    }

    protected override void OnStarted() => RefreshUI();

    /// <summary>
    /// The guide can open or close between two task updates, so the shine is checked each frame.
    /// </summary>
    protected override void OnUpdate() => RefreshReceiveEffect();

    protected override void OnDestroyed()
    {
        SettingModel.Event_LanguageChanged -= RefreshUI;
        TaskModel.MainTaskUpdateEvent -= RefreshUI;
    }

    private void OnGoBtn()
    {
        // No reply is handled here: the banner changes when the model raises MainTaskUpdateEvent.
        if (IsReady) NetworkSystem.Send(new MainTaskGetRewardReq { Taskid = TaskModel.MainTaskID });
        else if (config != null) GoOn(config);
    }

    /// <summary>
    /// For a stage task the difficulty is set before the jump. The table's mode is one higher than
    /// the enum value, so mode 2 gives the level with value 1. A room that is not in the table
    /// leaves the difficulty alone.
    /// </summary>
    private static void GoOn(MainTaskTableData task)
    {
        // The lobby may still show another difficulty than the task's.
        if (task.Type == (int)ConditionType.PassNormalChapter1021 && TableDataSystem.GetSingleMainStageChapterTableData(task.Condition.id) is { } room)
            GamePlaySystem.SetDifficulty((DifficultyLevel)(room.Mode - 1));
        GotoTargetFunction.GotoByCondition(task.Type, 0);
    }
}
