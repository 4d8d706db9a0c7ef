/*
 * The flight has two phases, told apart by whether the bullet object is active. First OnFly eases
 * the position along a fixed path; then FlyFinish swaps the bullet for the effect and starts the
 * pulse. From then on OnFly advances that pulse on the effect's collider, whose handler does the
 * striking.
 */
using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Flies a short way, lands, and burns there for a while.</summary>
public abstract class LandingBullet : Bullet
{
    private const float Distance = 3;
    private const float FlyTime = 0.8f;
    private const float Duration = 4.1f;
    private const float Interval = 1;

    private SceneObject bullet = null!;
    private SceneObject effect = null!;
    private PlaneCollider? trap;
    private HitPulse pulse;
    private Vector2 from, way;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        (from, way) = (Here, direction * Distance);
        bullet.SetActive(true);
        effect.SetActive(false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        trap = effect.GetComponent<PlaneCollider>();
        if (trap != null) trap.Entered += other => Strike(other, matchSkill);
    }

    protected override void OnFly()
    {
        if (bullet.IsActive)
        {
            // The flight slows towards its end: at 0.4 s left is 0.5, so 0.75 of the way, or 2.25
            // units, is done.
            var left = 1 - Math.Min(1, Age / FlyTime);
            Transform.Position = new(from + way * (1 - left * left), Transform.Position.Z);
            if (left <= 0) FlyFinish();
            return;
        }
        // Age counts from launch, so the burning ends at 0.8 + 4.1 = 4.9 s.
        if (Age >= FlyTime + Duration) End();
        else pulse.Advance(trap, Interval);
    }

    private void FlyFinish()
    {
        bullet.SetActive(false);
        effect.SetActive(true);
        pulse.Restart(trap);
    }
}

/// <summary>A lamp whose oil burns.</summary>
public sealed class Bullet_PyroTrap : LandingBullet;

/// <summary>A puffball that leaves a cloud of spores.</summary>
public sealed class Bullet_ToxBomb : LandingBullet;
