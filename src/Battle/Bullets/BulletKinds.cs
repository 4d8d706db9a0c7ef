/*
 * Names the states, starts and end effects of bullets; BulletGameData casts table numbers to
 * BulletStartPoint and BulletDestroyAttribute, so renumbering those changes what rows mean.
 */
namespace GameFramework;


public enum BulletState
{
    Fly = 0,
    Stay = 1,
    Destroy = 2,
}

public enum BallisticState
{
    Forward = 0,
    Eject = 1,
    Rebound = 2,
    Return = 3,
}

/// <summary>Where a bullet begins.</summary>
public enum BulletStartPoint
{
    BulletSpawnPoint = 0,
    TargetPosition = 1,
    TargetHeadTopOutOfScreen = 2,
    ShooterBodyCenter = 3,
    ShooterGround = 4,
    ShooterHeadTop = 5,
}

/// <summary>What happens where a bullet ends.</summary>
[Flags]
public enum BulletDestroyAttribute
{
    /// <summary>
    /// Bits that combine: 5 is Damage with ShooterDebuff.
    /// </summary>
    None = 0,
    Damage = 1,
    BulletDebuff = 2,
    ShooterDebuff = 4,
}
