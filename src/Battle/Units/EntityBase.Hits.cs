/*
 * Keeps what is known of a unit's last hit and makes the data for a new one. Both GetHittedData
 * overloads end in OnHittedData, which subclasses can override to change the fresh data.
 */
namespace GameFramework;


/// <summary>How a unit takes a hit, and how it shows it.</summary>
public abstract partial class EntityBase
{
    public float HittedX { get; protected set; }

    public float HittedY { get; protected set; }

    public Vector3 HittedDirection { get; protected set; }

    public float HittedAngle { get; protected set; }

    public float HittedV { get; set; }

    public float HittedLastTime { get; protected set; }

    public void ReceiveHit(HitStruct data) { }

    public bool GetCanHitted() => true;

    public HittedData GetHittedData(bool bulletthrough, float bulletangle) => OnHittedData(new HittedData(), bulletthrough, bulletangle);

    public HittedData GetHittedData(BulletBase bullet) => GetHittedData(false, 0);

    /// <summary>
    /// ChangeHP calls this after every loss it lets through, also the deadly one; ForgetLastLife
    /// sets the time back to float.MinValue.
    /// </summary>
    public virtual void UpdateHittedTime() => HittedLastTime = Updater.AliveTime;

    public virtual bool SetHitted(HittedData data) => true;

    public Vector3 GetHittedDirection() => HittedDirection;

    protected virtual HittedData OnHittedData(HittedData data, bool bulletthrough, float bulletangle) => data;
}
