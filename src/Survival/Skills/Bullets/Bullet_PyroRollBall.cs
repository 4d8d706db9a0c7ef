namespace GameFramework;

/// <summary>Rolls slowly and sprays fire all around, one turn a second.</summary>
public sealed class Bullet_PyroRollBall : Bullet
{
    private const float Seconds = 4;
    private const float TurnSeconds = 1;

    private static readonly int[] BulletNumber = [4, 8, 16, 16, 16, 32];

    private int fired;

    /// <summary>A spoke.</summary>
    [Authored] public SceneObject? GoBullet { get; set; }

    [Authored] public float FlySpeed { get; set; } = 1;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        fired = 0;
        if (rigid2D != null) rigid2D.Velocity = direction * FlySpeed;
    }

    protected override void OnFly()
    {
        var count = OfLevel(BulletNumber);
        // Whole degrees between the spokes, counted from straight up.
        for (; fired < count * (Seconds / TurnSeconds) && Age >= fired * TurnSeconds / count; fired++)
            Spawn(GoBullet, Here, ToolsUtil.GetDirection(360 / count * (fired % count)), matchSkill);
        if (Age >= Seconds) End();
    }
}
