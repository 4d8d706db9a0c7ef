/*
 * Draws the day tabs, the tasks of the chosen day and the score rewards, all read from
 * ActivityModel.SevenGoalGameData. Init picks a day and calls Refresh, which restarts the
 * countdown, adds missing reward rows, sets up the tabs and ends in ShowDay. ShowDay fills the
 * sorted task list that the row callbacks read by index. Once the countdown ends, OnUpdate calls
 * Refresh again so that the task rows learn that the event is closed.
 */
using Com.Zelk.Protocol;
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The goals of the first seven days, a tab for each, and the rewards for their points.</summary>
public sealed class SevenGoalPanel : BindableBehaviour
{
    /// <summary>
    /// Badge i belongs to tab i, so OnCreated must not find more tabs than there are badges here.
    /// </summary>
    private static readonly string[] dayBadges =
    [
        RedDotDefine.SevenGoalDay1, RedDotDefine.SevenGoalDay2, RedDotDefine.SevenGoalDay3, RedDotDefine.SevenGoalDay4,
        RedDotDefine.SevenGoalDay5, RedDotDefine.SevenGoalDay6, RedDotDefine.SevenGoalDay7,
    ];

    private readonly List<SevenGoalTotalRewardItem> totalRewardItemList = [];
    private readonly List<WhichDayItem> whichDayItems = [];
    private List<SevenGoalTaskAwardGameData> sevenGoalTaskAwardGameDatas = [];
    private ImageFillProgressBar goalSlider = null!;
    private SceneObject activeRewardParent = null!;
    private SevenGoalTotalRewardItem goalRewardItem = null!;
    private ListView goalTaskList = null!;
    private SceneObject whichDayParent = null!;
    private Label goalScoreText = null!;
    private Label goalDownTime = null!;
    private ActivityCountdown countdown = null!;
    private bool isOpen;
    private int whichDay = 1;

    public void Init()
    {
        EnsureCreated();
        // Takes the first key as the dictionary yields it; with no tasks the day stays as it was,
        // 1 at the start. Days count from 1 and tabs from 0, so day 3 is tab 2.
        if (ActivityModel.SevenGoalGameData is { TaskGameDatas.Count: > 0 } goals) whichDay = goals.TaskGameDatas.Keys.First();
        whichDayItems[whichDay - 1].Choose();
        Refresh();
    }

    public void Refresh()
    {
        if (ActivityModel.SevenGoalGameData is not { } goals) return;
        countdown.Start(goals.CloseTimeMs);
        // Holds the state as of this refresh. OnUpdate compares it with the countdown, and as it
        // turns false here, the closing refresh runs just once.
        isOpen = !countdown.HasEnded;
        // Rows are added and then reused. Each clone has to be switched on because OnCreated hides
        // the template.
        while (totalRewardItemList.Count < goals.ScoreGameDatas.Count)
        {
            var row = goalRewardItem.SceneObject.Clone(activeRewardParent.Transform);
            row.SetActive(true);
            totalRewardItemList.Add(row.GetComponent<SevenGoalTotalRewardItem>()!);
        }
        for (var i = 0; i < goals.ScoreGameDatas.Count; i++)
            totalRewardItemList[i].Refresh(i);
        for (var i = 0; i < whichDayItems.Count; i++)
            whichDayItems[i].Init(i + 1);
        goalScoreText.SetText($"{goals.CurScore}");
        // A full bar means the score of the award with the highest ID; without awards 1 stands in,
        // so nothing is divided by zero. With 120 as that score, 30 points give 0.25 and 150 are
        // clamped to 1.
        var last = goals.ScoreGameDatas.MaxBy(static award => award.TableData.ID)?.TableData.Score ?? 1;
        goalSlider.Progress = Math.Clamp((float)goals.CurScore / last, 0, 1);
        ShowDay(whichDay);
    }

    protected override void OnCreated()
    {
        countdown = new(goalDownTime);
        goalRewardItem.SceneObject.SetActive(false);
        // Subscribed when a row is created, not when it is refreshed, so a reused row does not
        // call Operate twice.
        goalTaskList.Event_OnCreateScrollViewItem += static row => row.GetComponent<GoalTaskItem>()!.Event_OnOperate += Operate;
        goalTaskList.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<GoalTaskItem>()!.Init(sevenGoalTaskAwardGameDatas[index], isOpen);
        whichDayParent.GetComponentsInTree(whichDayItems, true);
        for (var i = 0; i < whichDayItems.Count; i++)
        {
            whichDayItems[i].Eevent_OnClickToggle += ShowDay;
            RedDotManager.Register(dayBadges[i], whichDayItems[i].SceneObject, false);
        }
        RedDotManager.Register(RedDotDefine.SevenGoalScore, goalScoreText.SceneObject.Parent, false);
    }

    protected override void OnUpdate()
    {
        countdown.Update();
        if (isOpen && countdown.HasEnded) Refresh();
    }

    /// <summary>
    /// An unfinished task leads the player to where it can be done, a claimable one sends the
    /// claim, and other states do nothing.
    /// </summary>
    private static void Operate(GoalTaskItem row)
    {
        if (row.GameData is not { TableData: var task } goal) return;
        if (goal.AwardStatus == ReceiveAwardStatus.Init) GotoTargetFunction.GotoByCondition(task.Type, task.Condition.id);
        else if (goal.AwardStatus == ReceiveAwardStatus.CanReceive) NetworkSystem.Send(new SevenGoalReceiveAwardReq { Id = task.ID }, static data => data.IsGranted());
    }

    // A claim leaves the player on the day it was made on.
    private void ShowDay(int day)
    {
        whichDay = day;
        // OrderBy is stable, so claimable tasks move to the front and the rest keep their order:
        // Init, CanReceive, Received becomes CanReceive, Init, Received. A day without an entry
        // gives an empty list.
        sevenGoalTaskAwardGameDatas = [.. (ActivityModel.SevenGoalGameData?.TaskGameDatas.GetValueOrDefault(day) ?? [])
            .OrderBy(static task => task.AwardStatus == ReceiveAwardStatus.CanReceive ? 0 : 1)];
        goalTaskList.Refresh(sevenGoalTaskAwardGameDatas.Count);
    }
}
