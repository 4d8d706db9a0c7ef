/*
 * Runs a bullet's life over many shots. OnCreated gathers the colliders once; Init then resets the
 * state for a shot, and aiming follows, since it needs the reach that Init computes. UpdateProcess
 * takes it each frame through Fly and Stay and looks for hits. LifeEnd puts it into Destroy, and
 * DeInit, at once or after a delay, hands it back to BulletManager. Flight and hits may call
 * LifeEnd themselves, so a shot can end in the middle of a frame.
 */
using Zelk.Physics;

namespace GameFramework;

/// <summary>A bullet, from its shot to its return to the pool. It lives for many shots and allocates in none of them.</summary>
public partial class BulletBase : PauseObject
{
    /// <summary>
    /// Compared with squared lengths: a vector shorter than 0.00001 has no direction.
    /// </summary>
    private const float NoLength = 1e-10f;
    private const float Large = 1.5f;

    private readonly ActionManager action = new();
    private readonly List<Collider> colliderList = [];
    /// <summary>
    /// Seconds flown; aliveTimer counts only once the flight time is over.
    /// </summary>
    private float flyTimer;
    private float aliveTimer;
    /// <summary>
    /// This frame's step, which is also how far the sweep looks ahead.
    /// </summary>
    private float frameDistance;
    private BulletLine? bulletLine;
    private bool isLive;
    /// <summary>
    /// DeInit as a delegate, made at first need and kept, so that later shots allocate none.
    /// </summary>
    private Action? end;
    /// <summary>
    /// Must still be current before its unit is used; otherwise target reads as null.
    /// </summary>
    private EntityData? targetLife;
    /// <summary>
    /// Shooter stays set, but a hit names it as its source only while this is current.
    /// </summary>
    private EntityData shooterLife = null!;

    public int bulletID { get; private set; }

    /// <summary>Which of its shots this is: who remembers a bullet must know whether it still means the same one.</summary>
    public int Shot { get; private set; }

    /// <summary>Where its last shot ended.</summary>
    public Vector3 EndPlace { get; private set; }

    public BulletGameData Data { get; private set; } = null!;

    public BulletTableData? BulletTableData { get; private set; }

    public BulletAttributeData BulletAttributeData { get; } = new();

    public BulletState BulletState { get; private set; }

    public BallisticState BallisticState { get; private set; }

    public EntityBase Shooter { get; private set; } = null!;

    /// <summary>Whom a homing bullet follows, as long as there is one.</summary>
    public EntityBase? target
    {
        get => targetLife is { IsCurrent: true } ? targetLife.entity : null;
        set => targetLife = value?.entityData;
    }

    /// <summary>What marks the ground until it has struck.</summary>
    public EarlyWarning? Mark { get; set; }

    /// <summary>Units a second.</summary>
    public float speed { get; set; }

    public float flyTime { get; private set; }

    public float MaxDistance { get; private set; }

    public float MovedDistance { get; private set; }

    /// <summary>Whether its hits make further bullets.</summary>
    public bool hitCreateEnabled { get; set; } = true;

    /// <summary>It raises no further effect of its shooter.</summary>
    [Authored] public bool bLight45 { get; set; }

    public void Init(EntityBase entity, int bulletID, BulletGameData? bulletGameData)
    {
        isLive = true;
        // From here on, whoever kept the old number gets false from IsStill.
        Shot++;
        (Shooter, shooterLife, this.bulletID) = (entity, entity.entityData, bulletID);
        // Data passed in goes before that of the weapon in hand; with neither it throws.
        Data = bulletGameData ?? entity.currentWeapon?.BulletData ?? throw new InvalidOperationException($"Unit {entity.unitID} fires without a weapon");
        BulletTableData = TableDataSystem.GetSingleBulletTableData(bulletID);
        (BulletState, BallisticState, target, hitCreateEnabled) = (BulletState.Fly, BallisticState.Forward, null, true);
        (flyTimer, aliveTimer, MovedDistance) = (0, 0, 0);
        ForgetHits();
        action.Init(false);
        speed = Data.speed * entity.entityData.bulletSpeedCoeff;
        // Set anew for each shot, because aiming an arc replaces it.
        flyTime = Data.flyTime;
        // The reach at the starting speed: 10 units a second for 2 seconds gives 20. Later changes
        // of speed leave it alone.
        MaxDistance = speed * flyTime;
        SetColliderEnabled(true);
        // The sweep multiplies its shapes by this scale, so a larger bullet also strikes wider.
        if (Data.ballistic != BulletBallistic.Ray) Transform.LocalScale = new(entity.unitTableData.BodyScale * (entity.entityData.GetBulletScale() ? Large : 1));
        // Comes last: it needs MaxDistance, and it disables colliders that were enabled just
        // above.
        if (Data.ballistic is BulletBallistic.Ray or BulletBallistic.PolyLine) InitRay();
    }

