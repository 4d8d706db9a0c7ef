/*
 * Strengthens a monster, or weakens the hero against it, and shows an aura meanwhile. One effect
 * lasts as long as its buff, one waits for low health and fires once, and one climbs in steps with
 * the time since it was installed. The two that watch decide in OnUpdate whether to use the skill,
 * and only OnTrigger applies the result. Each keeps its aura in skillEffect and returns the old
 * one before it takes another.
 */
namespace GameFramework;

/// <summary>Strengthens itself for as long as the buff lasts.</summary>
public sealed class SkillAlone4010 : SkillAloneMonsterBase
{
    private readonly ActionManager actionManager = new();
    private BuffTableData buff = null!;
    private SceneObject? skillEffect;

    protected override void OnInstall()
    {
        base.OnInstall();
        // A missing row stops the installation here, so OnTrigger can rely on the buff.
        buff = TableDataSystem.GetSingleBuffTableData(EffectArgs.Int(0)) ?? throw new ArgumentException("there is no such buff");
        actionManager.Init(false);
    }

    protected override void OnUninstall()
    {
        // Drops the waiting BuffEnd, which would otherwise end a skill for an effect that is gone.
        actionManager.DeInit();
        Return(ref skillEffect);
    }

    protected override void OnTrigger()
    {
        Return(ref skillEffect);
        skillEffect = PlayEffect(monster.Position, autoRecycle: false);
        Hang(skillEffect, monster.mountNode.entityObject);
        monster.AddBuff(buff.ID, monster, 1);
        // The time of the buff is in milliseconds: 5000 ends the skill after 5 seconds.
        actionManager.AddActionWaitDelegate(buff.Time / 1000f, BuffEnd);
    }

    private void BuffEnd()
    {
        EndSkill(2);
        Return(ref skillEffect);
    }
}

/// <summary>Flies into a rage, once, when it is hurt.</summary>
public sealed class SkillAlone4016 : SkillAloneWatchfulBase
{
    private int rageBuffID;
    private float hpThreshold;
    private float loopTime;
    /// <summary>
    /// Set in OnTrigger and not when the skill is asked for, so a refused attempt is repeated in a
    /// later frame. It is not cleared again, which makes the rage happen once.
    /// </summary>
    private bool isRageBuffAdd;
    private SceneObject? skillEffect;
    private DelayAction? roar;

    protected override void OnInstall()
    {
        (rageBuffID, hpThreshold, loopTime) = (EffectArgs.Int(0), EffectArgs.Int(1) / 100f, EffectArgs.Seconds(2));
        base.OnInstall();
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        // The timer holds a call to EndSkill that must not outlive the effect.
        Timer.Remove(roar);
        Return(ref skillEffect);
    }

    protected override void OnUpdate(float delta)
    {
        if (!isRageBuffAdd && monster.entityData.GetHPPercent() <= hpThreshold) TryPerform(0);
    }

    protected override void OnTrigger()
    {
        Return(ref skillEffect);
        skillEffect = PlayEffect(monster.Position, autoRecycle: false);
        Hang(skillEffect, monster.mountNode.bodyCenter);
        isRageBuffAdd = true;
        monster.AddBuff(rageBuffID, monster, 1);
        roar = Timer.AddDelayFunc(loopTime, () => EndSkill(0), isRealTime: false);
    }
}

/// <summary>Has the hero take more and more damage from bosses, the longer the fight lasts.</summary>
public sealed class SkillAlone4019 : SkillAloneWatchfulBase
{
    private const int StrongestAura = 2;

    private float startTime;
    /// <summary>
    /// The percentage that the steps begun so far add up to; OnUpdate compares it with what the
    /// elapsed time allows.
    /// </summary>
    private int damageIncrease;
    private int damageIncreaseDelta;
    private int damageIncreaseValue;
    private int damageIncreaseMax;
    private int effectIndex;
    /// <summary>
    /// The percentage passed on to Strengthen so far. Uninstalling subtracts just this sum, however
    /// far the steps have come.
    /// </summary>
    private int given;
    private SceneObject? skillEffect;

    protected override void OnInstall()
    {
        (damageIncreaseDelta, damageIncreaseValue, damageIncreaseMax) = (Math.Max(EffectArgs.Int(0), 1), EffectArgs.Int(1), EffectArgs.Int(2));
        startTime = Updater.AliveTime;
        base.OnInstall();
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        Strengthen(-given);
        Return(ref skillEffect);
    }

    // Neither its rest nor anything else holds it up, only a movement that can't be broken off.
    protected override void OnUpdate(float delta)
    {
        // With a step every 10 seconds, 5 percent each and at most 20, 25 seconds give 2 steps and
        // allow 10. If only 5 is reached, one more step begins; steps that were held up follow one
        // by one.
        var steps = (int)((Updater.AliveTime - startTime) / damageIncreaseDelta);
        // TryPerformSkill stands last because it starts the skill: it may run only when a step is
        // due and the monster lives.
        if (Math.Min(damageIncreaseValue * steps, damageIncreaseMax) <= damageIncrease || monster.ShouldDie() || !monster.monsterAI.TryPerformSkill(0)) return;
        damageIncrease = Math.Min(damageIncrease + damageIncreaseValue, damageIncreaseMax);
        effectIndex = Math.Min(effectIndex + 1, StrongestAura);
    }

    protected override void OnTrigger()
    {
        ShowAura();
        Strengthen(damageIncreaseValue);
        GameLogic.CreateFloatingText(null, monster, new HitStruct { type = HitType.DamageIncrease, real_hit = damageIncreaseValue });
        EndLoop();
        if (damageIncrease == damageIncreaseMax) Return(ref skillEffect);
    }

    // The attribute is the hero's: what stayed on it would strengthen the next boss.
    private void Strengthen(int percent)
    {
        given += percent;
        // The sign is turned and the percentage scaled by 100: a step of 5 changes the value by
        // -500, and taking it back adds 500.
        BattleManager.HeroEntity?.entityData.attribute.HitFromBoss.UpdateValuePercent(-100 * percent);
    }

    private void ShowAura()
    {
        // An aura that already shows the right part stays, so it doesn't start over with each step
        // after the strongest is reached.
        if (skillEffect?.Name == $"SkillEffect_{ClassID}_{effectIndex}") return;
        Return(ref skillEffect);
        skillEffect = PlayEffect(monster.Position, autoRecycle: false, part: effectIndex);
        if (skillEffect != null) GameTools.SetParentNormal(skillEffect.Transform, monster.mountNode.bodyCenter);
    }
}
