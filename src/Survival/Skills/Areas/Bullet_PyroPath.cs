/*
 * Advances a HitPulse over its collider each frame for four seconds, then ends; OnInit restarts
 * the pulse because Bullet.Spawn reuses ended patches.
 */
namespace GameFramework;

/// <summary>A patch of ground that goes on hurting whoever stands on it.</summary>
public sealed class Bullet_PyroPath : Bullet
{
    private const float Seconds = 4;
    private const float Interval = 1;
    private const float AwakenedInterval = 0.25f;

    private HitPulse pulse;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        pulse.Restart(collider2d);
    }

    protected override void OnFly()
    {
        // At SuperWeaponMaxLevel the pulse gets 0.25 instead of 1.
        if (Age >= Seconds) End();
        else pulse.Advance(collider2d, matchSkill.Level == ConstManager.SuperWeaponMaxLevel ? AwakenedInterval : Interval);
    }
}
