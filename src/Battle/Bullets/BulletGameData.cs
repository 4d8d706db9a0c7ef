namespace GameFramework;

/// <summary>How the bullets of a weapon fly, as its row says; times in seconds.</summary>
public sealed class BulletGameData
{
    private const float Second = 1000;
    private const float Frame = 1000;
    private const int Horizontal = 0;

    public BulletBallistic ballistic { get; private set; }

    /// <summary>What each bullet has on top of its shooter's attributes.</summary>
    public string[] attributes { get; private set; } = [];

    public float[] ballisticArgs { get; private set; } = [];

    public BulletStartPoint startPoint { get; private set; }

    /// <summary>Frames before a bullet may hit the same unit again; below 0 never.</summary>
    public float triggerInterval { get; private set; }

    public float speed { get; private set; }

    /// <summary>Degrees a frame.</summary>
    public Vector3 rotateSpeed { get; private set; }

    public float flyTime { get; private set; }

    /// <summary>How long it stays after its flight.</summary>
    public float aliveTime { get; private set; }

    public float hitBackRatio { get; private set; }

    /// <summary>What the end of a bullet gives its shooter.</summary>
    public int[] buffIDs { get; private set; } = [];

    /// <summary>What it lays on whom it hits.</summary>
    public int[] debuffIDs { get; private set; } = [];

    public float destroyDelay { get; private set; }

    public BulletDestroyAttribute destroyEffectAttributes { get; private set; }

    /// <summary>It keeps its height.</summary>
    public bool isForceHorizontal { get; private set; }

    public void Init(HeroWeaponTableData row)
    {
        (ballistic, ballisticArgs, startPoint) = (row.BulletBallistic, row.BulletBallisticArgs ?? [], (BulletStartPoint)row.BulletStartPoint);
        (triggerInterval, speed, rotateSpeed, hitBackRatio) = (row.TriggerInterval / Frame, row.BulletSpeed, row.BulletRotateSpeed, row.HitBackRatio);
        (flyTime, aliveTime, destroyDelay) = (row.BulletFlyTime / Second, row.BulletAliveTime / Second, row.DestroyDelay / Second);
        (destroyEffectAttributes, isForceHorizontal) = ((BulletDestroyAttribute)row.DestroyEffectAttributes, row.VerticalBulletDirection == Horizontal);
    }

    public void Init(MonsterWeaponTableData row)
    {
        (ballistic, ballisticArgs, startPoint) = (row.BulletBallistic, row.BulletBallisticArgs ?? [], (BulletStartPoint)row.BulletStartPoint);
        (triggerInterval, speed, rotateSpeed) = (row.TriggerInterval / Frame, row.BulletSpeed, row.BulletRotateSpeed);
        (flyTime, aliveTime, destroyDelay) = (row.BulletFlyTime / Second, row.BulletAliveTime / Second, row.DestroyDelay / Second);
        (destroyEffectAttributes, isForceHorizontal) = ((BulletDestroyAttribute)row.DestroyEffectAttributes, row.VerticalBulletDirection == Horizontal);
        (attributes, buffIDs, debuffIDs) = (row.BulletAttributes ?? [], row.Buffs ?? [], row.Debuffs ?? []);
    }
}
