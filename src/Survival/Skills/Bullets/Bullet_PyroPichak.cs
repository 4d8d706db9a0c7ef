namespace GameFramework;

/// <summary>Goes through everybody, as far and as long as its level says.</summary>
public sealed class Bullet_PyroPichak : Bullet
{
    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        Fly(direction, Math.Max(0, row.FlySpeed));
        Transform.LocalScale = new(row.SkillScale);
    }

    protected override void OnFly()
    {
        if (matchSkill.Duration > 0 && Age >= matchSkill.Duration) End();
        else if (matchSkill.Distance > 0) KeepWithin(matchSkill.Distance);
    }
}
