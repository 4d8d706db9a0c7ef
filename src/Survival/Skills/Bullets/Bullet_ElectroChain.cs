/*
 * Turns towards the nearest foe after each strike, until the time for its level is up. A timer,
 * nextBounce, also makes it turn without a strike: first shortly after launch, then again whenever
 * a search found nobody.
 */
using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Leaps from foe to foe until its time is over.</summary>
public sealed class Bullet_ElectroChain : Bullet
{
    private const float BounceMinDistance = 1;
    private const float FirstBounce = 0.1f;
    private const float RetrySeconds = 0.05f;

    private static readonly float[] DurationList = [4, 4, 4, 5, 6, 6];

    private float nextBounce;

    [Authored] public float FlySpeed { get; set; } = 12;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        Fly(direction, FlySpeed);
        nextBounce = FirstBounce;
    }

    protected override void OnEntered(PlaneCollider other)
    {
        if (Strike(other, matchSkill) != null) Bounce();
    }

    protected override void OnFly()
    {
        if (Age >= OfLevel(DurationList)) End();
        else if (Age >= nextBounce) Bounce();
    }

    private void Bounce()
    {
        var next = SkillTargets.Nearest(Here, BounceMinDistance);
        // MaxValue switches the timer off, so only the next strike turns it again. Without a foe
        // it keeps its course and searches again RetrySeconds later.
        nextBounce = next == null ? Age + RetrySeconds : float.MaxValue;
        if (next != null) Fly(ToolsUtil.Unit(next.Transform.Position.Flat() - Here), FlySpeed);
    }
}
