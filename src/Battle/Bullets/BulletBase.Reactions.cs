using Zelk.Physics;

namespace GameFramework;

/// <summary>What becomes of a bullet that strikes something: it ends, passes through, leaps on, rebounds or comes back.</summary>
public partial class BulletBase
{
    private const float ReboundLook = 100;

    // The cosine between what its middle meets and what its side has touched, at least.
    private const float SameFace = 0.25f;
    private const float SputterRange = 3;
    private const float SputterShare = 0.7f;

    private readonly HashSet<EntityBase> ejectedEntitySet = [];
    private readonly List<EntityBase> splashed = [];
    private int ejectCount;
    private int reboundCount;
    private Collider? hittedWallCollider;

    private bool IsReturning => Data.ballistic == BulletBallistic.Boomerange;

    /// <summary>Draws how often it will leap and rebound.</summary>
    public void DrawCounts()
    {
        reboundCount = BulletAttributeData.attribute.ReboundWall.Value;
        ejectCount = BulletAttributeData.attribute.ArrowEject.Value;
    }

    private void CollideWithEntity(EntityBase unit)
    {
        hittedEntitySet.Add(unit);
        if (!unit.GetHittedData(this).GetCanHitted()) return;
        var hit = BulletAttributeData.GetHitStruct();
        BulletAttributeData.AddDebuffsToTarget(unit);
        var source = shooterLife.IsCurrent ? Shooter : null;
        GameLogic.SendHit_Bullet(unit, source, hit.before_hit, hit.type, this);
        if (BulletAttributeData.canSputter) Sputter(unit, source, hit.before_hit);
        if (hitCreateEnabled) OnHitEvent(unit);
        if (BulletAttributeData.attribute.ArrowEject.Enable && Eject(unit)) return;
        // A boomerang turns back at a wall, also where there is nobody to jump to: so it strikes on both ways.
        if (BulletAttributeData.canTroughEnemy || IsReturning)
        {
            SoundSystem.PlayBulletHitSound(bulletID);
            BulletAttributeData.ThroughEnemy();
        }
        else if (Data.ballistic is not (BulletBallistic.Ray or BulletBallistic.Dropdown))
        {
            LifeEnd(true);
        }
    }

    private void CollideWithOther(Collider collider)
    {
        var struck = collider.SceneObject;
        if (struck.Layer == Layer.BulletResist && struck.GetComponent<EntityParentBase>()?.LetsPass(Shooter) == false)
        {
            LifeEnd(true);
            return;
        }
        if (Shooter is EntityHero && struck.Tag == "Breakable")
        {
            struck.GetComponentInParents<EntityObstacleBreakable>()?.PlayBrokenAnimation();
            if (!BulletAttributeData.canTroughEnemy && !IsReturning)
            {
                LifeEnd(false);
                return;
            }
            BulletAttributeData.ThroughEnemy();
        }
        if ((struck.Layer == Layer.Wall || struck.Layer == Layer.MapObject) && struck.Tag != "Ground")
        {
            if (Data.ballistic != BulletBallistic.Dropdown) HitWall(collider);
        }
        else if (struck.Tag == "Ground" && EndsAtGround)
        {
            LifeEnd(true);
        }
    }

    // What is thrown lies where it lands for its time, as does what was laid there. The hero's large shots only graze the ground they fly along.
    private bool EndsAtGround => !FliesInArc
        && Data.ballistic is not (BulletBallistic.Ray or BulletBallistic.None or BulletBallistic.TrackTargetAvoidObstacle)
        && (Shooter is not EntityHero || moveDirection.Y < 0);

    private void HitWall(Collider collider)
    {
        if (collider == hittedWallCollider) return;
        hittedWallCollider = collider;
        // Skills let it through the room's obstacles, though not through its walls.
        if (collider.SceneObject.Layer == Layer.MapObject && Shooter.entityData.BulletThroughCount > 0) return;
        // What flies in an arc flies over walls.
        if (FliesInArc) return;
        if (BulletAttributeData.attribute.ReboundWall.Enable) Rebound(collider);
        else if (IsReturning) BoomerangeReturn();
        else if (Data.ballistic != BulletBallistic.Ray) LifeEnd(true);
    }

    // Splashes over those who stand close by.
    private void Sputter(EntityBase unit, EntityBase? source, long damage)
    {
        EntityManager.GetRoundEntities(unit, SputterRange, false, splashed);
        foreach (var near in splashed)
            if (!GameLogic.IsSameTeam(near, Shooter)) GameLogic.SendHit_Skill(near, (long)(damage * SputterShare), source);
    }

