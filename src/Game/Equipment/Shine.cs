using Zelk.Canvases;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A flash with sparks over something that has just become better. What it lies on springs up with it.</summary>
public sealed class Shine : BindableBehaviour
{
    private const float Seconds = 0.9f;
    private const float Swelling = 1.18f;
    private const float SwellSeconds = 0.28f;

    private Image flash = null!;
    private Tween? swelling;
    private Tween? end;

    public void Play()
    {
        swelling?.Kill();
        end?.Kill();
        // Off and on again, so that the sparks fly anew.
        SceneObject.SetActive(false);
        SceneObject.SetActive(true);
        var owner = Transform.Parent!;
        swelling = Tweening.Value(0f, 1f, SwellSeconds, share =>
        {
            owner.LocalScale = new(1 + (Swelling - 1) * MathF.Sin(share * MathF.PI));
            flash.SetAlpha(1 - share);
            flash.Transform.LocalScale = new(0.5f + share);
        }).Unscaled().For(this);
        end = Tweening.After(Seconds, () => SceneObject.SetActive(false)).Unscaled().For(this);
    }

    protected override void OnDisabled()
    {
        swelling?.Kill();
        if (Transform.Parent is { } owner) owner.LocalScale = Vector3.One;
    }
}
