namespace GameFramework;

/// <summary>What skills change about a unit's bullets and blows.</summary>
public sealed partial class EntityData
{
    private float bulletSlowDownTimeCoeff = 1;
    private float bulletSlowDownTime;
    private int bulletSlowDownTimeCount;
    private float bulletSlowDownRangeCoeff = 1;
    private float bulletSlowDownRange;

    public float bulletSpeedCoeff { get; private set; } = 1;

    public int BulletThroughCount { get; private set; }

    /// <summary>How many skills let its bullets pass through enemies.</summary>
    public int mThroughEnemy { get; private set; }

    /// <summary>How strong a bullet still is after each enemy it has passed.</summary>
    public float mThroughRatio { get; private set; } = 1;

    public int BulletLineCount { get; private set; }

    public int bulletSputterCount { get; private set; }

    /// <summary>How much stronger it gets as its health falls.</summary>
    public float HP2AttackRatio { get; private set; }

    /// <summary>Seconds between two hits that it takes.</summary>
    public float HittedInterval { get; set; }

    /// <summary>The last bullet it fired.</summary>
    public BulletBase? mLastBullet { get; set; }

    public void Modify_BulletSpeed(float value) => bulletSpeedCoeff += value;

    public void Modify_BulletThroughCount(int count) => BulletThroughCount += count;

    public void Modify_ThroughEnemy(int count, float ratio)
    {
        mThroughEnemy += count;
        if (count > 0 && mThroughEnemy == 1) mThroughRatio = ratio;
        else if (count < 0 && mThroughEnemy == 0) mThroughRatio = 1;
    }

    public void Modify_BulletLineCount(int count) => BulletLineCount += count;

    public bool GetBulletLine() => BulletLineCount > 0;

    public void Modify_BulletSputterCount(int count) => bulletSputterCount += count;

    public void Modify_BulletSpeedHitted(int value, float ratio, float time)
    {
        bulletSlowDownTimeCount += value;
        bulletSlowDownTimeCoeff += ratio;
        bulletSlowDownTime += time;
    }

    public void Modify_BulletSpeedRatio(float value, float range) => (bulletSlowDownRangeCoeff, bulletSlowDownRange) = (value, range);

    public void Modify_HP2Attack(float value) => HP2AttackRatio += value;

    public void Modify_HittedInterval(float value) => HittedInterval += value;

    /// <summary>How much slower an enemy's bullet flies, near this unit or after it was hit.</summary>
    public float GetDynamicBulletSpeedCoeff(BulletBase bullet)
    {
        var coefficient = 1f;
        if (bulletSlowDownRange > 0 && Vector3.Distance(bullet.Transform.Position, entity.Position) < bulletSlowDownRange) coefficient = bulletSlowDownRangeCoeff;
        if (bulletSlowDownTimeCount >= 1 && Updater.AliveTime - entity.HittedLastTime < bulletSlowDownTime) coefficient *= bulletSlowDownTimeCoeff;
        return coefficient;
    }
}
