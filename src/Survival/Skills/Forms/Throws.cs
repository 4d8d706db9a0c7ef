namespace GameFramework;

/// <summary>Things thrown around one after another, from where the hero stood.</summary>
public abstract class SkillThrows : MowHeroSkill
{
    private const float IntervalTime = 0.2f;

    public override void UseSkill()
    {
        base.UseSkill();
        for (var i = 0; i < matchSkill.SkillNum; i++)
            FireAfter(IntervalTime * i, new(i, HeroAngle + 360f / matchSkill.SkillNum * i, Here));
    }

    protected override void Fire(in Shot shot) => Spawn(goUse, shot.From, ToolsUtil.GetDirection(shot.Angle));
}

/// <summary>Lamps of burning oil.</summary>
public sealed class MowHeroSkill_PyroTrap : SkillThrows;

/// <summary>Puffballs.</summary>
public sealed class MowHeroSkill_ToxBomb : SkillThrows;
