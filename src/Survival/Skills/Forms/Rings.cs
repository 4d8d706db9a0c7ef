namespace GameFramework;

/// <summary>Projectiles into all directions at once, the first where the hero looks.</summary>
public abstract class ProjectileRing : MowHeroSkill
{
    /// <summary>How far from the hero they begin.</summary>
    protected virtual float Distance => 0;

    protected virtual float IntervalAngle => 360f / matchSkill.SkillNum;

    public override void UseSkill()
    {
        base.UseSkill();
        for (var i = 0; i < matchSkill.SkillNum; i++)
        {
            var direction = ToolsUtil.GetDirection(HeroAngle + IntervalAngle * i);
            Spawn(goUse, Here + direction * Distance, direction);
        }
    }
}

/// <summary>Whirlwinds, over the arc that the level gives.</summary>
public sealed class MowHeroSkill_AnemoWind : ProjectileRing
{
    protected override float Distance => 2;

    protected override float IntervalAngle => matchSkill.IntervalAngle / matchSkill.SkillNum;
}

/// <summary>Sparks that leap from foe to foe.</summary>
public sealed class MowHeroSkill_ElectroChain : ProjectileRing;

/// <summary>Thunderclouds.</summary>
public sealed class MowHeroSkill_ElectroCloud : ProjectileRing
{
    protected override float Distance => 2;
}

/// <summary>Crackers that seek foes.</summary>
public sealed class MowHeroSkill_PyroBomb : ProjectileRing
{
    protected override float Distance => 0.5f;
}

/// <summary>Burning blades, a whole number of degrees apart.</summary>
public sealed class MowHeroSkill_PyroPichak : ProjectileRing
{
    protected override float IntervalAngle => 360 / matchSkill.SkillNum;
}

/// <summary>Wheels of fire.</summary>
public sealed class MowHeroSkill_PyroRollBall : ProjectileRing
{
    protected override float Distance => 1;
}

/// <summary>Blades that come back.</summary>
public sealed class MowHeroSkill_ToxDartBack : ProjectileRing;
