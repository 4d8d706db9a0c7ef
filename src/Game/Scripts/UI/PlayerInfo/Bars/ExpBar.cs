/*
 * Mirrors the player's level and progress by listening to two events of UserInfoModel from start
 * to destruction.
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
        UserInfoModel.Event_LevelExpChanged += RefreshProgress;
        UserInfoModel.Event_LevelChanged += RefreshLevel;
        // The events tell only of later changes, so the present values are drawn once here.
        RefreshProgress();
        RefreshLevel();
    }

    protected override void OnDestroyed()
    {
        // The events are static and would otherwise keep calling a bar that is gone.
        UserInfoModel.Event_LevelExpChanged -= RefreshProgress;
        UserInfoModel.Event_LevelChanged -= RefreshLevel;
    }

    private void RefreshProgress() => progressImage.FillAmount = LevelProgress.Current;

    private void RefreshLevel() => valueText.SetText($"Lv:{UserInfoModel.Level}");
}
