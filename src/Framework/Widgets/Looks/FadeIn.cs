using Zelk.Canvases;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Has the graphic on its object fade in whenever it is shown, also in a pause.</summary>
public sealed class FadeIn : Component
{
    private const float Seconds = 0.15f;

    private float ownAlpha;
    private Tween? fade;

    private Graphic Graphic => field ??= GetComponent<Graphic>()!;

    protected override void OnCreated() => ownAlpha = Graphic.Alpha;

    protected override void OnEnabled()
    {
        Graphic.Alpha = 0;
        fade = Tweening.To(() => Graphic.Alpha, value => Graphic.Alpha = value, ownAlpha, Seconds).Unscaled().For(this);
    }

    protected override void OnDisabled()
    {
        fade?.Kill();
        Graphic.Alpha = ownAlpha;
    }
}
