using Zelk.Tweens;

namespace GameFramework;

/// <summary>Has its object spring up to its size whenever it is shown, also in a pause.</summary>
public sealed class PopIn : Component
{
    /// <summary>Until it stands.</summary>
    public const float Seconds = 0.2f;

    private const float StartScale = 0.85f;

    private Tween? growth;

    protected override void OnEnabled()
    {
        Transform.LocalScale = new(StartScale);
        growth = Transform.ScaleTo(1, Seconds).Ease(Ease.OutBack).Unscaled().For(this);
    }

    protected override void OnDisabled()
    {
        growth?.Kill();
        Transform.LocalScale = Vector3.One;
    }
}
