namespace GameFramework;

/// <summary>Blades that burst on the first they touch: all at once, or one after another where the hero looks.</summary>
public sealed class MowHeroSkill_ToxCrossBlade : MowHeroSkill
{
    private const float StartDistance = 0.2f;

    public override void UseSkill()
    {
        base.UseSkill();
        for (var i = 0; i < matchSkill.SkillNum; i++)
            if (matchSkill.IntervalTime > 0) FireAfter(matchSkill.IntervalTime * i, new(i, float.NaN, default));
            else Fire(new(i, HeroAngle + matchSkill.IntervalAngle / matchSkill.SkillNum * i, default));
    }

    protected override void Fire(in Shot shot)
    {
        var direction = ToolsUtil.GetDirection(float.IsNaN(shot.Angle) ? HeroAngle : shot.Angle);
        Spawn(goUse, Here + direction * StartDistance, direction);
    }
}
