/*
 * Shows the head of one task group: name, countdown and red dot while the group is open, lock and
 * unlock text while it is not. Refresh keeps the row and the open state that RefreshTime relies on
 * later. A tap only flips isOnClick and raises the event; hiding the rows is left to the listener.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The title of a group of season tasks. A tap folds the group up.</summary>
public sealed class PassTaskTitleItem : BindableBehaviour
{
    private Label nameTxt = null!;
    private Label timeTxt = null!;
    private Label unlockDesc = null!;
    private SceneObject lockMark = null!;
    private SceneObject taskDot = null!;
    private Button foldButton = null!;
    private BattlePassModuleTableData? module;

    public event Action? Event_OnFold;

    public bool isUnlock { get; private set; }

    /// <summary>Folded up.</summary>
    public bool isOnClick { get; private set; }

    public void Refresh(BattlePassModuleTableData row, bool hasReward)
    {
        EnsureCreated();
        module = row;
        isUnlock = SeasonPassModel.IsModuleOpen(row);
        nameTxt.Text = TextSystem.GetText(row.Name);
        unlockDesc.Text = TextSystem.GetText(row.UnlockDes);
        unlockDesc.SceneObject.SetActive(!isUnlock);
        lockMark.SetActive(!isUnlock);
        timeTxt.SceneObject.SetActive(isUnlock);
        taskDot.SetActive(isUnlock && hasReward);
        RefreshTime();
    }

    public void RefreshTime()
    {
        // Does nothing before the first Refresh or for a locked group, so it may be called on any
        // title.
        if (isUnlock && module != null) timeTxt.Text = SeasonPassModel.GetTaskEndCountDownTextByType(module.ID);
    }

    protected override void OnCreated() => foldButton.OnClick.AddListener(() =>
    {
        // Flipped before the event, because the listener reads the new state from here.
        isOnClick = !isOnClick;
        Event_OnFold?.Invoke();
    });
}
