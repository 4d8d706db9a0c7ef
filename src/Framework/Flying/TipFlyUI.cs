/*
 * Moves one pooled icon in two stages, a short scatter around its start and then a curved flight
 * to its end point. TipFlyManager hands over the message with SetData and calls StartPlay from a
 * later update, once it has set the delay that StartPlay reads. When the sequence ends, Arrive
 * runs the callback and gives the icon back to the pool.
 */
using Zelk.Canvases;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>An icon that scatters from where it was gained and flies in a curve to where it is counted. It goes on while the game is paused.</summary>
public sealed class TipFlyUI : TipFly
{
    private const float Time = 1;
    private const float Distance = 1000;

    // What of the change of size happens while it scatters.
    private const float BurstScaleShare = 0.382f;

    private Image image = null!;

    private RectTransform Place => (RectTransform)Transform;

    public override void SetData(TipFlyMessage data)
    {
        base.SetData(data);
        Place.AnchoredPosition = new(data.startPos.X, data.startPos.Y);
        image.Sprite = data.sprite;
        image.Transform.LocalScale = new(data.startScale);
        image.SetNativeSize();
    }

    public override void StartPlay()
    {
        var (start, end) = (new Vector2(data.startPos.X, data.startPos.Y), new Vector2(data.endPos.X, data.endPos.Y));
        // The pace is 1000 canvas units a second: 500 units take 0.5 s, and a burst effect adds up
        // to half a second.
        var flight = Vector2.Distance(start, end) / Distance * Time + (data.isBurstEffect ? GameLogic.Random(0f, 0.5f) : 0);
        sequence = Tweening.Sequence();
        if (data.delayTime > 0)
        {
            // Hidden during the delay, or the icon would stand still at its start; the sequence
            // shows it again.
            SceneObject.SetActive(false);
            sequence.Wait(data.delayTime).Append(() => SceneObject.SetActive(true));
        }
        sequence.Append(Place.AnchoredMoveTo(start + Scatter(), BURST_TIME).Ease(Ease.OutQuint))
            .Join(ScaleTo(float.Lerp(data.startScale, data.endScale, BurstScaleShare), BURST_TIME))
            .Wait(GameLogic.Random(0f, 0.1f))
            // Two paces, one for each axis, bend the way.
            .Append(Tweening.To(() => Place.AnchoredPosition.X, x => Place.AnchoredPosition = Place.AnchoredPosition with { X = x }, end.X, flight).Ease(Ease.OutSine))
            .Join(Tweening.To(() => Place.AnchoredPosition.Y, y => Place.AnchoredPosition = Place.AnchoredPosition with { Y = y }, end.Y, flight).Ease(Ease.InSine))
            .Join(ScaleTo(data.endScale, flight))
            .Append(RaiseAnimationOver)
            .Unscaled().For(this).OnEnd(Arrive);
    }

    private Tween ScaleTo(float scale, float seconds) => image.Transform.ScaleTo(scale, seconds);

    private Vector2 Scatter()
    {
        // The reach grows with the group and stops at ten icons: one gives 50 + 250 * 0.1 = 75,
        // five give 175, ten or more give 300.
        var radius = MIN_BURST_DISTANCE + (MAX_BURST_DISTANCE - MIN_BURST_DISTANCE) * Math.Min(1, data.tipFlyCount / FLY_MAX_COUNT);
        var (sin, cos) = MathF.SinCos(GameLogic.Random(0f, MathF.Tau));
        // The square root spreads the points evenly over the disc; without it they would crowd at
        // the centre.
        return new Vector2(cos, sin) * radius * MathF.Sqrt(GameLogic.Random(0f, 1f));
    }

    private void Arrive()
    {
        sequence = null;
        SceneObject.SetActive(false);
        // Runs before the icon goes back, while data still belongs to this flight; a pooled icon
        // can be given a new message.
        data.callback?.Invoke(data);
        TipFlyManager.RecycleTipFly(this);
    }
}
