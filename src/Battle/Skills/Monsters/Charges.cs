/*
 * Gives monsters dashes and leaps with something added at the start or the end. One effect checks
 * the hero in every frame, begins its skill by itself and moves its monster with a tween of its
 * own. The others leave the movement to a base class and hook into its trigger or its completion,
 * where they show effects, count dashes or end the skill. Attributes and effects taken at the
 * trigger are given back at the end and on uninstall.
 */
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Rushes at a hero who is weak and poisoned, and bites as hard as it can.</summary>
public sealed class SkillAlone4008 : SkillAloneWatchfulBase
{
    private const int Position = 0;
    private const string HeadShot = "HeadShot%";
    private const long Surely = 10000;

    private float killHPPercent;
    private float rushBiteSpeed;
    private Tween? sprintTweener;

    protected override void OnInstall()
    {
        (killHPPercent, rushBiteSpeed) = (EffectArgs.Int(0) / 100f, EffectArgs.Float(1));
        // The base call registers OnUpdate, so the threshold and the speed are set before it.
        base.OnInstall();
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        // Updates have stopped by now; a rush under way still holds the attribute, and StopRush
        // takes it back.
        StopRush();
    }

    protected override void OnUpdate(float delta)
    {
        if (BattleManager.HeroEntity is { entityData: { } hero } && hero.GetHPPercent() <= killHPPercent && hero.HasBuffElement(Element.Poison)) TryPerform(Position);
    }

    protected override void GenerateEarlyWarning(int skillIndex)
    {
        // The way is flattened, so height doesn't count: 12 units at a speed of 6 announce 2
        // seconds.
        RecycleEarlyWarning();
        var goal = monster.attackCtrl.TargetFootPosition;
        var way = (goal - monster.Position) with { Y = 0 };
        Warn(skillIndex, monster.Position, goal, way, way.Length(), way.Length() / rushBiteSpeed);
    }

    protected override void OnTrigger()
    {
        // Ends a rush that still runs, so that the attribute isn't added twice.
        StopRush();
        monster.entityData.ApplyAttributes(HeadShot, Surely);
        var goal = monster.attackCtrl.TargetBodyPosition;
        PlayEffect(goal);
        sprintTweener = monster.Transform.MoveTo(goal, Vector3.Distance(goal, monster.Position) / rushBiteSpeed).Ease(Ease.OutCirc).OnEnd(OnRushBiteFinish);
    }

    private void OnRushBiteFinish()
    {
        StopRush();
        EndSkill(Position);
    }

    /// <summary>
    /// The tween also serves as the sign that the attribute is applied. It is cleared before the
    /// subtraction, so a second call returns at once and each rush is paid back only once.
    /// </summary>
    private void StopRush()
    {
        if (sprintTweener == null) return;
        sprintTweener.Kill();
        sprintTweener = null;
        monster.entityData.ApplyAttributes(HeadShot, -Surely, true);
    }
}

/// <summary>Dashes several times, and aims anew before each.</summary>
public sealed class SkillAlone4017 : SkillAloneSprint
{
    private const int Position = 1;

    /// <summary>
    /// Dashes made in the current use of the skill; OnTriggerFinish sets it back to zero for the
    /// next use.
    /// </summary>
    private int sprintCount;
    private int sprintMaxCount;
    private SceneObject? skillEffect;

    protected override void OnInstall()
    {
        sprintMaxCount = EffectArgs.Int(1);
        base.OnInstall();
        monster.Event_OnPerformSkillFinish += OnPerformSkillFinish;
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        monster.Event_OnPerformSkillFinish -= OnPerformSkillFinish;
        Return(ref skillEffect);
    }

    protected override void OnTrigger()
    {
        base.OnTrigger();
        Return(ref skillEffect);
        skillEffect = PlayEffect(monster.Position, autoRecycle: false);
        Hang(skillEffect, monster.mountNode.entityObject);
        sprintCount++;
    }

    /// <summary>
    /// With a maximum of 3, the counts 1 and 2 ask for another dash, and 3 ends the series.
    /// </summary>
    protected override bool OnGetSkillTriggerFinish() => sprintCount >= sprintMaxCount;

    protected override void OnTriggerFinish()
    {
        sprintCount = 0;
        Return(ref skillEffect);
    }

    // As a second skill it shows its aura only while it dashes.
    private void OnPerformSkillFinish(int position)
    {
        if (position == Position) Return(ref skillEffect);
    }
}

/// <summary>Ends its dash with an impact.</summary>
public sealed class SkillAlone4024 : SkillAloneSprint
{
    protected override void OnSprintComplete()
    {
        EndSkill(0);
        PlayEffect(monster.GetBulletSpawnNode(0).Position);
    }
}

/// <summary>Lands with an impact.</summary>
public sealed class SkillAloneLanding : SkillAloneJump
{
    protected override void OnJumpComplete()
    {
        EndSkill(0);
        PlayEffect(monster.Position);
    }
}
