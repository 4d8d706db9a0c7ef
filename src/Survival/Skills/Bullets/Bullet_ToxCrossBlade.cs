/*
 * The blade flies with goBullet shown and goEffect hidden. Its first contact with a HitHurtBox
 * swaps the two, stops the movement and sets endAt, and BurstSeconds later OnFly ends it. The
 * blade's collider only sets off the burst; the striking is done by the effect's collider.
 */
using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Bursts on the first it touches, and hurts all around there.</summary>
public sealed class Bullet_ToxCrossBlade : Bullet
{
    private const float BurstSeconds = 0.3f;

    private SceneObject goBullet = null!;
    private SceneObject goEffect = null!;
    private float endAt;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        // MaxValue keeps the ending test in OnFly false until a contact sets the real time.
        endAt = float.MaxValue;
        goEffect.SetActive(false);
        goBullet.SetActive(true);
        Fly(direction, row.FlySpeed);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (goBullet.GetComponent<PlaneCollider>() is { } blade) blade.Entered += OnShowEffect;
        if (goEffect.GetComponent<PlaneCollider>() is { } area) area.Entered += other => Strike(other, matchSkill);
    }

    protected override void OnFly()
    {
        if (Age >= endAt) End();
        else KeepWithin(matchSkill.Distance);
    }

    private void OnShowEffect(PlaneCollider other)
    {
        if (other.GetComponent<HitHurtBox>() == null) return;
        endAt = Age + BurstSeconds;
        if (rigid2D != null) rigid2D.Velocity = Vector2.Zero;
        goEffect.SetActive(true);
        goBullet.SetActive(false);
    }
}
