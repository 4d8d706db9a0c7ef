using Zelk.Canvases;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Lies over the game while a lost connection is made good.</summary>
public sealed class ReconnectUI : BaseUI
{
    private CanvasGroup canvasGroup = null!;
    private Tween? pulse;

    public override void OnShow()
    {
        pulse?.Kill();
        canvasGroup.Alpha = 1;
        pulse = Tweening.To(() => canvasGroup.Alpha, value => canvasGroup.Alpha = value, 0.25f, 0.7f)
            .Ease(Ease.InOutSine).Repeat(-1, yoyo: true).Unscaled().For(this);
    }

    public override void OnHide() => pulse?.Kill();
}
