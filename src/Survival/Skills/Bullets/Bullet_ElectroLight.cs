/*
 * OnFixedUpdate picks a foe within reach of the hero, holds on to it and moves halfway towards it
 * each step. Meanwhile OnFly drives the hit pulse on the collider, and OnEntered counts the
 * strikes on the held foe. Either SkillNum such strikes or the row's Duration ends it.
 */
using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Leaps onto a foe near the hero and strikes it, until it has struck often enough.</summary>
public sealed class Bullet_ElectroLight : Bullet
{
    private const float Reach = 6;

    private HitPulse pulse;
    private MowEnemy? targetMowEnemy;
    private int curCount;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        (targetMowEnemy, curCount) = (null, 0);
        pulse.Restart(collider2d);
    }

    protected override void OnFly()
    {
        if (Age >= matchSkill.Duration) End();
        else pulse.Advance(collider2d, matchSkill.IntervalTime);
    }

    protected override void OnFixedUpdate()
    {
        if (MowPlayer.Default is not { } hero) return;
        targetMowEnemy ??= SkillTargets.Nearest(hero.Transform.Position.Flat(), 0, Reach);
        // A target that has fallen or stopped running is dropped here, and the next step looks for
        // another.
        if (targetMowEnemy is not { IsRunning: true, IsLive: true }) targetMowEnemy = null;
        else Transform.Position = Vector3.Lerp(Transform.Position, targetMowEnemy.Transform.Position, 0.5f);
    }

    protected override void OnEntered(PlaneCollider other)
    {
        var target = targetMowEnemy;
        if (Strike(other, matchSkill) is not { } struck || target == null) return;
        // Strikes on other foes hurt them but don't count.
        if (struck == target.SceneObject) curCount++;
        if (!target.IsLive) targetMowEnemy = null;
        if (curCount >= matchSkill.SkillNum) End();
    }
}
