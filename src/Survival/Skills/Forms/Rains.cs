/*
 * UseSkill books SkillNum falls, IntervalTime apart, and Fire picks the place for each only when
 * it is due. So every fall goes by where the hero and the foes are by then. The shot carries no
 * data, since Fire reads none.
 */
namespace GameFramework;

/// <summary>Something falls onto the nearest foes, one place after another.</summary>
public abstract class SkillRain : MowHeroSkill
{
    private const float Reach = 8;
    private const float Scatter = 0.5f;
    private const float IntervalTime = 0.5f;

    private static readonly float[] ScaleList = [0.5f, 0.6f, 0.7f, 0.8f, 0.9f, 1];

    public override void UseSkill()
    {
        base.UseSkill();
        for (var i = 0; i < matchSkill.SkillNum; i++)
            FireAfter(IntervalTime * i, default);
    }

    protected override void Fire(in Shot shot)
    {
        // With nobody within Reach it falls around the hero instead.
        var place = SkillTargets.Nearest(Here) is { } enemy && Vector2.Distance(enemy.Transform.Position.Flat(), Here) < Reach
            ? enemy.Transform.Position.Flat()
            : Here;
        // Up to 0.5 on each axis, so at most about 0.7 from the chosen place.
        place += new Vector2(Chance.Range(-Scatter, Scatter), Chance.Range(-Scatter, Scatter));
        if (Spawn(goUse, place, Vector2.UnitY) is not FallingZone zone) return;
        zone.Skill = this;
        zone.Transform.LocalScale = new(OfLevel(ScaleList));
    }
}

/// <summary>Hail.</summary>
public sealed class MowHeroSkill_CryoArrowRain : SkillRain;

/// <summary>Burning arrows.</summary>
public sealed class MowHeroSkill_PyroArrowRain : SkillRain;

/// <summary>Stars.</summary>
public sealed class MowHeroSkill_PyroStone : SkillRain;
