/*
 * Shows the days of the calendar as a list, and the gifts for days in total in cells of their own.
 * Init adds the handlers once, draws everything and scrolls to the last signed day; later redraws
 * come from the sign event or a granted claim and do not scroll. A tap on a day runs from its
 * SignAwardCell through Claim to the server.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The sign-in calendar: a gift for each day, and more for so many days in all.</summary>
public sealed class DaliySignPanel : BindableBehaviour
{
    private readonly List<SignTotalRewardItem> getAwardCells = [];
    private Label txtTotalSignCount = null!;
    private ListView rewardListView = null!;
    private SceneObject transTotalAward = null!;
    private ImageFillProgressBar signSlider = null!;
    private bool isInit;

    public void Init()
    {
        EnsureCreated();
        if (!isInit)
        {
            isInit = true;
            ActivityModel.Event_OnDailySign += Refresh;
            // Collected before the first Refresh, since RefreshTotalAwardView walks this list and
            // would otherwise find no cells.
            transTotalAward.GetComponentsInTree(getAwardCells, true);
            rewardListView.Event_OnCreateScrollViewItem += row => row.GetComponent<SignAwardCell>()!.Event_GetReward = Claim;
            rewardListView.Event_OnRefreshScrollViewItem += static (row, index) =>
            {
                // The days are keyed from 1 and the rows counted from 0, so row 0 asks for day 1.
                if (ActivityModel.DailySignDatas.TryGetValue(index + 1, out var day)) row.GetComponent<SignAwardCell>()!.Init(day);
            };
        }
        Refresh();
        // A month is longer than the view.
        if (ActivityModel.TotalSignDays > 0) rewardListView.MoveToTargetPosition(ActivityModel.TotalSignDays - 1, true);
    }

    public void Refresh()
    {
        rewardListView.Refresh(ActivityModel.DailySignDatas.Count);
        RefreshTotalAwardView();
    }

    protected override void OnDestroyed() => ActivityModel.Event_OnDailySign -= Refresh;

    public void RefreshTotalAwardView()
    {
        var days = ActivityModel.TotalSignDatas;
        for (var i = 0; i < getAwardCells.Count; i++)
        {
            // The number of cells is fixed by the scene, so those without a day are hidden.
            getAwardCells[i].SceneObject.SetActive(i < days.Count);
            if (i < days.Count) getAwardCells[i].Refresh(days[i]);
        }
        // With 10 of 30 days the bar stands at a third. The divisor is at least 1, so an empty
        // calendar does not divide by zero.
        signSlider.Progress = Math.Clamp((float)ActivityModel.TotalSignDays / Math.Max(ActivityModel.DailySignDatas.Count, 1), 0, 1);
        txtTotalSignCount.SetText($"{ActivityModel.TotalSignDays}");
    }

    /// <returns>Whether the tap is answered: with the gift, or with when it can be taken.</returns>
    private bool Claim(DailySignGameData day)
    {
        if (day.ReceiveAwardStatus != ReceiveAwardStatus.CanReceive) return false;
        // Comes after the status test, so that a day with nothing to claim gives no tip about the
        // lock.
        if (ModuleUnlockSystem.IsModuleLockedAndTips(ModuleName.DailySign)) return true;
        NetworkSystem.Send(new SignReceiveRewardReq { AwardSignId = day.TableData.ID }, data =>
        {
            if (data.IsGranted()) Refresh();
        });
        return true;
    }
}
