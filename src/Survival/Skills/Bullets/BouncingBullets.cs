/*
 * The bullet flies until a strike lands, then turns towards another foe within a short cone ahead.
 * OnInit launches it and resets the strike count, OnFly holds it to a distance limit, and
 * OnEntered counts strikes and either ends or redirects it. The heading is kept because the next
 * search is made relative to it.
 */
using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Leaps from the one it hit to the next one ahead, as often as its level says.</summary>
public abstract class BouncingBullet : Bullet
{
    private const float MaxDistance = 20;
    private const float BounceMaxDistance = 3;
    private const float MaxAngle = 45;

    private int attackCount;
    private Vector2 heading;

    [Authored] public float FlySpeed { get; set; } = 8;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        attackCount = 0;
        Fly(heading = direction, FlySpeed);
    }

    protected override void OnFly() => KeepWithin(MaxDistance);

    protected override void OnEntered(PlaneCollider other)
    {
        if (Strike(other, matchSkill) == null) return;
        // With a TriggerCount of 3, two strikes redirect the bullet and the third ends it.
        if (++attackCount >= matchSkill.TriggerCount) End();
        else OnStarBounceNextTarget();
    }

    private void OnStarBounceNextTarget()
    {
        if (SkillTargets.NearestAhead(Here, heading, BounceMaxDistance, MaxAngle) is { } next) Fly(heading = ToolsUtil.Unit(next.Transform.Position.Flat() - Here), FlySpeed);
        else End();
    }
}

public sealed class Bullet_CryoArrow : BouncingBullet;

public sealed class Bullet_PyroBall : BouncingBullet;

public sealed class Bullet_ToxDart : BouncingBullet;
