/*
 * Flies at its row's speed while its scale eases from StartScale to SkillScale over GrowSeconds.
 */
namespace GameFramework;

/// <summary>A flying sword that grows as it leaves the hero.</summary>
public sealed class Bullet_AnemoSword : Bullet
{
    private const float GrowSeconds = 0.5f;
    private const float StartScale = 0.1f;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        Fly(direction, row.FlySpeed);
        Transform.LocalScale = new(StartScale);
    }

    protected override void OnFly()
    {
        // The added frame lets a step at or past GrowSeconds still run, so the scale ends exactly
        // on SkillScale.
        if (Age < GrowSeconds + Clock.Delta)
        {
            var left = 1 - Math.Min(1, Age / GrowSeconds);
            Transform.LocalScale = new(float.Lerp(StartScale, matchSkill.SkillScale, 1 - left * left));
        }
        KeepWithin(matchSkill.Distance);
    }
}
