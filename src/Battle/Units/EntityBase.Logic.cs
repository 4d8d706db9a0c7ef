namespace GameFramework;

/// <summary>What a unit does from frame to frame: moving, rolling, attacking.</summary>
public abstract partial class EntityBase
{
    private const int Double = 10000;

    // Between two attacks in a row, whatever the frame rate. After a longer time they aren't in a row any more.
    private const float AttackPause = 0.04f;
    private const float LongestLag = 0.15f;

    private float attackEnd = float.MinValue;

    public float attackAnimationTimer { get; private set; }

    public float attackAnimationTime { get; private set; }

    public float attackWaitTimer { get; private set; }

    public float attackWaitTime { get; private set; }

    /// <summary>Seconds since the last attack began.</summary>
    public float attackTimer { get; private set; }

    /// <summary>What is left of the pause before the attack that begins now, in seconds; below 0 when it begins late.</summary>
    public float AttackPauseLeft => Updater.AliveTime - attackEnd is < LongestLag and var passed ? AttackPause - passed : 0;

    /// <summary>In the sky or below the ground: nothing goes out from it to those who stand there.</summary>
    public bool IsOutOfSight => logicStackState is EntityLogicStackState.InSky or EntityLogicStackState.UnderGround;

    /// <summary>The next attack is stronger for a roll.</summary>
    public bool rollBuffEffective { get; private set; }

    /// <summary>Every frame, except while the fight is paused.</summary>
    public virtual void UpdateProcess(float delta)
    {
        ShowByDistance();
        if (!IsOutOfSight) ClimbTest();
        LogicStateUpdate();
        BuffUpdate();
    }

    /// <summary>Every fixed step, except while the fight is paused.</summary>
    public virtual void UpdateFixed()
    {
    }

    public void ChangeLogicState(EntityLogicState newState)
    {
        if (logicState == EntityLogicState.Move) LogicStateExit(EntityLogicState.Move);
        logicState = newState;
        LogicStateEnter(newState);
    }

    public void ChangeLogicStackState(EntityLogicStackState state) => logicStackState = state;

    public void EnterInSky()
    {
        logicStackState = EntityLogicStackState.InSky;
        SetVisible(false);
    }

    public void ExitInSky() => ComeBack();

    public void EnterUnderGround()
    {
        logicStackState = EntityLogicStackState.UnderGround;
        SetVisible(false);
        // Nobody stands in its way down there.
        Simulator.Instance.setAgentMaxNeighbors(rvoAgentID, 0);
        Event_OnEnterUnderGround.Raise();
    }

    public void ExitUnderGround()
    {
        ComeBack();
        Simulator.Instance.setAgentMaxNeighbors(rvoAgentID, CrowdNeighbors);
        Event_OnExitUnderGround.Raise();
    }

    public void SetMoveState(EntityMoveState state) => moveState = state;

    public void MoveStart()
    {
        ChangeLogicState(EntityLogicState.Move);
        animatorCtrl.TryPlayAnimation(AnimationName.Run);
        Event_OnMoveStart.Raise();
    }

    public virtual void Move(Vector3 offset)
    {
        DoMove(offset);
        AfterMove(offset);
    }

    public virtual void DoMove(Vector3 offset)
    {
        if (float.IsNaN(offset.X + offset.Y + offset.Z))
        {
            Debug.LogError($"{unitID} DoMove offset has Nan: {offset}");
            return;
        }
        Transform.Position = BattleManager.RoomGenerate.ClampPosition(Transform.Position + offset);
    }

    public virtual void AfterMove(Vector3 offset) => Event_OnMove.Raise(offset);

    /// <summary>Goes to a place on the ground and keeps its height.</summary>
    public void RVOMove(Vector3 targetPos)
    {
        var own = Transform.Position;
        Move(new(targetPos.X - own.X, 0, targetPos.Z - own.Z));
    }

    /// <summary>Tells the crowd where the unit is.</summary>
    public void RVOSetPosition()
    {
        var own = Transform.Position;
        Simulator.Instance.setAgentPosition(rvoAgentID, new(own.X, own.Z));
    }

