/*
 * Draws one daily task as a list row and handles its button. Refresh looks the task up by id and
 * keeps it in gameData for the button handler. A granted claim updates TaskModel, rolls the points
 * gained and then raises Event_RefreshCallback, on which the panel sorts and redraws.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A task of the day in the list.</summary>
public sealed class TaskListViewItem : ListViewItem
{
    private PropsCountItem propsCountItem = null!;
    private Label descText = null!;
    private ImageFillProgressBar progressSlider = null!;
    private Label valueText = null!;
    private ClaimButton claimButton = null!;
    private DaliyTaskGameData? gameData;

    public event Action? Event_RefreshCallback;

    public void Refresh(int id)
    {
        gameData = TaskModel.DaliyTaskGameDatas[id];
        var row = gameData.TableData;
        propsCountItem.Data = new PropsCountData(row.Reward.id, row.Reward.count);
        // Only the condition of consuming an item has an item's name to put into its text, after
        // the amount.
        descText.Text = row.Condition == (int)ConditionType.ItemConsumeCount1013
            ? TextSystem.Format(row.DesText, row.Num.value, PropsBasicData.GetOne(row.Num.id)?.Name)
            : TextSystem.Format(row.DesText, row.Num.value);
        // The text is capped like the bar: 7 of 5 reads "5/5".
        valueText.SetText($"{Math.Min(gameData.Progress, row.Num.value)}/{row.Num.value}");
        progressSlider.Progress = Math.Clamp((float)gameData.Progress / row.Num.value, 0, 1);
        claimButton.Show(gameData.ReceiveAwardStatus, GotoTargetFunction.CanGoto((ConditionType)row.Condition));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        claimButton.Button.OnClick.AddListener(OnClickButton);
    }

    private void OnClickButton()
    {
        // Task and table row are held in locals, so the reply and the points shown belong to the
        // task that was tapped, even if this row has since been given another.
        if (gameData is not { TableData: var row } task) return;
        // An unfinished task leads to its place and sends nothing, since the next check lets only
        // a claimable one through.
        if (task.ReceiveAwardStatus == ReceiveAwardStatus.Init) GotoTargetFunction.GotoByCondition(row.Condition, row.Num.id);
        if (task.ReceiveAwardStatus != ReceiveAwardStatus.CanReceive) return;
        NetworkSystem.Send(new TaskReceiveAwardReq { Id = task.ID }, data =>
        {
            if (!data.IsGranted()) return;
            TaskModel.DaliyTaskRefresh(data.Message<TaskReceiveAwardResp>());
            TipsUIManager.RollNumber(SpriteAtlasSystem.GetProps((int)Currency.ActiveScore), null, 0, row.Reward.count);
            // Comes after the model's update, because the listener reads the new status from
            // there.
            Event_RefreshCallback?.Invoke();
        });
    }
}
