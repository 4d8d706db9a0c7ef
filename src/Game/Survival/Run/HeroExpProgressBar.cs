/*
 * Fills the bar with the share of experience gathered towards the next level and writes the level
 * beside it.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>How far the hero is from the next level.</summary>
public sealed class HeroExpProgressBar : BindableBehaviour
{
    private ImageFillProgressBar progressCtrl = null!;
    private Label levelText = null!;

    protected override void OnStarted()
    {
        var data = MowManager.Data;
        data.HeroExp.FollowFromNow(this, _ => Show());
        data.MaxExp.Follow(this, _ => Show());
        // The stored level counts from 0, so level 0 reads 1.
        data.HeroLevel.FollowFromNow(this, level => levelText.SetText($"{level + 1}"));

        // 30 of 120 gives 0.25; a maximum of 0 gives an empty bar instead of a division by zero.
        void Show() => progressCtrl.Progress = data.MaxExp.Value > 0 ? Math.Clamp((float)data.HeroExp.Value / data.MaxExp.Value, 0, 1) : 0;
    }
}
