/*
 * Attacks that their unit makes by itself, apart from its weapon. Lightning, orb and stars
 * register OnAttack with the clock and keep the index to unregister it; the beam counts its own
 * times in an update, because its line must follow both ends all the time. Lightning and beam send
 * their damage directly, while orb and stars fire bullets that carry it. Apart from the stars,
 * they look for the nearest enemy first and do nothing to anyone if there is none.
 */
namespace GameFramework;

/// <summary>Lightning strikes the nearest enemy again and again.</summary>
public sealed class SkillAlone1042 : SkillAloneHeroBase
{
    private static readonly Vector3 SkyAbove = new(1, 9, 0);

    private float hitratio;
    private float range;
    private long clockindex;

    protected override void OnInstall()
    {
        (var delaytime, hitratio, range) = (SkillArgs.Float(0), SkillArgs.Float(1), SkillArgs.Float(2));
        clockindex = TimeClock.Register(ClassName, delaytime, OnAttack);
    }

    protected override void OnUninstall() => TimeClock.Unregister(clockindex);

    private void OnAttack()
    {
        if (EntityManager.GetNearEntity(entity, range, false) is not { } enemy) return;
        // Read before the hit is sent, so the line is drawn to where the enemy stood when it was
        // struck.
        var struck = enemy.mountNode.bodyCenter.Position;
        SoundSystem.PlayPerformSkillSound(ClassID);
        GameLogic.GetInstance("SkillAlone1042_One")?.GetComponent<LightingLineCtrl>()?.UpdateLine(struck + SkyAbove, struck);
        // Damage is a negative change. AttackTimes rounds up: a ratio of 0.5 and an attack of 75
        // give 37.5, so -38 is sent. It is sent even if the line could not be shown.
        GameLogic.SendHit_Skill(enemy, -AttackTimes(hitratio), entity);
    }
}

/// <summary>A beam burns the nearest enemy.</summary>
public sealed class SkillAlone1043 : SkillAloneBase
{
    private const float FindDelay = 0.5f;
    private const float Range = 10;
    private const int Burn = 1023;

    private float attack_delaytime;
    private float attack_time;
    /// <summary>
    /// Starts full, so that the first update already looks for a target.
    /// </summary>
    private float find_time = FindDelay;
    private float hitratio;
    private EntityBase? target;
    private SceneObject? line;
    private FireLineCtrl? linectrl;
    /// <summary>
    /// Starts as true to match a fresh line, so that a first update without a target switches it
    /// off.
    /// </summary>
    private bool bLineShow = true;

    protected override void OnInstall()
    {
        (attack_delaytime, hitratio) = (SkillArgs.Float(0), SkillArgs.Float(1));
        line = GameLogic.GetInstance("SkillAlone1043_One");
        linectrl = line?.GetComponent<FireLineCtrl>();
        Updater.AddUpdate(ClassName, OnUpdate);
    }

    protected override void OnUninstall()
    {
        Updater.RemoveUpdate(ClassName, OnUpdate);
        if (line.IsAlive()) GameLogic.RecycleInstance(line);
        line = null;
    }

    private void OnUpdate(float delta)
    {
        find_time += delta;
        if (find_time >= FindDelay)
        {
            // The remainder drops whole missed intervals: 1.3 leaves 0.3 after a single search.
            // Between searches the old target is kept, hence the checks below.
            find_time %= FindDelay;
            target = EntityManager.GetNearEntity(entity, Range, false);
        }
        attack_time += delta;
        if (attack_time >= attack_delaytime)
        {
            // The interval is used up even without a target, so hits do not pile up for the next
            // enemy. The cast below cuts off the fraction: 37.5 becomes 37.
            attack_time -= attack_delaytime;
            if (target.IsAlive()) GameLogic.SendHit_Skill(target, -(int)(hitratio * entity.entityData.GetAttackValue()), entity);
        }
        LineShow(target.IsAlive() && !target.ShouldDie());
        // After LineShow the flag equals the test above, so a shown line means that target is not
        // null.
        if (bLineShow) linectrl?.UpdateLine(entity.mountNode.bodyCenter.Position, target!.mountNode.bodyCenter.Position);
    }

    private void LineShow(bool show)
    {
        // Goes on only when the state changes, so sound and Burn do not come again with every
        // update of a lasting beam.
        if (show == bLineShow) return;
        bLineShow = show;
        line?.SetActive(show);
        if (!show) return;
        SoundSystem.PlayPerformSkillSound(ClassID);
        target?.AddBuff(Burn, entity, 1);
    }
}

/// <summary>An orb at the unit's side shoots at the nearest enemy.</summary>
public sealed class SkillAlone1044 : SkillAloneHeroBase
{
    private const int Spark = 3004;
    private const float Range = 100;

    private SceneObject? good;
    private Transform? child;
    private long clockindex;

    protected override void OnInstall()
    {
        var delaytime = SkillArgs.Float(0);
        good = GameLogic.GetInstance(ClassName);
        if (good != null)
        {
            GameTools.SetParentNormal(good.Transform, entity.mountNode.bodyCenter);
            child = TransformUtil.RecursiveFindChild(good.Transform, "child");
        }
        // Registered even if the orb could not be made; sparks then start where Fire puts them.
        clockindex = TimeClock.Register(ClassName, delaytime, OnAttack);
    }

    protected override void OnUninstall()
    {
        TimeClock.Unregister(clockindex);
        good.OrNull()?.Destroy();
        (good, child) = (null, null);
    }

    private void OnAttack()
    {
        // The enemy is sought first, so no spark is fired without a target.
        if (EntityManager.GetNearEntity(entity, Range, false) is not { } enemy || Fire(Spark, 0) is not { } spark) return;
        // Moved to the orb before it gets its aim, so that it is aimed from there.
        if (child.IsAlive()) spark.Transform.Position = child.Position;
        spark.SetTargetPosition(enemy.mountNode.bodyCenter.Position, 0, 0);
        spark.target = enemy;
    }
}

/// <summary>Stars fly anywhere.</summary>
public sealed class SkillAlone1071 : SkillAloneHeroBase
{
    private const int Star = 3012;

    private float hitratio;
    private long clockindex;

    protected override void OnInstall()
    {
        (var delaytime, hitratio) = (SkillArgs.Float(0), SkillArgs.Float(1));
        clockindex = TimeClock.Register(ClassName, delaytime, OnAttack);
    }

    protected override void OnUninstall() => TimeClock.Unregister(clockindex);

    /// <summary>
    /// Needs no enemy, but Fire gives nothing while the unit has no weapon, and then no attack is
    /// set.
    /// </summary>
    private void OnAttack() => Fire(Star, GameLogic.Random(0f, 360f))?.BulletAttributeData.SetAttack(AttackTimes(hitratio));
}