    /// <summary>Ends the shot; a bullet that is back already stays there.</summary>
    public void DeInit()
    {
        if (!isLive) return;
        // Cleared first, so that a call back into DeInit from the steps below does nothing.
        isLive = false;
        EndPlace = Transform.Position;
        bulletLine?.DeInit();
        bulletLine = null;
        EndMark();
        action.DeInit();
        SetColliderEnabled(false);
        // Comes last, since the bullet may serve another shot once it is back.
        BulletManager.RecycleBullet(bulletID, this);
    }

    /// <summary>
    /// isLive rules out one that lies in the pool, the number one that has been shot again.
    /// </summary>
    public bool IsStill(int shot) => isLive && Shot == shot;

    public void SetSpeed(float speed) => this.speed = speed;

    public void SetTarget(EntityBase? target) => this.target = target;

    /// <summary>Joins it with the shooter's bullet before it, if a skill wants that.</summary>
    public void SetLastBullet(BulletBase? previous)
    {
        if (previous == null || !Shooter.entityData.GetBulletLine()) return;
        bulletLine = new BulletLine();
        bulletLine.Init(this, previous);
    }

    public override void UpdateProcess()
    {
        if (!isLive) return;
        var delta = Updater.delta;
        // Computed each frame, because a rebound or a caller may have changed the speed.
        frameDistance = speed * delta;
        // Only bullets of the hero's opponents are affected, and only in this frame's step; speed
        // itself stays.
        if (BattleManager.HeroEntity is { } hero && !GameLogic.IsSameTeam(Shooter, hero)) frameDistance *= hero.entityData.GetDynamicBulletSpeedCoeff(this);
        switch (BulletState)
        {
            // This frame only changes the state; the waiting is counted from the next one.
            case BulletState.Fly when flyTime <= flyTimer:
                BulletState = BulletState.Stay;
                break;
            case BulletState.Fly:
                flyTimer += delta;
                Fly();
                break;
            case BulletState.Stay when aliveTimer >= Data.aliveTime:
                LifeEnd(true);
                break;
            case BulletState.Stay:
                aliveTimer += delta;
                break;
        }
        // The flight may have ended the shot, and a bullet given back must not strike. One whose
        // return is delayed is still live and goes on.
        if (!isLive) return;
        if (Data.rotateSpeed != Vector3.Zero) Transform.LocalAngles += Data.rotateSpeed;
        TryTriggerTest();
    }

    /// <summary>Takes its mark from the ground.</summary>
    public void EndMark()
    {
        Mark?.Return();
        Mark = null;
    }

    /// <summary>Ends the flight, with what happens there.</summary>
    public void LifeEnd(bool destroyEffectEnabled)
    {
        // Several causes may end a shot; only the first plays the sound and the effect.
        if (BulletState == BulletState.Destroy) return;
        SoundSystem.PlayBulletHitSound(bulletID);
        BulletState = BulletState.Destroy;
        EndMark();
        if (destroyEffectEnabled)
        {
            var place = Transform.Position;
            // The effect belongs on the ground, though the bullet may have ended above it.
            if (Data.ballistic == BulletBallistic.ParabolaVertical) place.Y = 0;
            VFXSystem.PlayBulletDestroyEffect(bulletID, place)?.GetComponent<BulletDestroyEffect>()?.Init(Shooter, Data, BulletAttributeData);
        }
        // Without a delay the bullet is given back within this call, so callers must not go on
        // using it as their shot.
        if (Data.destroyDelay > 0) action.AddActionWaitDelegate(Data.destroyDelay, end ??= DeInit);
        else DeInit();
    }

    public virtual void SetColliderEnabled(bool enabled)
    {
        foreach (var collider in colliderList)
            collider.Enabled = enabled;
    }

    public bool GetLight45() => bLight45;

    protected override void OnCreated()
    {
        // Takes in inactive colliders too, since Init enables what is listed here.
        SceneObject.GetComponentsInTree(colliderList, includeInactive: true);
        foreach (var collider in colliderList)
        {
            collider.IsShapeOnly = true;
            // Called in the order of the list, as sizes are looked up by index, and before any
            // shot has changed them.
            RememberSize(collider);
        }
        SceneObject.GetComponentsInTree(polyLineRenders, includeInactive: true);
    }
}
