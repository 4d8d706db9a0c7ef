namespace GameFramework;

/// <summary>An effect that only monsters and bosses can have.</summary>
public abstract class SkillAloneMonsterBase : SkillAloneBase
{
    protected EntityMonsterBase monster { get; private set; } = null!;

    /// <summary>Those of the skill, if it has any, so that every boss may have its own weapon or guards.</summary>
    protected override string[] EffectArgs => SkillArgs.Length > 0 ? SkillArgs : base.EffectArgs;

    protected override void OnInstall() => monster = entity as EntityMonsterBase ?? throw new ArgumentException("only monsters can have it");

    /// <summary>Marks the ground until the skill is over, if the effect's row wants that.</summary>
    /// <param name="fallSeconds">How long the unit itself is on its way.</param>
    protected void Warn(int skillIndex, Vector3 from, Vector3 target, Vector3 direction, float length, float fallSeconds)
    {
        // Whoever comes needs as much room as it is wide.
        var kind = SkillAloneTableData.WarningType;
        if (kind is { id: >= 1 }) kind = new(kind.id, MathF.Max(kind.value, 2 * monster.BodyRadius));
        if (skillIndex > 0 && EarlyWarning.Lay(kind, from, target, direction, length, WindUp(skillIndex), fallSeconds) is { } mark) warningList.Add(mark);
    }

    /// <returns>Seconds until a skill acts.</returns>
    protected float WindUp(int skillIndex) => monster.animatorCtrl.SecondsOf(AnimationName.SkillPrevs[skillIndex - 1]);

    /// <summary>Ends a skill that goes on until its effect is done.</summary>
    protected void EndSkill(int position) => monster.animatorCtrl.TryPlayAnimation(AnimationName.SkillEnds[position]);

    /// <summary>Ends the skill if its unit would otherwise repeat the movement for ever.</summary>
    protected void EndLoop()
    {
        if (SkillIndex > 0 && monster.animatorCtrl.HasSkillLoop(SkillIndex - 1)) EndSkill(SkillIndex - 1);
    }
}

/// <summary>An effect that watches the fight, and has its unit use the skill by itself.</summary>
public abstract class SkillAloneWatchfulBase : SkillAloneMonsterBase
{
    protected override void OnInstall()
    {
        base.OnInstall();
        Updater.AddUpdate(ClassName, OnUpdate);
    }

    protected override void OnUninstall() => Updater.RemoveUpdate(ClassName, OnUpdate);

    protected abstract void OnUpdate(float delta);

    /// <returns>Whether the skill began. Otherwise one asks again in the next frame.</returns>
    protected bool TryPerform(int position) =>
        !monster.ShouldDie() && monster.monsterAI.CanPerformSkill(position) && monster.monsterAI.TryPerformSkill(position);
}
