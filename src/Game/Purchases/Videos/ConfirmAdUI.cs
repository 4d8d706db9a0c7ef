/*
 * Offers three ways out: play the video, go to the month card, or cancel. The caller first hands
 * over its callbacks with SetDisplayInfo and CancelAdEvent, and each button then ends in Leave.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>Asks before a video, and tells of the card that spares the player all of them.</summary>
public sealed class ConfirmAdUI : BaseUI
{
    private Button closeButton = null!;
    private Button gotoBtn = null!;
    private Button okBtn = null!;
    private ToggleButton toggleOn = null!;
    private Action? playAdCallback;
    private Action? gotoCallback;

    /// <summary>The player wants no video.</summary>
    public event Action? CancelAdEvent;

    public override void OnCreate()
    {
        // The callback is read at the click, so it may be set after OnCreate.
        okBtn.OnClick.AddListener(() => Leave(playAdCallback));
        gotoBtn.OnClick.AddListener(() =>
        {
            if (ModuleUnlockSystem.IsModuleUnlockAndTips(ModuleName.MonthCard)) GotoTargetFunction.GotoByFunction(ModuleName.SuperMonthCard);
            Leave(gotoCallback);
        });
        closeButton.OnClick.AddListener(() => Leave(CancelAdEvent));
    }

    public override void OnShow() => toggleOn.IsOn = false;

    /// <summary>
    /// Drops the subscribers, or the next offer's cancel would also reach this one.
    /// </summary>
    public override void OnHide() => CancelAdEvent = null;

    public void SetDisplayInfo(Action play, Action? leave) => (playAdCallback, gotoCallback) = (play, leave);

    /// <summary>
    /// The callback arrives as an argument, so it outlives Close even when OnHide clears
    /// CancelAdEvent.
    /// </summary>
    private void Leave(Action? then)
    {
        if (toggleOn.IsOn) MovieModel.SaveMoviePopupTime();
        Close();
        then?.Invoke();
    }
}
