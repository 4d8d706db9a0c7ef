namespace GameFramework;

/// <summary>How a unit loses and gains health, whom it fights, and how it dies.</summary>
public abstract partial class EntityBase
{
    private const float DamageVibrateMinDelta = 0.2f;

    private EntityBase? attackTarget;
    private float damageVibratePreTime;

    /// <summary>Whom it attacks. A target that has died is replaced by the nearest enemy; only the hero may have none.</summary>
    public EntityBase? AttackTarget
    {
        get
        {
            if (!attackTarget.IsAlive() || (attackTarget is not EntityHero && attackTarget.ShouldDie())) attackTarget = EntityManager.GetClosestEnemy(this);
            return attackTarget;
        }
        set
        {
            if (this is EntityHero || value?.ShouldDie() == false) attackTarget = value;
        }
    }

    public void ChangeHP(EntityBase? attacker, long hpChange)
    {
        if (ShouldDie()) return;
        ChangeHPMust(attacker, hpChange);
        if (hpChange < 0) UpdateHittedTime();
    }

    public void ChangeHPMust(EntityBase? attacker, long hpChange)
    {
        // Whoever is dead stays so, and is killed once.
        if (IsGone) return;
        var applied = entityData.ChangeHP(attacker, hpChange);
        if (IsBoss) BattleModel.ChangeBossHP(applied);
        OnChangeHP(attacker, applied);
        if (!ShouldDie()) return;
        SetColliderEnable(false);
        // Who falls by a companion falls for its owner.
        var victor = (attacker as EntityBabyBase)?.parent ?? attacker;
        if (victor.IsAlive())
        {
            victor.entityData.ExcuteKillAdd();
            victor.KillEntity(this);
        }
        Dead();
    }

    public void Dead()
    {
        SetHPVisible(false);
        dividing?.Kill();
        ChangeLogicState(EntityLogicState.Dead);
        animatorCtrl.TryPlayAnimation(AnimationName.Dead);
        mountNode.ClearAllElement();
        OnDead();
        Event_OnDead.Raise(HittedDirection);
    }

    /// <summary>The death's animation is over.</summary>
    public void DeadFinish()
    {
        Debug.Log($"Entity {unitID} DeadFinish");
        OnDeadFinish();
    }

    /// <summary>Says that this unit killed another one.</summary>
    public void KillEntity(EntityBase entity) => Event_OnKillEntity.Raise(entity);

    public void DamageVibrate()
    {
        if (Updater.AliveTime - damageVibratePreTime < DamageVibrateMinDelta) return;
        damageVibratePreTime = Updater.AliveTime;
        Event_OnVibrate.Raise();
    }

    protected virtual void OnDeadFinish()
    {
        DeInitLogic();
        DeInitModel();
    }

    protected virtual void OnChangeHP(EntityBase? attacker, long hpChange)
    {
    }

    protected virtual void OnDead()
    {
    }
}
