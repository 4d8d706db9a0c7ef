/*
 * Lists the achievement steps in the order of TaskOrder and can claim all that are ready with one
 * button. Refresh sorts a new list, and the rows read it by index, so it must be in place before
 * the list view is refreshed. A claim in a row comes back here through the row's callback and
 * sorts everything anew.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;

namespace GameFramework;

/// <summary>The achievements, one step of each group.</summary>
public sealed class AchieveTaskPanel : BindableBehaviour
{
    private const int NothingToClaim = 1000449;

    private ListView achieveListView = null!;
    private Button onceReceiveBtn = null!;
    private List<AchievementGameData> achievementGameDatas = [];

    public void Refresh()
    {
        EnsureCreated();
        achievementGameDatas = TaskOrder.Sort(TaskModel.ShowAchievementDic.Values, static step => step.ReceiveAwardStatus, static step => step.Progress, static step => step.ID);
        achieveListView.Refresh(achievementGameDatas.Count);
        // An empty list has no first row to move to.
        if (achievementGameDatas.Count > 0) achieveListView.MoveToTargetPosition(0, true);
    }

    protected override void OnCreated()
    {
        onceReceiveBtn.OnClick.AddListener(OnOnceReceiveBtn);
        achieveListView.Event_OnCreateScrollViewItem += row => row.GetComponent<AchieveListViewItem>()!.Event_RefreshCallback += Refresh;
        achieveListView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<AchieveListViewItem>()!.Refresh(achievementGameDatas[index].ID);
    }

    private void OnOnceReceiveBtn()
    {
        // With nothing ready the player gets a hint, and no request is sent.
        if (!achievementGameDatas.Exists(static step => step.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive))
        {
            TipsUIManager.ShowByTextID(NothingToClaim);
            return;
        }
        NetworkSystem.Send(GameProtocolNumber.CmdAchievementReceiveAllReq, null, data =>
        {
            // A refused or empty reply leaves both the model and the list as they were.
            if (!data.IsGranted() || data.Message<AchievementReceiveAllResp>() is not { Achievement.Count: > 0 } reply) return;
            TaskModel.AchievementRefresh(reply.Achievement);
            Refresh();
        });
    }
}
