namespace GameFramework;

/// <summary>Changes its unit when it comes, and back when it goes.</summary>
/// <param name="change">Takes the unit, 1 or -1, the skill's numbers and the effect's.</param>
internal sealed class SkillAloneChange(Action<EntityBase, int, string[], string[]> change) : SkillAloneBase
{
    protected override void OnInstall() => change(entity, 1, SkillArgs, EffectArgs);

    protected override void OnUninstall() => change(entity, -1, SkillArgs, EffectArgs);
}

/// <summary>Has no more than the attributes of its row.</summary>
internal sealed class SkillAloneAttributes : SkillAloneBase;
