using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Where something falls: harmless until it lands, then it hits whoever is there or comes.</summary>
public sealed class FallingZone : Bullet
{
    private const float DelaySkillTime = 0.75f;
    private const float SkillDuration = 2;

    /// <summary>Whose present level counts.</summary>
    public MowHeroSkill? Skill { get; set; }

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        if (collider2d != null) collider2d.Enabled = false;
    }

    protected override void OnEntered(PlaneCollider other) => Strike(other, Skill?.matchSkill ?? matchSkill);

    protected override void OnFly()
    {
        if (Age >= SkillDuration) End();
        else if (Age >= DelaySkillTime && collider2d != null) collider2d.Enabled = true;
    }
}
