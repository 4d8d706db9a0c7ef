/*
 * UseSkill turns the hero to a target and spawns SkillNum projectiles spread evenly around that
 * angle. The cooldown isn't worked out there: OnCreate follows the attack speed rate, and the
 * handler stores the result in curSkillCd.
 */
namespace GameFramework;

/// <summary>A fan of projectiles towards the nearest target; quick hands fire it more often.</summary>
public abstract class AimedFan : MowHeroSkill
{
    private const float IntervalAngle = 22.5f;

    private float curSkillCd;

    protected override float? Cooldown => curSkillCd;

    public override void OnCreate() => MowManager.Data.AddAttackSpeedRate.FollowFromNow(this, OnCalculateCurSkillCd);

    public override void UseSkill()
    {
        base.UseSkill();
        // Must come before HeroAngle is read, or the fan would take the old direction.
        MowPlayer.Default?.AutoAiming();
        // Three projectiles go at -22.5, 0 and 22.5 degrees from the hero's angle.
        var angle = HeroAngle - IntervalAngle * (matchSkill.SkillNum - 1) * 0.5f;
        for (var i = 0; i < matchSkill.SkillNum; i++)
            Spawn(goUse, Here, ToolsUtil.GetDirection(angle + IntervalAngle * i));
    }

    private void OnCalculateCurSkillCd(int rate) =>
        curSkillCd = ConstManager.MowAttributeCalculateRate / (rate + ConstManager.MowAttributeCalculateRate) * matchSkill.Cooldown;
}

/// <summary>Ice arrows.</summary>
public sealed class MowHeroSkill_CryoArrow : AimedFan;

/// <summary>Fireballs.</summary>
public sealed class MowHeroSkill_PyroBall : AimedFan;

/// <summary>Poison darts.</summary>
public sealed class MowHeroSkill_ToxDart : AimedFan;
