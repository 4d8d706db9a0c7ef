/*
 * Holds two pages, daily tasks and achievements, each behind a toggle. A page is refreshed only
 * while its toggle is on: when it is switched on, when the screen is shown, when the language
 * changes and when TaskModel reports new lists.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The tasks of the day and the achievements.</summary>
public sealed class TaskUI : BaseUI
{
    private Button closeButton = null!;
    private ToggleButton daliyToggle = null!;
    private ToggleButton achieveToggle = null!;
    private DaliyTaskPanel daliyTaskPanel = null!;
    private AchieveTaskPanel achieveTaskPanel = null!;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        daliyToggle.onValueChanged.AddListener(OnChangeDaliyTask);
        achieveToggle.onValueChanged.AddListener(OnChangeAchieveTask);
        RedDotManager.Register(RedDotDefine.DaliyTask, daliyToggle.SceneObject, false);
        RedDotManager.Register(RedDotDefine.TaskAchievement, achieveToggle.SceneObject, false);
        // The model's event outlives this screen, so OnDestroyed removes the handler again.
        TaskModel.Event_OnListed += OnShowPage;
    }

    public override void OnShow()
    {
        TopBars.Show();
        // A toggle that is already on has no change to report, so its page is refreshed directly;
        // otherwise switching it on does that through the listener.
        if (daliyToggle.IsOn) OnChangeDaliyTask(true);
        else daliyToggle.IsOn = true;
    }

    public override void OnHide() => TopBars.Revert();

    public override void OnLanguageChange() => OnShowPage();

    protected override void OnDestroyed() => TaskModel.Event_OnListed -= OnShowPage;

    /// <summary>
    /// Both handlers can be called, as the one whose toggle is off does nothing.
    /// </summary>
    private void OnShowPage()
    {
        OnChangeDaliyTask(daliyToggle.IsOn);
        OnChangeAchieveTask(achieveToggle.IsOn);
    }

    private void OnChangeDaliyTask(bool isOn)
    {
        if (isOn) daliyTaskPanel.Refresh();
    }

    private void OnChangeAchieveTask(bool isOn)
    {
        if (isOn) achieveTaskPanel.Refresh();
    }
}
