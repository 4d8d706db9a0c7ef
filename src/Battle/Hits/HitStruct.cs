namespace GameFramework;


public enum HitType
{
    Normal = 0,
    Crit = 1,
    HeadShot = 2,
    RecoverHP = 3,
    Rebound = 4,
    Block = 5,
    Miss = 6,
    HPMaxIncrease = 7,
    HPMaxDecrease = 8,
    SlowDown = 9,
    MoveSpeedIncrease = 10,
    DamageReduction = 11,
    DamageIncrease = 12,
}

public enum HitSourceType
{
    eBullet = 0,
    eTrap = 1,
    eBody = 2,
    eBuff = 3,
    eSkill = 4,
    eRecover = 5,
}

/// <summary>One hit.</summary>
public struct HitStruct
{
    public EntityBase? source;

    /// <summary>The amount before defence; negative for damage, positive for healing.</summary>
    public long before_hit;

    /// <summary>The change of health that came of it.</summary>
    public long real_hit;

    public HitType type;
    public BulletBase? bullet;
    public HitSourceType sourcetype;
    public Element element;
    public int soundid;
    public int buffid;
}
