/*
 * Varies the weapon skill of monsters in how it looks and when it ends. One adds an aura in two
 * parts, the first when the skill is performed and the second when it triggers. One listens for
 * new bullets, keeps its own in a list and scales them in every frame. One ends by a delay
 * computed from the bullet's times. All subscribe or start on install and undo it on uninstall.
 */
namespace GameFramework;

/// <summary>Fires with an aura, of which the first part already shows while it gathers strength.</summary>
public sealed class SkillAlone4003 : SkillAloneWeapon
{
    private const int Position = 1;

    protected override void OnInstall()
    {
        base.OnInstall();
        monster.attackCtrl.Event_OnPerformSkill += OnPerformSkillStart;
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        monster.attackCtrl.Event_OnPerformSkill -= OnPerformSkillStart;
    }

    protected override void OnTrigger()
    {
        base.OnTrigger();
        ShowAura(2);
    }

    private void OnPerformSkillStart(int position)
    {
        // The event reports every skill of the monster, so others are passed over.
        if (position == Position) ShowAura(1);
    }

    private void ShowAura(int part) => Hang(PlayEffect(monster.Position, part: part), monster.mountNode.entityObject);
}

/// <summary>Its bullets grow as they fly.</summary>
public sealed class SkillAlone4020 : SkillAloneWeapon
{
    /// <summary>
    /// Bullets of this monster in flight. OnBulletSpawn adds to it, and OnUpdate drops those that
    /// ended or changed hands.
    /// </summary>
    private readonly List<BulletBase> bulletList = [];
    private float bulletSizeMin;
    private float bulletSizeMax;

    protected override void OnInstall()
    {
        (bulletSizeMin, bulletSizeMax) = (EffectArgs.Float(1), EffectArgs.Float(2));
        base.OnInstall();
        BulletManager.Event_OnBulletSpawn += OnBulletSpawn;
        Updater.AddUpdate(ClassName, OnUpdate);
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        BulletManager.Event_OnBulletSpawn -= OnBulletSpawn;
        Updater.RemoveUpdate(ClassName, OnUpdate);
    }

    private void OnBulletSpawn(EntityBase shooter, BulletBase bullet)
    {
        // Only bullets of this monster and this weapon count. One reused before OnUpdate dropped
        // it is still listed, and must not be entered twice.
        if (shooter == entity && bullet.bulletID == weapon.weaponTableData.BulletID && !bulletList.Contains(bullet)) bulletList.Add(bullet);
    }

    private void OnUpdate(float delta)
    {
        // Runs backwards, so that removing an entry doesn't shift those still to be visited.
        for (var i = bulletList.Count - 1; i >= 0; i--)
        {
            var bullet = bulletList[i];
            // Back in the pool, it may fly for somebody else by now.
            if (!bullet.IsAlive() || bullet.BulletState == BulletState.Destroy || bullet.Shooter != entity)
            {
                bulletList.RemoveAt(i);
                continue;
            }
            // The share of the way flown, from 0 to 1. Sizes 1 and 3 give 2 at half the distance.
            // Without a maximum distance the bullet has its full size at once and nothing is
            // divided by zero.
            var flown = bullet.MaxDistance > 0 ? Math.Clamp(bullet.MovedDistance / bullet.MaxDistance, 0, 1) : 1;
            bullet.Transform.LocalScale = new(bulletSizeMin + (bulletSizeMax - bulletSizeMin) * flown);
        }
    }
}

/// <summary>Goes on until its bullets have lived their time, also if some of that passes in a pause.</summary>
public sealed class SkillAlone4021 : SkillAloneWeapon
{
    private const int Position = 2;

    private readonly ActionManager actionManager = new();

    protected override void OnInstall()
    {
        base.OnInstall();
        actionManager.Init(false);
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        actionManager.DeInit();
    }

    protected override void OnTrigger()
    {
        base.OnTrigger();
        var row = weapon.weaponTableData;
        // Both times are in milliseconds: 1000 and 2000 end the skill 3 seconds after the trigger.
        actionManager.AddActionIgnoreWaitDelegate((row.BulletFlyTime + row.BulletAliveTime) / 1000f, () => EndSkill(Position));
    }

    /// <summary>
    /// Left empty, so that the last shot ends nothing: the delay from OnTrigger does that.
    /// </summary>
    protected override void OnLastShot()
    {
    }
}
