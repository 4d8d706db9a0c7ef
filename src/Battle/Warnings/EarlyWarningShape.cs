/*
 * Draws marks that show their whole area at once and fill up as the blow comes near. SetScale
 * sizes a spot and SetPointTo a strip; both then call StartAnimation, whose tween passes a growing
 * value to OnAnimationUpdate, where each kind turns it into a size. The time must be set
 * beforehand, because the tween reads it when it starts.
 */
using Zelk.Graphics.Flats;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A spot that fills from its middle.</summary>
public class EarlyWarningShape : EarlyWarning
{
    private Tween? tweener;

    [Authored] public float shapeScale { get; set; } = 1;

    protected WorldSprite shape = null!;
    protected WorldSprite timeTip = null!;

    public override void SetScale(float scale)
    {
        // shapeScale affects only the outline; the fill grows to the plain scale.
        shape.DrawSize = new(shapeScale * scale);
        StartAnimation(scale);
    }

    protected void StartAnimation(float endValue)
    {
        // An older fill has to stop first, or two tweens would write the same size. Setting 0 at
        // once keeps the old fill from showing.
        tweener?.Kill();
        OnAnimationUpdate(0);
        tweener = Tweening.Value(0, endValue, time, OnAnimationUpdate).Ease(Ease.Linear);
    }

    protected virtual void OnAnimationUpdate(float value) => timeTip.DrawSize = new(value);

    protected override void OnDisabled()
    {
        // Stops the fill with the mark, so that no tween goes on resizing one that is out of use.
        tweener?.Kill();
        tweener = null;
    }
}

/// <summary>A strip that fills from the attacker on.</summary>
public sealed class EarlyWarningSegment : EarlyWarningShape
{
    public override void SetPointTo(Vector3 direction, float length)
    {
        direction.Y = 0;
        if (direction != Vector3.Zero) Transform.Forward = direction;
        // Measured from where the mark lies, so it must be placed first. The shortened length also
        // ends the fill, so both stop at the same point.
        length = BattleManager.RoomGenerate.TruncateVector(Transform.Position, direction, length);
        shape.DrawSize = new(length, width);
        StartAnimation(length);
    }

    /// <summary>
    /// Only the length grows; the strip has its full width from the start.
    /// </summary>
    protected override void OnAnimationUpdate(float value) => timeTip.DrawSize = new(value, width);
}
