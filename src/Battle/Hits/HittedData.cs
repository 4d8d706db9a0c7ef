/*
 * Carries a unit's answer to a hit: GetHittedData creates it, overrides may adjust it, and a
 * bullet's damage and push are scaled by it.
 */
namespace GameFramework;


public enum HittedType
{
    Invincible = 0,
    Normal = 1,
    Defence = 2,
}

/// <summary>How a unit reacts to one hit.</summary>
public struct HittedData()
{
    /// <summary>
    /// Needs new HittedData(): default skips these initialisers and leaves Invincible with ratios
    /// of 0.
    /// </summary>
    public HittedType type { get; set; } = HittedType.Normal;

    public float hitRatio { get; set; } = 1;

    public float backRatio { get; private set; } = 1;

    public BulletBase? bullet { get; private set; }

    public HitType hitType { get; set; }

    public readonly float Angle => bullet == null ? 0 : Utils.GetAngle(bullet.Transform.Forward);

    public void SetBullet(BulletBase value) => bullet = value;

    public void AddHitBackRatio(float back) => backRatio *= back;

    public readonly bool GetCanHitted() => type != HittedType.Invincible;

    public readonly bool GetPlayHitted() => type != HittedType.Defence;
}