    public void MoveEnd()
    {
        if (entityType != EntityType.Hero && rvoAgentID > 0) Simulator.Instance.setAgentPrefVelocity(rvoAgentID, Vector2.Zero);
        ChangeLogicState(EntityLogicState.Idle);
        animatorCtrl.TryPlayAnimation(AnimationName.Idle);
        Event_OnMoveEnd.Raise();
    }

    public void SetPosition(Vector3 pos) => Transform.Position = pos;

    public void RollStart()
    {
        ChangeLogicState(EntityLogicState.Roll);
        animatorCtrl.TryPlayAnimation(AnimationName.Roll);
        Event_OnRollStart.Raise();
    }

    public virtual void RollEnd()
    {
        ChangeLogicState(EntityLogicState.Idle);
        RaiseRollEnd();
    }

    /// <summary>The moment of the blow: the weapon fires.</summary>
    public void Attack()
    {
        SoundSystem.PlayAttackSound(unitID);
        animatorCtrl.TryPlayAnimation(AnimationName.AttackEnd);
        RaiseAttack();
        OnAttack();
    }

    public void AttackFinish()
    {
        attackEnd = ActionManager.Moment;
        if (rollBuffEffective)
        {
            rollBuffEffective = false;
            entityData.ApplyAttributes(AttributeName.BulletContinue, -1, true);
            entityData.ApplyAttributes(AttributeName.AttackSpeedPercent, -Double, true);
            entityData.ApplyAttributes(AttributeName.HitBackPercent, -Double, true);
        }
        OnAttackFinish();
    }

    /// <summary>Whether the next attack may begin.</summary>
    public bool IsAttackCooldown() => (int)(attackTimer * 1000) > unitTableData.AttackSpeed + unitTableData.AttackInterval;

    public void HittedFinish() => OnHittedFinish();

    protected void RaiseRollEnd() => Event_OnRollEnd.Raise();

    protected virtual void OnAttack()
    {
    }

    protected virtual void OnAttackFinish()
    {
    }

    protected virtual void OnHittedFinish()
    {
    }

    protected virtual void OnPerformSkillFinish(int index)
    {
    }

    // Units that skills let through water or past obstacles keep that when they show again.
    private void ComeBack()
    {
        logicStackState = EntityLogicStackState.Normal;
        SetVisible(true);
        if (HasCollider) RefreshLayer();
    }

    private void LogicStateEnter(EntityLogicState state)
    {
        switch (state)
        {
            case EntityLogicState.Move:
                SetMass(mass);
                break;
            case EntityLogicState.Roll when !rollBuffEffective:
                rollBuffEffective = true;
                entityData.ApplyAttributes(AttributeName.BulletContinue, 1);
                entityData.ApplyAttributes(AttributeName.AttackSpeedPercent, Double);
                entityData.ApplyAttributes(AttributeName.HitBackPercent, Double);
                break;
            case EntityLogicState.Attack:
                attackAnimationTimer = attackTimer = 0;
                break;
            case EntityLogicState.AttackWait:
                attackWaitTimer = 0;
                break;
        }
    }

    // What stands can't be pushed.
    private void LogicStateExit(EntityLogicState state)
    {
        if (state == EntityLogicState.Move) SetMass(IDLE_MASS);
    }

    private void SetMass(int value)
    {
        if (entityRigidbody != null && entityType != EntityType.Hero) entityRigidbody.Mass = value;
    }

    private void LogicStateUpdate()
    {
        var delta = Updater.delta;
        attackTimer += delta;
        switch (logicState)
        {
            case EntityLogicState.AttackWait:
                attackWaitTimer += delta;
                if (attackWaitTimer >= attackWaitTime) ChangeLogicState(EntityLogicState.Idle);
                break;
            case EntityLogicState.Attack:
                attackAnimationTimer += delta;
                if (attackAnimationTimer >= attackAnimationTime) ChangeLogicState(attackWaitTime > 0 ? EntityLogicState.AttackWait : EntityLogicState.Idle);
                break;
            // A hero that stops may shoot at once.
            case EntityLogicState.Move when entityType == EntityType.Hero:
                attackTimer = (unitTableData.AttackSpeed + unitTableData.AttackInterval) / 1000f;
                break;
        }
    }
}
