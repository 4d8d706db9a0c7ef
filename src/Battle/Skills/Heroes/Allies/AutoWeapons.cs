/*
 * Fires a weapon at random enemies on a timer instead of on the unit's own attacks. OnInstall
 * reads weapon, interval and decay from the arguments and registers OnAttack with TimeClock; each
 * call leads to Shoot, which picks an enemy, fires and aims the bullet. The multiple version fires
 * once at once and queues further calls of Shoot in an ActionManager.
 */
namespace GameFramework;

/// <summary>A weapon that shoots at any enemy by itself.</summary>
/// <param name="isFromTarget">Whether the shot begins at the enemy.</param>
public class SkillAlone1076(bool isFromTarget) : SkillAloneHeroBase
{
    private readonly HeroWeapon weapon = new();
    private float attackDecayCoeff;
    private long clockIndex;

    protected override void OnInstall()
    {
        (var shootDelta, attackDecayCoeff) = (SkillArgs.Float(1), SkillArgs.Float(2));
        weapon.Init(entity, SkillArgs.Int(0));
        clockIndex = TimeClock.Register(ClassName, shootDelta, OnAttack);
    }

    protected override void OnUninstall()
    {
        TimeClock.Unregister(clockIndex);
        weapon.DeInit();
    }

    protected virtual void OnAttack() => Shoot();

    protected void Shoot()
    {
        // Fire comes last in the test, so no bullet is made while attacks are disabled or no enemy
        // can be found.
        if (entity.attackCtrl.Disabled || EntityManager.FindCanAttackRandom(entity) is not { } enemy || Fire(weapon, 0) is not { } bullet) return;
        SoundSystem.PlayPerformSkillSound(ClassID);
        if (isFromTarget) StartOver(bullet, enemy.Position);
        bullet.target = enemy;
        bullet.SetTargetPosition(enemy.Position, 0, 0);
        bullet.BulletAttributeData.AddAttackDecay(attackDecayCoeff);
        // Companions have no other attack.
        if (entity is EntityBabyBase) entity.RaiseAttack();
    }
}

/// <summary>Shoots several times in a row, each time at another enemy.</summary>
public sealed class SkillAlone1070() : SkillAlone1076(false)
{
    private readonly ActionManager actionManager = new();
    private int bulletCount;
    private float bulletShootDelta;

    protected override void OnInstall()
    {
        (bulletCount, bulletShootDelta) = (SkillArgs.Int(3), SkillArgs.Float(4));
        // The count and delay must be read before this call, because it registers the clock whose
        // OnAttack uses them.
        base.OnInstall();
        actionManager.Init(false);
    }

    protected override void OnUninstall()
    {
        // The clock stops first, so that no further shots are queued while the manager closes.
        base.OnUninstall();
        actionManager.DeInit();
    }

    protected override void OnAttack()
    {
        Shoot();
        // A bulletCount of 3 gives one shot at once and two queued. Each picks its enemy anew when
        // it runs, which may be the same one again.
        for (var i = 1; i < bulletCount; i++)
            actionManager.AddActionWaitDelegate(bulletShootDelta, Shoot);
    }
}
