/*
 * UseSkill books every segment of every line in advance, and Fire places each one when its time
 * comes. The lines are spread evenly over the full circle, starting at the hero's angle. Angle and
 * origin are stored in the shot, so a line stays straight while the hero moves on.
 */
namespace GameFramework;

/// <summary>Lines that grow outwards from where the hero stood.</summary>
public abstract class SkillLines : MowHeroSkill
{
    private const int Segments = 6;
    private const float IntervalTime = 0.1f;
    private const float StartDistance = 1;

    /// <summary>Between two segments of the template's own size.</summary>
    protected abstract float IntervalDistance { get; }

    public override void UseSkill()
    {
        base.UseSkill();
        for (var line = 0; line < matchSkill.SkillNum; line++)
            for (var i = 0; i < Segments; i++)
                FireAfter(IntervalTime * i, new(i, HeroAngle + 360f / matchSkill.SkillNum * line, Here));
    }

    protected override void Fire(in Shot shot)
    {
        if (goUse == null) return;
        var direction = ToolsUtil.GetDirection(shot.Angle);
        // At a template scale of 1 and an IntervalDistance of 1.5, segment 2 lies 1 + 1.5 * 2 = 4
        // units out.
        Spawn(goUse, shot.From + direction * (StartDistance + IntervalDistance * goUse.Transform.LocalScale.X * shot.Index), direction);
    }
}

/// <summary>Ice spikes.</summary>
public sealed class MowHeroSkill_CryoBone : SkillLines
{
    protected override float IntervalDistance => isSuper ? 1 : 0.9f;
}

/// <summary>Burning ground.</summary>
public sealed class MowHeroSkill_PyroPath : SkillLines
{
    protected override float IntervalDistance => 1.5f;
}
