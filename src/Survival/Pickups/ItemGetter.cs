/*
 * Draws orbs towards the parent object, or its own if it has none. Entering the circle collider
 * sets an orb's Target and lists it in pulled; each fixed step then moves the listed orbs closer
 * until they are picked up or stop running. The collider's radius follows the data's current
 * range, which is recomputed when the range rate changes.
 */
using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Pulls orbs to the hero as soon as they come within reach.</summary>
public sealed class ItemGetter : Component
{
    private const string Orb = "MowExp";

    private readonly List<BaseItem> pulled = [];
    private Transform? player;

    /// <summary>Units a second.</summary>
    [Authored] public float MovSpeed { get; set; } = 20;

    protected override void OnCreated()
    {
        player = Transform.Parent ?? Transform;
        var reach = GetComponent<CircleCollider>()!;
        reach.Entered += OnReached;
        var data = MowManager.Data;
        data.CurItemRangeRadius.FollowFromNow(this, radius => reach.Radius = radius);
        // Writing the current radius sets off the follower above, which resizes the collider.
        data.AddExpRangeRate.FollowFromNow(this, rate =>
            data.CurItemRangeRadius.Value = data.BaseItemRangeRadius.Value * (1 + rate / ConstManager.MowAttributeCalculateRate));
    }

    protected override void OnFixedUpdate()
    {
        if (player == null) return;
        var goal = player.Position.Flat();
        // Runs backwards so that RemoveAt doesn't shift orbs still to be visited.
        for (var i = pulled.Count - 1; i >= 0; i--)
        {
            var orb = pulled[i];
            // BaseItem clears Target once the item has worked, which ends the pull here.
            if (!orb.IsRunning || orb.Target != player)
            {
                pulled.RemoveAt(i);
                continue;
            }
            var place = orb.Transform.Position;
            var way = goal - place.Flat();
            var step = MovSpeed * Clock.FixedDelta;
            // An orb within one step lands exactly on the goal instead of overshooting; its Z, and
            // so its depth, is kept.
            orb.Transform.Position = new(way.Length() <= step ? goal : place.Flat() + ToolsUtil.Unit(way) * step, place.Z);
        }
    }

    private void OnReached(PlaneCollider other)
    {
        // The Target check keeps an orb already on its way from being listed twice.
        if (other.SceneObject.Name != Orb || other.GetComponent<BaseItem>() is not { } orb || orb.Target == player) return;
        orb.Target = player;
        pulled.Add(orb);
    }
}
