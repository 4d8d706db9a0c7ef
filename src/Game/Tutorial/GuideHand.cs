using Zelk.Tweens;

namespace GameFramework;

/// <summary>A hand that shows a movement again and again, also while the game is paused.</summary>
public sealed class GuideHand : Component
{
    private Vector2 startPos;
    private Tween? tweener;

    [Authored] public Vector2 EndPos { get; set; }

    [Authored] public float Time { get; set; } = 0.5f;

    [Authored] public Ease Ease { get; set; } = Ease.Linear;

    /// <summary>The way back is shown too.</summary>
    [Authored] public bool IsBackAndForth { get; set; } = true;

    private RectTransform Place => (RectTransform)Transform;

    protected override void OnCreated() => startPos = Place.AnchoredPosition;

    protected override void OnEnabled()
    {
        Place.AnchoredPosition = startPos;
        tweener = Place.AnchoredMoveTo(EndPos, Time).Ease(Ease).Repeat(-1, IsBackAndForth).Unscaled();
    }

    protected override void OnDisabled() => tweener?.Kill();
}
