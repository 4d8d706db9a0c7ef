/*
 * Announces a horde or a boss with a banner and closes itself after a fixed time. OnShow turns on
 * the banner that fits the event and has OnAnimation move it. Both banners share one animation
 * field, so a new announcement ends the previous movement.
 */
using System.Runtime.CompilerServices;
using Zelk.Canvases;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Says that a horde or a boss is coming: two halves of a banner slide together, beat twice and fade.</summary>
public sealed class MowComingUI : BaseUI
{
    private const float Seconds = 5;

    private CanvasGroup WaveComing = null!;
    private CanvasGroup BossComing = null!;
    private Transform waveLeft = null!;
    private Transform waveRight = null!;
    private Transform bossLeft = null!;
    private Transform bossRight = null!;
    private Sequence? animation;

    /// <summary>Where the halves come from, to both sides.</summary>
    [Authored] public float Far { get; set; } = 500;

    public override void OnShow(ITuple param)
    {
        // The first element of the parameter must be a MowWaveGroupEvent; another type fails in
        // this cast.
        var kind = (MowWaveGroupEvent)param[0]!;
        WaveComing.SceneObject.SetActive(kind == MowWaveGroupEvent.WaveComing);
        BossComing.SceneObject.SetActive(kind == MowWaveGroupEvent.BossComing);
        if (kind == MowWaveGroupEvent.WaveComing) OnAnimation(waveLeft, waveRight, WaveComing);
        if (kind == MowWaveGroupEvent.BossComing) OnAnimation(bossLeft, bossRight, BossComing);
        // The animation takes 0.8 + 0.2 + 4 × 0.5 + 0.5 + 0.5 = 4 seconds, so it ends before the
        // window closes.
        Tweening.After(Seconds, Close).For(this);
    }

    private void OnAnimation(Transform left, Transform right, CanvasGroup group)
    {
        animation?.Kill();
        // An earlier run ends faded out or may be cut off mid-beat, so opacity, scale and
        // positions are set back first.
        group.Alpha = 1;
        group.Transform.LocalScale = Vector3.One;
        left.LocalPosition = left.LocalPosition with { X = -Far };
        right.LocalPosition = right.LocalPosition with { X = Far };
        animation = Tweening.Sequence()
            .Append(left.LocalMoveTo(left.LocalPosition with { X = 0 }, 0.8f).Ease(Ease.OutBack))
            .Join(right.LocalMoveTo(right.LocalPosition with { X = 0 }, 0.8f).Ease(Ease.OutBack))
            .Wait(0.2f);
        // The scale goes 1.1, 1, 1.1, 1: two beats that end at normal size.
        for (var i = 0; i < 4; i++)
            animation.Append(group.Transform.ScaleTo(i % 2 == 0 ? 1.1f : 1, 0.5f));
        animation.Wait(0.5f).Append(Tweening.To(() => group.Alpha, alpha => group.Alpha = alpha, 0, 0.5f).Ease(Ease.Linear)).For(this);
    }
}
