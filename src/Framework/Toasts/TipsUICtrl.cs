using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Platform;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A line of text that rises from the middle of the screen and fades.</summary>
public sealed class TipsUICtrl : BindableBehaviour
{
    private static readonly Vector3 endPos = new(0, 100, 0);

    // Between the bars and the screen's own parts, which may be what has just changed.
    private const float NumberBelowTop = 150;

    private Label imageText = null!;
    private Label normalText = null!;
    private Image image = null!;
    private CanvasGroup canvasGroup = null!;
    private Sequence? seq;

    /// <summary>Rises and fades on real time; the toast returns to its pool by itself.</summary>
    public void Init(string text, Color color)
    {
        var label = Prepare(null);
        (label.Text, label.Color) = (text, color);
        Transform.LocalScale = new(0.5f);
        seq = Tweening.Sequence();
        seq.Append(Transform.LocalMoveTo(endPos, 1.5f).Ease(Ease.OutQuint))
            .Join(Transform.ScaleTo(1, 0.45f).Ease(Ease.OutBack)).Join(Fade(0.6f, 0.9f)).Join(Fade(0, 0.6f).Delay(0.9f))
            .Unscaled().For(this).OnEnd(() => TipsUIManager.Recycle(this));
    }

    /// <summary>Counts on by a number, or only shows the number where there is no format, then holds. It stands still while the game is paused.</summary>
    /// <param name="icon">Stands before the text, if any.</param>
    /// <param name="format">Takes the running number and the change.</param>
    /// <param name="current">Where the count begins.</param>
    /// <param name="delta">How far it goes.</param>
    public void RollNumber(Sprite? icon, string? format, long current, long delta)
    {
        var label = Prepare(icon);
        label.Color = Color.White;
        Transform.LocalPosition = new(0, Display.CanvasSize.Y / 2 - NumberBelowTop, 0);
        seq = Tweening.Sequence();
        label.Text = Say(current);
        if (!string.IsNullOrEmpty(format)) seq.Append(Tweening.Value(current, current + delta, 2, value => label.Text = Say(value)).Ease(Ease.InOutSine));
        seq.Wait(2).For(this).OnEnd(() => TipsUIManager.Recycle(this));

        string Say(long value) => string.IsNullOrEmpty(format) ? $"{delta}" : string.Format(format, value, delta);
    }

    /// <summary>What runs on after the toast went back to its pool would move its next text.</summary>
    public void Stop() => seq?.Kill();

    private Tween Fade(float alpha, float seconds) => Tweening.To(() => canvasGroup.Alpha, value => canvasGroup.Alpha = value, alpha, seconds);

    private Label Prepare(Sprite? icon)
    {
        Stop();
        image.SceneObject.Parent!.SetActive(icon != null);
        normalText.SceneObject.SetActive(icon == null);
        image.Sprite = icon;
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalScale = Vector3.One;
        canvasGroup.Alpha = 1;
        return icon == null ? normalText : imageText;
    }
}
