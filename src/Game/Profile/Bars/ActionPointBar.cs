/*
 * Shows action points against their maximum, with a countdown while they are not full. Changes of
 * the points arrive by event, but the maximum and the countdown are polled in OnUpdate.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The player's action points, and when the next one comes.</summary>
public sealed class ActionPointBar : BindableBehaviour
{
    private const int FramesBetweenLooks = 10;

    private Label actionPointText = null!;
    private Label recoverTimeText = null!;
    private Button plusButton = null!;
    /// <summary>
    /// The maximum last written to the label; OnUpdate compares against it to notice a change that
    /// raises no event.
    /// </summary>
    private int shownMost;

    protected override void OnStarted()
    {
        plusButton.LeadTo(LobbyWay.BuyActionPoint);
        UserInfoModel.Event_ActionPointChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => UserInfoModel.Event_ActionPointChanged -= Refresh;

    protected override void OnUpdate()
    {
        // Looks on every tenth frame only, which spares building the countdown text each frame.
        if (Clock.Frame % FramesBetweenLooks != 0) return;
        // A card raises it, and ends without a word.
        if (GameConfig.MaxActionPoint != shownMost) Refresh();
        else if (!UserInfoModel.IsActionPointFull) ShowRecoverTime();
    }

    private void Refresh()
    {
        shownMost = GameConfig.MaxActionPoint;
        actionPointText.SetText($"{UserInfoModel.ActionPoint}/{shownMost}");
        recoverTimeText.Enabled = !UserInfoModel.IsActionPointFull;
        if (recoverTimeText.Enabled) ShowRecoverTime();
    }

    private void ShowRecoverTime() => recoverTimeText.Text = UserInfoModel.GetActionPointRecoverTimeText();
}
