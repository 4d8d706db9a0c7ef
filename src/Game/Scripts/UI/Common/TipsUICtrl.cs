/*
 * Animates one pooled toast, either as a rising line of text or as a number that counts up. Init
 * and RollNumber both begin with Prepare, which undoes what the last use left behind, and end by
 * giving the toast to TipsUIManager.Recycle. The running animation is held in seq, so that Stop or
 * the next use can end it.
 */
using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A line of text that rises from the middle of the screen and fades.</summary>
public sealed class TipsUICtrl : BindableBehaviour
{
    private static readonly Vector3 endPos = new(0, 100, 0);

    private Label imageText = null!;
    private Label normalText = null!;
    private Image image = null!;
    private CanvasGroup canvasGroup = null!;
    private Sequence? seq;

    /// <summary>Rises and fades on real time; the toast returns to its pool by itself.</summary>
    public void Init(string text)
    {
        var label = Prepare(null);
        label.Text = text;
        Transform.LocalScale = new(0.5f);
        // Runs beside seq and not in it, which is why Prepare also kills the tweens of Transform.
        Transform.ScaleTo(1, 0.45f).Ease(Ease.OutBack).Unscaled();
        seq = Tweening.Sequence();
        // All three start together: alpha falls to 0.6 in 0.9 seconds, then to 0 in another 0.6,
        // and so ends with the move at 1.5.
        seq.Append(Transform.LocalMoveTo(endPos, 1.5f).Ease(Ease.OutQuint).Unscaled())
            .Join(Fade(0.6f, 0.9f)).Join(Fade(0, 0.6f).Delay(0.9f))
            .Unscaled().For(this).OnEnd(() => TipsUIManager.Recycle(this));
    }

    /// <summary>Counts from a value to another, then holds.</summary>
    public void RollNumber(Sprite? icon, string? format, long current, long delta)
    {
        var label = Prepare(icon);
        seq = Tweening.Sequence();
        // Without a format the change stands there at once and only the wait follows. With one,
        // 100 and a delta of 50 roll from 100 to 150 in two seconds; {0} is the running value and
        // {1} the delta.
        if (string.IsNullOrEmpty(format)) label.Text = delta.ToString();
        else seq.Append(Tweening.Value(current, current + delta, 2, value => label.Text = string.Format(format, value, delta)).Ease(Ease.InOutSine));
        seq.Wait(2).For(this).OnEnd(() => TipsUIManager.Recycle(this));
    }

    public void Stop() => seq?.Kill();

    private Tween Fade(float alpha, float seconds) =>
        Tweening.To(() => canvasGroup.Alpha, value => canvasGroup.Alpha = value, alpha, seconds).Unscaled();

    private Label Prepare(Sprite? icon)
    {
        seq?.Kill();
        Tweening.Kill(Transform);
        image.SceneObject.Parent!.SetActive(icon != null);
        normalText.SceneObject.SetActive(icon == null);
        image.Sprite = icon;
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalScale = Vector3.One;
        canvasGroup.Alpha = 1;
        return icon == null ? normalText : imageText;
    }
}