    private bool Eject(EntityBase from)
    {
        var corner = from.Position with { Y = startPosition.Y };
        if (ejectCount > 0)
        {
            ejectedEntitySet.Add(from);
            if (EntityManager.FindEjectTarget(from, ejectedEntitySet) is not { } next) return false;
            ejectedEntitySet.Add(next);
            SoundSystem.PlayBulletHitSound(bulletID);
            BallisticState = BallisticState.Eject;
            BulletAttributeData.AddAttackDecay(GameConfig.GetBulletEjectAttackDecay());
            ejectCount--;
            SetDirection(Utils.GetAngle(next.Position - from.Position));
            target = next;
            if (Data.ballistic == BulletBallistic.PolyLine)
            {
                AddPolyLineNode(corner, null);
            }
            else
            {
                SetOutAnew();
                hittedEntitySet.Add(from);
                Transform.Position = corner;
            }
            return true;
        }
        if (Data.ballistic != BulletBallistic.PolyLine) return false;
        foreach (var line in polyLineRenders)
            line.SetPoint(line.PointCount - 1, corner);
        if (FirstLine is { } first) SetLength(first.PointCount - 2, SegmentLength(first, first.PointCount - 2));
        return false;
    }

    private void Rebound(Collider collider)
    {
        var hit = FindWall(collider);
        // Its middle misses what only its side has touched, or slips between two rocks and meets the flank of one.
        var normal = hit is { } met && (obstacleNormal == Vector3.Zero || Vector3.Dot(met.Normal, obstacleNormal) > SameFace) ? met.Normal : obstacleNormal;
        // A beam whose edge touches an obstacle goes on past it, and what began in a wall ends there.
        if (reboundCount < 1 || normal == Vector3.Zero)
        {
            if (IsReturning) BoomerangeReturn();
            else if (Data.ballistic != BulletBallistic.PolyLine) LifeEnd(true);
            return;
        }
        SoundSystem.PlayBulletHitSound(bulletID);
        BallisticState = BallisticState.Rebound;
        BulletAttributeData.AddAttackDecay(GameConfig.GetBulletReboundAttackDecay());
        reboundCount--;
        speed *= GameConfig.GetBulletReboundSpeedDecay();
        // What has stepped into the wall bounces where that step began, just so far away that its middle doesn't meet the wall again.
        var place = obstacleNormal == Vector3.Zero ? LastPlace + normal * MiddleRadius : Transform.Position;
        SetDirection(Utils.GetAngle(Vector3.Reflect(moveDirection, normal)));
        if (Data.ballistic == BulletBallistic.PolyLine)
        {
            AddPolyLineNode(hit!.Value.Point with { Y = startPosition.Y }, collider);
            return;
        }
        Transform.Position = place;
        SetOutAnew();
    }

    // It may fly back to the wall that it came from.
    private void SetOutAnew()
    {
        Rearm();
        hittedWallCollider = null;
    }

    private CastHit? FindWall(Collider collider)
    {
        var layer = 1 << collider.SceneObject.Layer;
        if (Data.ballistic == BulletBallistic.PolyLine)
        {
            Casts.Ray(FirstLine!.GetPoint(FirstLine.PointCount - 2) + moveDirection * Thin, moveDirection, ReboundLook, layer, ahead);
            return FindAhead(collider);
        }
        // A shot that flies may have turned on its way, so only its last step is straight. Who leans on a rock holds the weapon in it: what
        // begins there would bounce on between the rocks of a row.
        Casts.Sphere(LastPlace, Thin, moveDirection, ReboundLook, layer, ahead);
        return ahead is [{ Distance: <= 0 }, ..] ? null : FindAhead(collider);
    }

    private void BoomerangeReturn()
    {
        if (BallisticState == BallisticState.Return) return;
        SoundSystem.PlayBulletHitSound(bulletID);
        BallisticState = BallisticState.Return;
        moveDirection = MathUtil.Normalise(Flat(Shooter.Position - Transform.Position));
        Rearm();
    }

    // A skill has a hit burst into a ring of further bullets.
    private void OnHitEvent(EntityBase unit)
    {
        foreach (var rule in Shooter.entityData.HitCreateBulletDataSet)
        {
            if (rule.weapon is not { } weapon) continue;
            Shooter.InstallWeapon(weapon);
            var step = 360f / rule.bulletCount;
            for (var i = 0; i < rule.bulletCount; i++)
            {
                var angle = step * (i + 0.5f);
                if (BulletManager.GetBullet(Shooter, weapon.weaponTableData.BulletID, angle, false, Vector3.Zero, 0, null) is not { } made) continue;
                made.Transform.Position = new(unit.Position.X, made.Transform.Position.Y, unit.Position.Z);
                made.SetTargetPosition(Shooter.Position, angle, 0);
                made.speed = weapon.weaponTableData.BulletSpeed;
                made.AddCanNotHit(unit);
                made.BulletAttributeData.AddAttackDecay(rule.damagePercent);
                made.hitCreateEnabled = false;
            }
            Shooter.UnInstallWeapon(weapon);
        }
    }
}
