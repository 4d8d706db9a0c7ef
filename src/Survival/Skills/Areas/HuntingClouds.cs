/*
 * Steers clouds towards the nearest enemy while a HitPulse works their collider, until their time
 * is up. The base class does the moving, pulsing and ending; subclasses supply speed, lifetime and
 * interval, from the skill row or from lists by level. Age and pulse advance per frame, steering
 * in fixed steps.
 */
namespace GameFramework;

/// <summary>Drifts high above the field after the nearest enemy and hits all below it again and again.</summary>
public abstract class HuntingCloud : Bullet
{
    private const float Height = -10;
    private const float StandSeconds = 0.1f;
    private const int StepsBetween = 2;

    private HitPulse pulse;
    private int frameCount;

    protected abstract float Speed { get; }

    protected abstract float Seconds { get; }

    protected abstract float Interval { get; }

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        // Replaces the depth that Spawn took from the template.
        Transform.Position = new(Here, Height);
        pulse.Restart(collider2d);
        frameCount = 0;
    }

    protected override void OnFly()
    {
        if (Age >= Seconds) End();
        else pulse.Advance(collider2d, Interval);
    }

    protected override void OnFixedUpdate()
    {
        // Steers on each second step; between them the body keeps its last velocity.
        if (rigid2D == null || ++frameCount % StepsBetween != 0) return;
        rigid2D.Velocity = Age >= StandSeconds && SkillTargets.Nearest(Here) is { } enemy ? Towards(enemy) * Speed : Vector2.Zero;
    }

    // Most of the way down is no way along: it slows when it is right above.
    private Vector2 Towards(MowEnemy enemy)
    {
        // Normalised with depth included: for an enemy at depth 0 and 3 units aside, the flat part
        // is 3 / 10.44, about 0.29 of Speed.
        var way = enemy.Transform.Position - Transform.Position;
        return MathUtil.Normalise(way).Flat();
    }
}

/// <summary>A whirlwind.</summary>
public sealed class Bullet_AnemoWind : HuntingCloud
{
    protected override float Speed => matchSkill.FlySpeed;

    protected override float Seconds => matchSkill.Duration;

    protected override float Interval => matchSkill.IntervalTime;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        Transform.LocalScale = new(row.SkillScale);
    }
}

/// <summary>A thundercloud.</summary>
public sealed class Bullet_ElectroCloud : HuntingCloud
{
    private static readonly float[] DurationList = [4, 4, 4, 4, 4, 5];
    private static readonly float[] IntervalList = [0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0.25f];

    [Authored] public float FlySpeed { get; set; } = 5;

    protected override float Speed => FlySpeed;

    /// <summary>
    /// Level 6 gives 5 seconds at interval 0.25, lower levels 4 at 0.5; OfLevel clamps levels
    /// outside the list.
    /// </summary>
    protected override float Seconds => OfLevel(DurationList);

    protected override float Interval => OfLevel(IntervalList);
}
