namespace GameFramework;

/// <summary>Fans of flying swords into several directions.</summary>
public sealed class MowHeroSkill_AnemoSword : MowHeroSkill
{
    public override void UseSkill()
    {
        base.UseSkill();
        for (var volley = 0; volley < matchSkill.SkillNum; volley++)
        {
            // Whole degrees between the volleys.
            var angle = HeroAngle + 360 / matchSkill.SkillNum * volley - matchSkill.IntervalAngle * (matchSkill.SkillNum2 - 1) * 0.5f;
            for (var i = 0; i < matchSkill.SkillNum2; i++)
                Spawn(goUse, Here, ToolsUtil.GetDirection(angle + matchSkill.IntervalAngle * i));
        }
    }
}
