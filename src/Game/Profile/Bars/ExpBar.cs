/*
 * Shows the player's level as text and the progress to the next one as a filled image. Either a
 * change of experience or a change of level redraws both, and OnDestroyed ends both subscriptions.
 */
using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The player's level, and how far the next one is.</summary>
public sealed class ExpBar : BindableBehaviour
{
    private Image progressImage = null!;
    private Label valueText = null!;

    protected override void OnStarted()
    {
        UserInfoModel.Event_LevelExpChanged += Refresh;
        UserInfoModel.Event_LevelChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        UserInfoModel.Event_LevelExpChanged -= Refresh;
        UserInfoModel.Event_LevelChanged -= Refresh;
    }

    private void Refresh()
    {
        progressImage.FillAmount = LevelProgress.Current;
        valueText.SetText($"Lv:{UserInfoModel.Level}");
    }
}
