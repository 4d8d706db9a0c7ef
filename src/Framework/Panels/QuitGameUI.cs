using Zelk.Platform;

namespace GameFramework;

/// <summary>Asks whether to leave the game.</summary>
public sealed class QuitGameUI : ConfirmUI
{
    public override void OnShow()
    {
        base.OnShow();
        // What has stopped a fight until now may end meanwhile.
        HoldPause();
        Fill(TextSystem.GetText(1000424), TextSystem.GetText(1160053));
        SetCaptions(1000425, 1000426, RedButton.Confirm);
    }

    public override void OnHide()
    {
        base.OnHide();
        ReleasePause();
    }

    protected override void OnConfirmButtonClick() => Application.Quit();

    protected override void OnCancelButtonClick() => Close();
}
