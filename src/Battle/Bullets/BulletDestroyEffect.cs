/*
 * Applies what a bullet's end does to units and breakables inside its colliders. Init takes the
 * shooter, the flight data and a copy of the bullet's values, and has to run before UpdateProcess.
 * Each UpdateProcess that the interval lets through casts every collider of its own in place and
 * picks one enemy, the one with the smallest hit distance. CollideWithEntity then gives that enemy
 * and the shooter their effects. hittedList carries over from test to test only when the interval
 * is below 0.
 */
using Zelk.Physics;

namespace GameFramework;

/// <summary>What the end of a bullet does to whoever stands there.</summary>
public sealed class BulletDestroyEffect : PauseObject
{
    /// <summary>
    /// Scratch space shared by all instances, cleared before each cast, so nothing may keep it.
    /// </summary>
    private static readonly List<CastHit> allHits = [];

    private readonly List<Collider> colliderList = [];
    private readonly HashSet<EntityBase> hittedList = [];
    private readonly BulletAttributeData bulletAttributeData = new();
    private BulletGameData data = null!;
    private EntityBase? shooter;
    /// <summary>
    /// At most -1: a before_hit of -50 stays -50, while 0 becomes -1.
    /// </summary>
    private long damage;
    private int preTriggeredFrame;

    public void Init(EntityBase shooter, BulletGameData data, BulletAttributeData bulletAttributeData)
    {
        (this.shooter, this.data, preTriggeredFrame) = (shooter, data, 0);
        // The bullet flies again before this has ended.
        damage = Math.Min(bulletAttributeData.GetHitStruct().before_hit, -1);
        this.bulletAttributeData.Init(shooter, false);
        // The argument hides the field of the same name. The spread builds a new list, so the
        // bullet's own is not handed over.
        this.bulletAttributeData.AddDebuffs([.. bulletAttributeData.debuffList]);
        hittedList.Clear();
    }

    public override void UpdateProcess()
    {
        if (!shooter.IsAlive()) return;
        if (data.triggerInterval >= 0)
        {
            // With an interval of 3 and a test at frame 100, frame 103 still returns and frame 104
            // tests again. A negative interval skips this block, so each call tests, but a unit is
            // struck once only.
            if (Clock.Frame - preTriggeredFrame <= data.triggerInterval) return;
            preTriggeredFrame = Clock.Frame;
            hittedList.Clear();
        }
        TriggerTest(shooter);
    }

    protected override void OnCreated() => SceneObject.GetComponentsInTree(colliderList, includeInactive: true);

    private void TriggerTest(EntityBase from)
    {
        var (nearest, least) = ((EntityBase?)null, float.MaxValue);
        foreach (var own in colliderList)
        {
            allHits.Clear();
            var (center, halfSize) = own.Bounds;
            if (own is SphereCollider sphere) Casts.Sphere(center, sphere.Radius * Transform.LocalScale.X, Vector3.UnitY, 0, Layer.BulletHitLayerMask, allHits);
            else Casts.Box(center, halfSize, Quaternion.Identity, Vector3.UnitY, 0, Layer.BulletHitLayerMask, allHits);
            foreach (var hit in allHits)
            {
                var struck = hit.Collider.SceneObject;
                if (struck == from.SceneObject) continue;
                // Breakables are looked for up the tree and all of them react, while just one unit
                // is chosen after the loops.
                struck.GetComponentInParents<EntityObstacleBreakable>()?.PlayBrokenAnimation();
                if (hit.Distance < least && struck.GetComponent<EntityBase>() is { } unit && !GameLogic.IsSameTeam(unit, from) && !hittedList.Contains(unit))
                    (nearest, least) = (unit, hit.Distance);
            }
        }
        if (nearest != null) CollideWithEntity(nearest, from);
    }

    private void CollideWithEntity(EntityBase unit, EntityBase from)
    {
        hittedList.Add(unit);
        foreach (var id in data.buffIDs)
            from.AddBuff(id, from, 1);
        foreach (var id in data.debuffIDs)
        {
            if (data.destroyEffectAttributes.HasFlag(BulletDestroyAttribute.Damage)) GameLogic.SendHit_Trap(unit, damage);
            if (data.destroyEffectAttributes.HasFlag(BulletDestroyAttribute.BulletDebuff)) unit.AddBuff(id, from, 1);
            if (data.destroyEffectAttributes.HasFlag(BulletDestroyAttribute.ShooterDebuff)) bulletAttributeData.AddDebuffsToTarget(unit);
        }
    }
}
