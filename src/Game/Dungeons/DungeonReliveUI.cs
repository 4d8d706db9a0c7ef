/*
 * Holds the fight and counts down while the player may watch a video to revive the hero. Answer
 * closes the screen and tells the listeners: true after a watched video, false on the close button
 * or when time runs out. SetPauseTime stops the countdown and the button together, during the
 * video and while PrivilegeUI is open.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Offers to revive the hero in a dungeon for a video, for a few seconds.</summary>
public sealed class DungeonReliveUI : BaseUI
{
    // In seconds.
    [Authored] private float maxTime = 10;
    private ListView listView = null!;
    private Button reliveButton = null!;
    private Button closeButton = null!;
    private Label reliveTime = null!;
    private DailyDungeonTableData? tableData;
    private bool pauseTime;
    private float time;

    /// <summary>Says once whether the hero gets up. Whoever listens is forgotten when the offer closes.</summary>
    public event Action<bool>? ReliveResultEvent;

    public override void OnCreate()
    {
        // A row is only asked for when tableData is set, since OnShow gives the list 0 rows
        // without it.
        listView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<PropsBasicItem>()!.Data = PropsBasicData.GetOne(tableData!.Reward[index].id);
        closeButton.OnClick.AddListener(() => Answer(false));
        reliveButton.OnClick.AddListener(OnReliveClick);
    }

    public override void OnShow()
    {
        HoldPause();
        tableData = TableDataSystem.GetSingleDailyDungeonTableData(DungeonBattleModel.DungeonId);
        listView.Refresh(tableData?.Reward.Length ?? 0);
        (pauseTime, time) = (false, maxTime);
        reliveButton.Interactable = true;
        UISystem.Event_UIHide -= OnPanelHidden;
        UISystem.Event_UIHide += OnPanelHidden;
    }

    public override void OnHide()
    {
        ReleasePause();
        UISystem.Event_UIHide -= OnPanelHidden;
        ReliveResultEvent = null;
        listView.Refresh(0);
    }

    public void SetPauseTime(bool pause)
    {
        pauseTime = pause;
        reliveButton.Interactable = !pause;
    }

    protected override void OnUpdate()
    {
        if (pauseTime) return;
        time -= GameLogic.CountdownDelta;
        // The label drops the fraction: 9.9 shows 9, and the last second shows 0 before the offer
        // ends.
        if (time < 0) Answer(false);
        else reliveTime.SetText($"{(int)time}");
    }

    private void OnReliveClick()
    {
        SetPauseTime(true);
        MovieModel.StartMoviePlay(succeed =>
        {
            // A video that ends after the screen has closed changes nothing.
            if (!UISystem.IsOpen<DungeonReliveUI>()) return;
            if (succeed) Answer(true);
            else SetPauseTime(false);
        }, () => SetPauseTime(UISystem.IsOpen<PrivilegeUI>()), source: "DungeonReborn");
    }

    private void Answer(bool relive)
    {
        // Kept aside because OnHide clears the event. Clearing it before Close means that a second
        // answer finds no listener.
        var listeners = ReliveResultEvent;
        ReliveResultEvent = null;
        Close();
        listeners.Raise(relive);
    }

    private void OnPanelHidden(BaseUI panel)
    {
        // Takes up the countdown that the video's second callback left paused for this page.
        if (panel is PrivilegeUI) SetPauseTime(false);
    }
}
