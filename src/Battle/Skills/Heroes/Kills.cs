/*
 * Effects that answer a kill by their unit. The base hooks the unit's kill event on install and
 * hands the fallen one to OnKillEntity, where subclasses leave a cloud, set off a burst, throw
 * splinters or spread a debuff. Subclasses that need numbers or a weapon get them ready before
 * they call base.OnInstall, since kills can arrive from then on. Clouds and the splinter weapon
 * outlast a single kill, so their skills give them back on uninstall.
 */
namespace GameFramework;

/// <summary>Acts whenever its unit has defeated another one.</summary>
public abstract class SkillAloneKillBase : SkillAloneHeroBase
{
    protected override void OnInstall() => entity.Event_OnKillEntity += OnKill;

    protected override void OnUninstall() => entity.Event_OnKillEntity -= OnKill;

    protected abstract void OnKillEntity(EntityBase killed);

    private void OnKill(EntityBase killed)
    {
        // IsAlive is asked of scene objects and transforms too, so it tells whether the object
        // still exists, not whether it has health left.
        if (killed.IsAlive()) OnKillEntity(killed);
    }
}

/// <summary>Leaves a cloud where a foe fell. What the cloud does is the business of its template, named like the effect.</summary>
public sealed class SkillAlone1003 : SkillAloneKillBase
{
    private readonly List<SkillCreateBase> mClouds = [];

    protected override void OnInstall()
    {
        base.OnInstall();
        BattleManager.Event_OnEnterRoom += OnEnterRoom;
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        BattleManager.Event_OnEnterRoom -= OnEnterRoom;
        ClearClouds();
    }

    protected override void OnKillEntity(EntityBase killed)
    {
        if (GameLogic.GetInstance(ClassName)?.GetComponent<SkillCreateBase>() is not { } cloud) return;
        cloud.Transform.Position = killed.Position;
        // Listed and given its callback before Init, so that CloudTimeOver finds the cloud
        // whenever its time ends.
        mClouds.Add(cloud);
        cloud.SetTimeCallback(CloudTimeOver);
        cloud.Init(entity, SkillArgs);
    }

    private void CloudTimeOver(SkillCreateBase cloud)
    {
        // Remove fails for a cloud that ClearClouds has already dropped, so a late callback does
        // not deinit it a second time.
        if (mClouds.Remove(cloud)) cloud.Deinit();
    }

    private void OnEnterRoom(Room room) => ClearClouds();

    private void ClearClouds()
    {
        foreach (var cloud in mClouds)
            cloud.Deinit();
        mClouds.Clear();
    }
}

/// <summary>The fallen burst, and strike or weaken whoever stands near.</summary>
/// <param name="hasStrength">Whether the skill says how hard.</param>
public sealed class SkillAloneBurst(bool hasStrength) : SkillAloneKillBase
{
    private readonly List<SkillAloneAttrGoodBase> goods = [];
    private float[] strength = [];

    protected override void OnInstall()
    {
        if (hasStrength) strength = [SkillArgs.Float(0)];
        base.OnInstall();
    }

    protected override void OnKillEntity(EntityBase killed)
    {
        // If no effect comes back, the list stays empty and the loop does nothing; without this,
        // the parts of the previous burst would be started again.
        goods.Clear();
        SoundSystem.PlayPerformSkillSound(ClassID);
        VFXSystem.PlayLegacySkillEffect(ClassName, killed.Position)?.GetComponentsInTree(goods, includeInactive: true);
        foreach (var good in goods)
            good.Init(entity, strength);
    }
}

/// <summary>The fallen throw splinters in all directions.</summary>
public sealed class SkillAlone1029 : SkillAloneKillBase
{
    private const int Weapon = 2000001;
    private const int Splinters = 8;

    private readonly HeroWeapon weapon = new();
    private float percent;

    protected override void OnInstall()
    {
        percent = SkillArgs.Float(0);
        weapon.Init(entity, Weapon);
        base.OnInstall();
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        weapon.DeInit();
    }

    protected override void OnKillEntity(EntityBase killed)
    {
        for (var i = 0; i < Splinters; i++)
        {
            // Steps of 45 degrees: i = 0 gives 0, i = 2 gives 90 and i = 7 gives 315.
            var angle = 360f / Splinters * i;
            if (Fire(weapon, angle) is not { } splinter) return;
            StartOver(splinter, killed.Position);
            // Aims one unit further along the angle, counted from where the splinter now is, so
            // StartOver has to come first.
            splinter.SetTargetPosition(splinter.Transform.Position + Towards(angle), 0, 0);
            splinter.AddCanNotHit(killed);
            splinter.BulletAttributeData.AddAttackDecay(percent);
        }
    }
}

/// <summary>The fallen pass a debuff on.</summary>
public sealed class SkillAlone1064 : SkillAloneKillBase
{
    private float range;
    private int debuffid;

    protected override void OnInstall()
    {
        // Unless both numbers can be read, it does not listen for kills at all.
        if (SkillArgs.TryFloat(0, out range) && SkillArgs.TryInt(1, out debuffid)) base.OnInstall();
    }

    protected override void OnKillEntity(EntityBase killed)
    {
        foreach (var near in EntityManager.GetRoundEntities(killed, range, false))
            near.AddBuff(debuffid, entity, 1);
    }
}
