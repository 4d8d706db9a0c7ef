namespace GameFramework;


/// <summary>A bullet, from its shot to its return to the pool.</summary>
public partial class BulletBase : PauseObject
{
    public int bulletID { get; private set; }

    public BulletGameData Data { get; private set; } = null!;

    public BulletTableData? BulletTableData { get; private set; }

    public BulletAttributeData BulletAttributeData { get; private set; } = null!;

    public BulletState BulletState { get; private set; }

    public EntityBase Shooter { get; private set; } = null!;

    public EntityBase? target { get; set; }

    public float speed { get; set; }

    public Vector3 moveDirection { get; protected set; }

    public float bulletAngle { get; protected set; }

    public float MaxDistance { get; private set; }

    public float MovedDistance { get; private set; }

    /// <summary>Its place within its volley.</summary>
    public int indexOfOneBatch { get; set; }

    /// <summary>Whether its hits make further bullets.</summary>
    public bool hitCreateEnabled { get; set; } = true;

    public void Init(EntityBase entity, int bulletID, BulletGameData bulletGameData) { }

    public void DeInit() { }

    public void SetBulletAttribute(BulletAttributeData bullet) => BulletAttributeData = bullet;

    public void SetSpeed(float speed) => this.speed = speed;

    public void SetTarget(EntityBase? target) => this.target = target;

    public void SetDirection(float angle) { }

    public void SetTargetPosition(Vector3 targetPosition, float angleOffset, int index) { }

    public void LifeEnd(bool destroyEffectEnabled) { }

    public virtual void SetColliderEnabled(bool enabled) { }

    public bool GetLight45() => false;

    public void AddCanNotHit(EntityBase entity) { }
}
