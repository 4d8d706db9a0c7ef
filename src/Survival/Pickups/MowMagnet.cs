/*
 * Widens the reach at which orbs come to the hero to 10000 within 0.15 seconds, then sets it back.
 * IsMagnetRunning in the shared run data lets one pull run at a time.
 */
using Zelk.Physics.Plane;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Calls every orb on the ground.</summary>
public sealed class MowMagnet : BaseItem
{
    private const float Reach = 10000;
    private const float Seconds = 0.15f;

    protected override void OnEnabled()
    {
        Target = null;
        // A pooled magnet comes back with the collider that OnItemEvent switched off.
        if (Collider != null) Collider.Enabled = true;
    }

    protected override void OnTouched(PlaneCollider other)
    {
        if (other.SceneObject.Tag == ConstManager.PlayerTag) OnItemEvent();
    }

    protected override void OnItemEvent()
    {
        var data = MowManager.Data;
        // During a pull a second magnet stays on the ground, still touchable.
        if (data.IsMagnetRunning.Value) return;
        if (Collider != null) Collider.Enabled = false;
        data.IsMagnetRunning.Value = true;
        // Ends with the hero, whose reach it is.
        Tweening.To(() => data.CurItemRangeRadius.Value, radius => data.CurItemRangeRadius.Value = radius, Reach, Seconds)
            .Ease(Ease.Linear).For(MowPlayer.Default!).OnEnd(() =>
            {
                // Worked out at the end, so a bonus gained during the pull counts. Base 1 with a
                // rate of 5000 gives 1 * (1 + 0.5) = 1.5.
                data.CurItemRangeRadius.Value = data.BaseItemRangeRadius.Value * (1 + data.AddExpRangeRate.Value / ConstManager.MowAttributeCalculateRate);
                data.IsMagnetRunning.Value = false;
            });
        Recycle();
    }
}
