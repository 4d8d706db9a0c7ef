/*
 * Flies straight out until it is more than MaxDistance from the hero, then steers at the hero's
 * current position each frame and ends within MinDistance.
 */
namespace GameFramework;

/// <summary>Flies out and comes back to the hero's hand.</summary>
public sealed class Bullet_ToxDartBack : Bullet
{
    private const float MaxDistance = 8;
    private const float MinDistance = 0.2f;

    private bool isBack;

    [Authored] public float FlySpeed { get; set; } = 10;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        isBack = false;
        Fly(direction, FlySpeed);
    }

    protected override void OnFly()
    {
        // Without a hero it neither turns round nor ends here, but keeps its last velocity.
        if (MowPlayer.Default is not { } hero) return;
        var way = hero.Transform.Position.Flat() - Here;
        if (!isBack)
        {
            isBack = way.Length() > MaxDistance;
            return;
        }
        if (rigid2D != null) rigid2D.Velocity = ToolsUtil.Unit(way) * FlySpeed;
        if (way.Length() < MinDistance) End();
    }
}
