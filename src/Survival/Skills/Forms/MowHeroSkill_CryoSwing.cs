namespace GameFramework;

/// <summary>Blades of ice that sweep from one side to the other.</summary>
public sealed class MowHeroSkill_CryoSwing : MowHeroSkill
{
    private const float IntervalTime = 0.05f;

    private static readonly float[] ArcList = [120, 180, 240, 300, 360, 360];

    public override void UseSkill()
    {
        base.UseSkill();
        var (count, arc) = (matchSkill.SkillNum, OfLevel(ArcList));
        // A single blade goes where the hero looks.
        var (start, step) = count > 1 ? (HeroAngle - arc * 0.5f, arc / (count - 1)) : (HeroAngle, 0);
        for (var i = 0; i < count; i++)
            FireAfter(IntervalTime * i, new(i, start + step * i, Here));
    }

    protected override void Fire(in Shot shot) => Spawn(goUse, shot.From, ToolsUtil.GetDirection(shot.Angle));
}
