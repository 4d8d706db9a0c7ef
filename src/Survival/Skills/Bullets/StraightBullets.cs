namespace GameFramework;

/// <summary>Flies straight on through everybody until it is far from the hero.</summary>
public abstract class StraightBullet : Bullet
{
    [Authored] public float FlySpeed { get; set; } = 8;

    protected abstract float MaxDistance { get; }

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        Fly(direction, FlySpeed);
    }

    protected override void OnFly() => KeepWithin(MaxDistance);
}

/// <summary>A snowball.</summary>
public sealed class Bullet_CryoBall : StraightBullet
{
    protected override float MaxDistance => 15;
}

/// <summary>A blade of ice.</summary>
public sealed class Bullet_CryoSwing : StraightBullet
{
    protected override float MaxDistance => 15;
}

/// <summary>A spoke of a wheel of fire.</summary>
public sealed class Bullet_PyroRollBallTwo : StraightBullet
{
    protected override float MaxDistance => 20;
}
