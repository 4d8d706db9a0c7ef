/*
 * Draws one achievement step as a list row and handles its button. Refresh looks the step up by id
 * in TaskModel and keeps it in gameData, which the button handler reads later. After a granted
 * claim the model is updated first, then Event_RefreshCallback tells the owner of the list to draw
 * again.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>An achievement in the list.</summary>
public sealed class AchieveListViewItem : ListViewItem
{
    // Stages are cleared or not: how far a player came with one has no number.
    private const int StageGroup = 12000;

    private PropsCountItem propsCountItem = null!;
    private Label nameText = null!;
    private Label descText = null!;
    private ImageFillProgressBar progressSlider = null!;
    private Label valueText = null!;
    private ClaimButton claimButton = null!;
    private AchievementGameData? gameData;

    public event Action? Event_RefreshCallback;

    public void Refresh(int id)
    {
        gameData = TaskModel.ShowAchievementDic[id];
        var (row, progress) = (gameData.TableData, gameData.Progress);
        var isStage = row.Group == StageGroup;
        propsCountItem.Data = new PropsCountData(row.Reward.id, row.Reward.count);
        nameText.Text = isStage ? string.Format(gameData.NameFunc(), AchievementGameData.StageOfRoom(row.Num.value)) : gameData.NameFunc();
        descText.Text = gameData.DescFunc();
        // For a count of 40, progress 50 reads "50/40" while the bar stops at 1. A stage reads
        // "0/1" with an empty bar until progress reaches its number, then "1/1" with a full one.
        var isDone = progress >= row.Num.value;
        valueText.Text = isStage ? isDone ? "1/1" : "0/1" : $"{progress}/{row.Num.value}";
        progressSlider.Progress = isStage ? isDone ? 1 : 0 : Math.Clamp((float)progress / row.Num.value, 0, 1);
        claimButton.Show(gameData.ReceiveAwardStatus, GotoTargetFunction.CanGoto((ConditionType)row.Condition));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        claimButton.Button.OnClick.AddListener(OnClickButton);
    }

    private void OnClickButton()
    {
        // The step is held in a local, so the reply belongs to the step that was tapped, even if
        // the row shows another by then.
        if (gameData is not { TableData: var row } step) return;
        // An unfinished step only leads the player to its place; the status check below then ends
        // the method without a request.
        if (step.ReceiveAwardStatus == ReceiveAwardStatus.Init) GotoTargetFunction.GotoByCondition(row.Condition, row.Num.id);
        if (step.ReceiveAwardStatus != ReceiveAwardStatus.CanReceive) return;
        NetworkSystem.Send(new AchievementReceiveAwardReq { Id = step.ID }, data =>
        {
            if (!data.IsGranted()) return;
            TaskModel.AchievementRefresh(data.Message<AchievementReceiveAwardResp>());
            Event_RefreshCallback?.Invoke();
        });
    }
}
