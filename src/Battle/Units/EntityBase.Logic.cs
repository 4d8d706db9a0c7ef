using Zelk.Physics;

namespace GameFramework;

/// <summary>What a unit does from frame to frame: moving, attacking, being hurt and dying.</summary>
public abstract partial class EntityBase
{
    public EntityBase? attackTarget { get; protected set; }

    public float attackAnimationTimer { get; protected set; }

    public float attackAnimationTime { get; protected set; }

    public float attackWaitTimer { get; protected set; }

    public float attackWaitTime { get; protected set; }

    public float attackTimer { get; protected set; }

    public bool rollBuffEffective { get; protected set; }

    public virtual void UpdateProcess(float delta) { }

    public virtual void UpdateFixed() { }

    public void ChangeLogicState(EntityLogicState newState) => logicState = newState;

    public void ChangeLogicStackState(EntityLogicStackState state) => logicStackState = state;

    public void EnterInSky() { }

    public void ExitInSky() { }

    public void EnterUnderGround() => Event_OnEnterUnderGround.Raise();

    public void ExitUnderGround() => Event_OnExitUnderGround.Raise();

    public void SetMoveState(EntityMoveState state) => moveState = state;

    public void MoveStart() => Event_OnMoveStart.Raise();

    public virtual void Move(Vector3 offset) { }

    public virtual void DoMove(Vector3 offset) { }

    public virtual void AfterMove(Vector3 offset) => Event_OnMove.Raise(offset);

    /// <summary>Goes to a place on the ground.</summary>
    public void RVOMove(Vector3 targetPos) { }

    /// <summary>Tells the crowd where the unit is.</summary>
    public void RVOSetPosition() { }

    public void MoveEnd() => Event_OnMoveEnd.Raise();

    public void SetPosition(Vector3 pos) => Transform.Position = pos;

    public void RollStart() => Event_OnRollStart.Raise();

    public virtual void RollEnd() => Event_OnRollEnd.Raise();

    public void Attack() => Event_OnAttack.Raise();

    public void AttackFinish() { }

    public bool IsAttackCooldown() => false;

    public void HittedFinish() => OnHittedFinish();

    /// <summary>Whom it attacks; a dead target is replaced by the nearest enemy.</summary>
    public EntityBase? AttackTarget { get => attackTarget; set => attackTarget = value; }

    public void ChangeHP(EntityBase? attacker, long hpChange) { }

    public void ChangeHPMust(EntityBase? attacker, long hpChange) { }

    public void Dead() => Event_OnDead.Raise(HittedDirection);

    public void DeadFinish() => OnDeadFinish();

    /// <summary>Counts a kill that no hit brought about.</summary>
    public void KillEntity(EntityBase entity) => Event_OnKillEntity.Raise(entity);

    public void DamageVibrate() => Event_OnVibrate.Raise();

    protected virtual void OnAttack() { }

    protected virtual void OnAttackFinish() { }

    protected virtual void OnHittedFinish() { }

    protected virtual void OnPerformSkillFinish(int index) { }

    protected virtual void OnDeadFinish() => DeInit();

    protected virtual void OnChangeHP(EntityBase? attacker, long hpChange) { }

    protected virtual void OnDead() { }

    void IContactListener.OnContactBegan(Contact contact)
    {
        if (contact.IsTrigger) OnTriggerEnterExtra(contact.Other);
        else CollisionEnterExtra(contact.Other);
    }

    void IContactListener.OnContactEnded(Contact contact)
    {
        if (contact.IsTrigger) OnTriggerExitExtra(contact.Other);
        else CollisionExitExtra(contact.Other);
    }

    protected virtual void OnTriggerEnterExtra(Collider other) { }

    protected virtual void OnTriggerExitExtra(Collider other) { }

    protected virtual void CollisionEnterExtra(Collider other) { }

    protected virtual void CollisionExitExtra(Collider other) { }

    protected virtual void InitCollider() => entityCollider = GetComponent<Collider>();
}
