/*
 * Adds extra bullets or healing to what a unit's attacks and hits already do. The attack skills
 * subscribe OnAttack on install and drop it on uninstall; a subclass with arguments reads them
 * first and calls the base last, so that no attack finds them unset. The spark skill listens to a
 * hit event instead, and the splinter skill only registers data with the unit and handles no
 * event.
 */
namespace GameFramework;

/// <summary>Acts whenever its unit attacks.</summary>
public abstract class SkillAloneAttackBase : SkillAloneHeroBase
{
    protected float Facing => Utils.GetAngle(entity.Transform.Forward);

    protected override void OnInstall() => entity.Event_OnAttack += OnAttack;

    protected override void OnUninstall() => entity.Event_OnAttack -= OnAttack;

    protected abstract void OnAttack();
}

/// <summary>Two arrows fly beside each shot.</summary>
public sealed class SkillAlone1046 : SkillAloneAttackBase
{
    private const int Arrow = 3014;

    private float share;

    protected override void OnInstall()
    {
        share = ReadShare();
        base.OnInstall();
    }

    protected override void OnAttack()
    {
        // A right angle to the facing gives the sideways step; the sides -1 and 1 mirror it, while
        // both arrows fly straight along the facing.
        var aside = Towards(Facing + 90);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            if (Fire(Arrow, Facing) is not { } arrow) continue;
            StartOver(arrow, entity.Position + aside * side);
            arrow.BulletAttributeData.AddAttackDecay(share);
        }
    }
}

/// <summary>Two shots fly backwards with each attack.</summary>
public sealed class SkillAlone1074 : SkillAloneAttackBase
{
    private const int Shot = 3006;

    protected override void OnAttack()
    {
        // Drawn before the target test, so a random number is used up even without a target. An
        // offset of 170 sends the shots 10 degrees to either side of straight back.
        var offset = GameLogic.Random(160, 180);
        if (entity.AttackTarget == null) return;
        Fire(Shot, Facing + offset);
        Fire(Shot, Facing - offset);
    }
}

/// <summary>A companion whose attacks now and then heal its owner.</summary>
public sealed class SkillAlone1083 : SkillAloneAttackBase
{
    private float ratio;
    private float hppercent;
    private EntityBase? mParent;

    protected override void OnInstall()
    {
        // With anything but two readable numbers the skill stays idle, as it does on a unit
        // without a parent. Removing a handler that was never added does nothing, so OnUninstall
        // needs no test.
        if (SkillArgs.Length != 2 || !SkillArgs.TryFloat(0, out ratio) || !SkillArgs.TryFloat(1, out hppercent)) return;
        mParent = (entity as EntityBabyBase)?.parent;
        if (mParent != null) base.OnInstall();
    }

    protected override void OnAttack()
    {
        // The ratio is in percent: at 30, about three attacks in ten heal. The invariant format
        // keeps a decimal point in the text whatever the system's language.
        if (mParent.IsAlive() && !mParent.ShouldDie() && GameLogic.Random(0f, 100f) < ratio)
            mParent.entityData.ApplyAttributes(FormattableString.Invariant($"HPRecoverFixed% + {hppercent}"), false);
    }
}

/// <summary>Every hit sends a spark on to another foe.</summary>
public sealed class SkillAlone1072 : SkillAloneHeroBase
{
    private const int Spark = 3013;
    private const float Reach = 10;

    private float hitratio;

    protected override void OnInstall()
    {
        hitratio = SkillArgs.Float(0);
        // A count rather than a switch: each install adds 1 and must be matched by the -1 on
        // uninstall.
        entity.entityData.Modify_Light45(1);
        entity.Event_OnLight45 += OnLight45;
    }

    protected override void OnUninstall()
    {
        entity.entityData.Modify_Light45(-1);
        entity.Event_OnLight45 -= OnLight45;
    }

    private void OnLight45(EntityBase hit)
    {
        if (!hit.IsAlive() || Fire(Spark, 0) is not { } spark) return;
        // The spark starts at the position of the unit just hit, so it must be barred from
        // striking that one again.
        spark.AddCanNotHit(hit);
        // Splinters send sparks: if sparks burst into splinters, too, there would be no end to it.
        spark.hitCreateEnabled = false;
        spark.BulletAttributeData.SetAttack(AttackTimes(hitratio));
        StartOver(spark, hit.Position);
        // With no other unit within reach the spark is not taken back; it just gets no target and
        // no new aim.
        if (EntityManager.GetNearEntity(hit, Reach, true) is not { } next) return;
        spark.SetTargetPosition(next.Position, 0, 0);
        spark.target = next;
    }
}

/// <summary>Every hit of the unit's bullets throws two splinters aside.</summary>
public sealed class SkillAlone1028 : SkillAloneBase
{
    private const int Weapon = 2000001;

    /// <summary>
    /// One object for the life of the skill, because uninstalling has to hand over the same one
    /// that was added.
    /// </summary>
    private readonly HitCreateBulletData hitCreateBulletData = new() { bulletCount = 2, weapon = new HeroWeapon() };

    protected override void OnInstall()
    {
        hitCreateBulletData.damagePercent = SkillArgs.Float(0);
        hitCreateBulletData.weapon!.Init(entity, Weapon);
        entity.entityData.AddHitCreateBulletData(hitCreateBulletData);
    }

    protected override void OnUninstall()
    {
        // Taken from the unit before its weapon closes, so that no hit can call on a closed
        // weapon.
        entity.entityData.RemoveHitCreateBulletData(hitCreateBulletData);
        hitCreateBulletData.weapon!.DeInit();
    }
}
