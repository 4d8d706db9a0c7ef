/*
 * Shows the day's tasks, the boxes along the bar of points and the weekly reward, all read from
 * TaskModel. The first Refresh that finds data calls Init, which attaches the handlers and clones
 * the boxes; every later one only redraws. Claims in a row or of the weekly reward end in a full
 * Refresh, while a claimed box redraws only the boxes. The panel changes the model only with
 * granted replies.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Templates;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>The tasks of the day, and the rewards for their points: boxes along a bar, and one for the week.</summary>
public sealed class DaliyTaskPanel : BindableBehaviour
{
    private const float ShakeSeconds = 1.5f;
    private const float ShakeDelay = 0.5f;
    private const float ShakeDegrees = 10;

    /// <summary>
    /// One box for each entry of TaskModel.DaliyActives, matched by position and not by id.
    /// </summary>
    private readonly List<TotalRewardItem> totalRewardItems = [];
    private List<DaliyTaskGameData> daliyTaskGameDatas = [];
    private Label activeCountText = null!;
    private Label weekCountText = null!;
    private ImageFillProgressBar activeSlider = null!;
    private RectTransform totalRewardParent = null!;
    private TotalRewardItem totalRewardItem = null!;
    private Button weekButton = null!;
    private Image weekBox = null!;
    private SceneObject weekEffect = null!;
    private SceneObject boxTipPanel = null!;
    private Button boxTipMask = null!;
    private RectTransform boxContent = null!;
    private ListView taskListView = null!;
    private readonly List<PropsCountItem> propsItems = [];
    /// <summary>
    /// Init must run once only: a second run would add the handlers and the boxes again.
    /// </summary>
    private bool isInit;

    public void Refresh()
    {
        EnsureCreated();
        // Without entries there is nothing to build boxes from, and taking the last one for the
        // bar would throw.
        if (TaskModel.DaliyActives.Count == 0) return;
        if (!isInit) Init();
        var week = TaskModel.CurrentWeekReward;
        activeCountText.Text = $"{TaskModel.DayActive}";
        weekCountText.Text = $"{TaskModel.WeekActive}/{week?.TableData.Active}";
        // The last box marks the full bar: if it needs 100 points, 60 points give 0.6, and 120 are
        // held at 1. The cast comes before the division, which would otherwise drop the fraction.
        activeSlider.Progress = Math.Clamp((float)TaskModel.DayActive / TaskModel.DaliyActives.Values.Last().TableData.Active, 0, 1);
        // The row handler reads this list by index, so it is replaced before the list view is
        // refreshed.
        daliyTaskGameDatas = TaskOrder.Sort(TaskModel.DaliyTaskGameDatas.Values, static task => task.ReceiveAwardStatus, static task => task.Progress, static task => task.ID);
        taskListView.Refresh(daliyTaskGameDatas.Count);
        RefreshBoxes();
        ShowWeek(week);
    }

    private void Init()
    {
        isInit = true;
        RedDotManager.Register(RedDotDefine.DaliyTaskScore, SceneObject, false);
        RedDotManager.Register(RedDotDefine.DaliyTaskDayReward, SceneObject, false);
        weekButton.OnClick.AddListener(OnClickTotalReward);
        boxTipMask.OnClick.AddListener(() => boxTipPanel.SetActive(false));
        taskListView.Event_OnCreateScrollViewItem += row => row.GetComponent<TaskListViewItem>()!.Event_RefreshCallback += Refresh;
        taskListView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<TaskListViewItem>()!.Refresh(daliyTaskGameDatas[index].ID);
        // The number of boxes is fixed here, by the entries present at the first Refresh with
        // data.
        foreach (var _ in TaskModel.DaliyActives)
        {
            var box = totalRewardItem.SceneObject.Clone(totalRewardParent).GetComponent<TotalRewardItem>()!;
            box.SceneObject.SetActive(true);
            box.OnReceiveItemsEvent += _ => RefreshBoxes();
            totalRewardItems.Add(box);
        }
        // The template itself is no box of the bar, so it is hidden once the clones are made.
        totalRewardItem.SceneObject.SetActive(false);
        boxContent.SceneObject.GetComponentsInTree(propsItems, true);
    }

    private void RefreshBoxes()
    {
        foreach (var (box, id) in totalRewardItems.Zip(TaskModel.DaliyActives.Keys))
            box.Refresh(id);
    }

    /// <summary>
    /// Shakes and lights the weekly box when it can be claimed, and fills the tip with its
    /// contents. Besides the status, enough points count too: at Init with 500 of 500 points it is
    /// ready. With no week the box rests and all the tip's items are hidden.
    /// </summary>
    private void ShowWeek(DaliyTaskActiveGameData? week)
    {
        var isReady = week is { ReceiveAwardStatus: ReceiveAwardStatus.CanReceive }
            || (week is { ReceiveAwardStatus: ReceiveAwardStatus.Init } && TaskModel.WeekActive >= week.TableData.Active);
        weekEffect.SetActive(isReady);
        // The old shake is stopped before the angle is set back, or it could go on turning the box
        // and the new shake would start from a crooked one.
        Tweening.Kill(weekBox.Transform);
        weekBox.Transform.LocalAngles = default;
        if (isReady) weekBox.Transform.PunchTurn(new(0, 0, ShakeDegrees), ShakeSeconds).Delay(ShakeDelay);
        boxTipPanel.SetActive(false);
        var rewards = week?.TableData.Reward ?? [];
        for (var i = 0; i < propsItems.Count; i++)
        {
            propsItems[i].SceneObject.SetActive(i < rewards.Length);
            // Items beyond the rewards are hidden above and get no data; rewards beyond the items
            // are not shown.
            if (i < rewards.Length) propsItems[i].Data = new PropsCountData(rewards[i].id, rewards[i].count);
        }
    }

    private void OnClickTotalReward()
    {
        if (TaskModel.CurrentWeekReward is not { } week) return;
        // Too few points open the tip, which shows what the box holds, instead of sending a claim.
        if (TaskModel.WeekActive < week.TableData.Active)
        {
            boxTipPanel.SetActive(true);
            return;
        }
        NetworkSystem.Send(new TaskActiveReceiveAwardReq { Ids = { week.ID } }, data =>
        {
            if (!data.IsGranted()) return;
            TaskModel.DaliyTaskRefresh(data.Message<TaskActiveReceiveAwardResp>());
            Refresh();
        });
    }
}
