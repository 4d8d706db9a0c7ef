/*
 * Two bombs share one way of seeking: SeekingBomb launches with its collider off, steers at a
 * randomly chosen foe, and turns the collider on once it is close. From there OnEntered takes
 * over. Bullet_PyroBomb strikes and splits into fragments, while Bullet_PyroBombTwo swaps its
 * projectile object for an effect object whose own collider does the striking. Both also go off
 * when Seconds have passed without a hit.
 */
using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>What seeks one foe at random and can't touch anybody before it has caught it.</summary>
public abstract class SeekingBomb : Bullet
{
    protected const float Seconds = 3;
    private const float Reach = 5;
    private const float MinDistance = 0.2f;

    private MowEnemy? targetEnemy;

    [Authored] public float FlySpeed { get; set; } = 8;

    protected Vector2 Heading { get; private set; }

    /// <summary>Foes that are nearer aren't chosen.</summary>
    protected virtual float Nearest => -1;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        targetEnemy = null;
        // Seek turns the collider on and nothing else here turns it off, so each flight has to
        // start with this.
        if (collider2d != null) collider2d.Enabled = false;
        Fly(Heading = direction, FlySpeed);
    }

    protected void Seek()
    {
        if (MowPlayer.Default == null) return;
        // The fallen go back to their pool, and may come out of it as somebody else.
        if (targetEnemy is not { IsRunning: true, IsLive: true }) targetEnemy = SkillTargets.AnyWithin(Here, Nearest, Reach);
        if (targetEnemy == null) return;
        var way = targetEnemy.Transform.Position.Flat() - Here;
        // Once the collider is on, the bomb keeps its last velocity instead of steering. Without a
        // collider it goes on steering.
        if (way.Length() <= MinDistance && collider2d != null) collider2d.Enabled = true;
        else Fly(Heading = ToolsUtil.Unit(way), FlySpeed);
    }
}

/// <summary>Splits where it hits, or when its time is over.</summary>
public sealed class Bullet_PyroBomb : SeekingBomb
{
    private static readonly int[] SplitNumber = [2, 4, 4, 6, 6, 6];
    private static readonly float[] ArcList = [30, 60, 60, 90, 90, 90];

    /// <summary>A fragment.</summary>
    [Authored] public SceneObject? GoBullet { get; set; }

    protected override void OnFly()
    {
        if (Age >= Seconds) Split();
        else Seek();
    }

    protected override void OnEntered(PlaneCollider other)
    {
        if (Strike(other, matchSkill) != null) Split();
    }

    private void Split()
    {
        var (count, arc) = (OfLevel(SplitNumber), OfLevel(ArcList));
        // The fragments span the arc from edge to edge: 4 over 60 degrees go at -30, -10, 10 and
        // 30 from the heading. The step divides by count - 1, so SplitNumber must hold no entry
        // below 2.
        var start = ToolsUtil.GetAngle(Heading) - arc * 0.5f;
        for (var i = 0; i < count; i++)
            Spawn(GoBullet, Here, ToolsUtil.GetDirection(start + arc / (count - 1) * i), matchSkill);
        End();
    }
}

/// <summary>Bursts where it hits, and hurts all around.</summary>
public sealed class Bullet_PyroBombTwo : SeekingBomb
{
    private const float BurstSeconds = 0.3f;

    private SceneObject goEffect = null!;
    private SceneObject goBullet = null!;
    private float burstAt;

    protected override float Nearest => 1;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        // MaxValue means that it hasn't burst yet, and keeps the first test in OnFly false.
        burstAt = float.MaxValue;
        goEffect.SetActive(false);
        goBullet.SetActive(true);
        base.OnInit(direction, row);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Subscribed here because OnInit would add another handler with each flight. The handler
        // reads matchSkill at the moment of contact.
        if (goEffect.GetComponent<PlaneCollider>() is { } area) area.Entered += other => Strike(other, matchSkill);
    }

    protected override void OnFly()
    {
        if (Age >= burstAt + BurstSeconds) End();
        else if (Age >= Seconds) Burst();
        else if (burstAt == float.MaxValue) Seek();
    }

    protected override void OnEntered(PlaneCollider other)
    {
        if (HitHurtBox.EnemyOf(other) != null) Burst();
    }

    private void Burst()
    {
        // OnFly calls this every frame once Age has passed Seconds; without the guard burstAt
        // would keep moving on and put off the end.
        if (burstAt != float.MaxValue) return;
        burstAt = Age;
        goEffect.SetActive(true);
        goBullet.SetActive(false);
        if (rigid2D != null) rigid2D.Velocity = Vector2.Zero;
    }
}
