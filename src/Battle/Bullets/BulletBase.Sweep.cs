using Zelk.Physics;

namespace GameFramework;

/// <summary>What a bullet strikes on its way: each frame the nearest new enemy, else the nearest obstacle.</summary>
public partial class BulletBase
{
    // Too wide to pass between two rocks of a row.
    private const float MiddleRadius = 0.05f;

    private static readonly List<CastHit> sweep = [];
    private static readonly List<CastHit> ahead = [];
    private static readonly List<(Collider Own, Collider Wall)> walls = [];

    private readonly HashSet<EntityBase> hittedEntitySet = [];
    private readonly HashSet<Collider> ignoreColliderSet = [];
    private readonly HashSet<(Collider Own, Collider Wall)> ignoredWalls = [];
    private int preTriggeredFrame;

    // Zero for an obstacle that it lies in already.
    private Vector3 obstacleNormal;

    // None until it has looked around for the first time.
    private bool? fliesAlongWall;

    /// <summary>Has it spare a unit.</summary>
    public void AddCanNotHit(EntityBase entity) => hittedEntitySet.Add(entity);

    private void ForgetHits()
    {
        Rearm();
        ejectedEntitySet.Clear();
        (preTriggeredFrame, hittedWallCollider) = (0, null);
    }

    // The way back, or on, may hit the same units again.
    private void Rearm()
    {
        hittedEntitySet.Clear();
        ignoreColliderSet.Clear();
        ignoredWalls.Clear();
        fliesAlongWall = null;
    }

    // Also one that waits to vanish strikes who runs into it.
    private void TryTriggerTest()
    {
        if (Data.triggerInterval >= 0)
        {
            if (Clock.Frame - preTriggeredFrame <= Data.triggerInterval) return;
            preTriggeredFrame = Clock.Frame;
            Rearm();
        }
        if (Data.ballistic == BulletBallistic.PolyLine) SweepLine();
        else SweepNearest();
    }

    private void SweepNearest()
    {
        var (entity, entityDistance) = ((EntityBase?)null, float.MaxValue);
        var (other, otherDistance) = ((Collider?)null, float.MaxValue);
        foreach (var own in colliderList)
        {
            if (!own.Enabled || !Cast(own)) continue;
            foreach (var hit in sweep)
            {
                var struck = hit.Collider.SceneObject;
                if (ignoreColliderSet.Contains(hit.Collider) || struck == Shooter.SceneObject || struck.Tag == "Map_Door" || struck.GetComponent<EntityObstacleTrap>() != null) continue;
                // Large shots touch the ground all the time, which must hide no wall.
                if (struck.Tag == "Ground" && !EndsAtGround) continue;
                if (struck.GetComponent<EntityBase>() is { } unit)
                {
                    if (hit.Distance < entityDistance && CanStrike(unit)) (entity, entityDistance) = (unit, hit.Distance);
                }
                else if (hit.Distance < otherDistance && !IsOnlyBeside(own, hit))
                {
                    (other, otherDistance, obstacleNormal) = (hit.Collider, hit.Distance, hit.Distance > 0 ? hit.Normal : Vector3.Zero);
                }
            }
        }
        fliesAlongWall ??= false;
        if (entity != null)
        {
            CollideWithEntity(entity);
        }
        else if (other != null)
        {
            ignoreColliderSet.Add(other);
            CollideWithOther(other);
        }
    }

    // A line strikes everybody it touches until it ends, and one wall a frame. When it leaps on to somebody else, the walls lay on the way
    // that it has left.
    private void SweepLine()
    {
        if (BulletState == BulletState.Destroy) return;
        var hasLeapt = false;
        walls.Clear();
        for (var i = 0; i < colliderList.Count; i++)
        {
            var own = colliderList[i];
            if (!own.Enabled || !Cast(own)) continue;
            foreach (var hit in sweep)
            {
                var struck = hit.Collider.SceneObject;
                if (struck == Shooter.SceneObject || struck.Tag == "Map_Door" || ignoreColliderSet.Contains(hit.Collider) || ignoredWalls.Contains((own, hit.Collider))) continue;
                if (struck.GetComponent<EntityBase>() is { } unit)
                {
                    if (!CanStrike(unit)) continue;
                    CollideWithEntity(unit);
                    if (BulletState == BulletState.Destroy) return;
                    hasLeapt |= BulletAttributeData.attribute.ArrowEject.Enable;
                }
                else
                {
                    walls.Add((own, hit.Collider));
                }
            }
        }
        if (walls.Count == 0) return;
        if (hasLeapt)
        {
            foreach (var (_, wall) in walls)
                ignoreColliderSet.Add(wall);
            return;
        }
        ignoredWalls.Add(walls[0]);
        CollideWithOther(walls[0].Wall);
    }

    // Where its last step began. The very first one is made before it looks for anything.
    private Vector3 LastPlace => Transform.Position - moveDirection * frameDistance;

    // Who leans on a wall or a row of rocks strikes along it: a shot that touches one from the start is stopped only by what its middle meets.
    private bool IsOnlyBeside(Collider own, in CastHit hit)
    {
        if (fliesAlongWall == false || fliesAlongWall == null && hit.Distance > 0 || Shooter is not EntityHero || own is not SphereCollider ball) return false;
        var layer = hit.Collider.SceneObject.Layer;
        if (layer == Layer.BulletResist) return false;
        Casts.Sphere(LastPlace, MiddleRadius, moveDirection, ball.Radius * Transform.LocalScale.X + 2 * frameDistance, 1 << layer, ahead);
        if (FindAhead(hit.Collider) != null) return false;
        fliesAlongWall = true;
        return true;
    }

    private static CastHit? FindAhead(Collider collider)
    {
        foreach (var hit in ahead)
            if (hit.Collider == collider)
                return hit;
        return null;
    }

    private bool CanStrike(EntityBase unit) => !hittedEntitySet.Contains(unit) && !GameLogic.IsSameTeam(unit, Shooter);

    private bool Cast(Collider own)
    {
        sweep.Clear();
        switch (own)
        {
            case SphereCollider sphere:
                Casts.Sphere(sphere.WorldCenter, sphere.Radius * Transform.LocalScale.X, moveDirection, frameDistance, Layer.BulletHitLayerMask, sweep);
                break;
            case BoxCollider box:
                var place = box.Transform;
                Casts.Box(place.ToWorldPoint(box.Center), box.Size * 0.5f * place.LocalScale, place.Rotation, place.Forward, frameDistance, Layer.BulletHitLayerMask, sweep);
                break;
            default:
                Debug.LogError("子弹的碰撞盒只能是Sphere和Box，暂不支持Capsule，因为计算麻烦");
                break;
        }
        return sweep.Count > 0;
    }
}
