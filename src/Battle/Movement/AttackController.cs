namespace GameFramework;

/// <summary>Starts a unit's attacks and skills, and warns of a monster's.</summary>
public class AttackController
{
    /// <summary>The skill's place among the combat skills.</summary>
    public event Action<int>? Event_OnPerformSkill;

    public EntityBase entity { get; private set; } = null!;

    public EntityBase? Target { get; protected set; }

    /// <summary>Where the target stood when the attack was aimed.</summary>
    public Vector3 TargetFootPosition { get; private set; }

    public Vector3 TargetBodyPosition { get; private set; }

    public Vector3 TargetHeadPosition { get; private set; }

    /// <summary>While it holds neither the hero nor a tower attacks.</summary>
    public bool Disabled { get; set; }

    public void Init(EntityBase entity)
    {
        this.entity = entity;
        OnInit();
    }

    public void DeInit()
    {
        RecycleEarlyWarning();
        OnDeInit();
    }

    public virtual void UpdateProgress()
    {
    }

    /// <summary>Begins an attack; without a target nothing happens.</summary>
    public void StartAttack()
    {
        if (!Aim()) return;
        entity.ChangeLogicState(EntityLogicState.Attack);
        entity.animatorCtrl.TryPlayAnimation(AnimationName.AttackPrev);
        GenerateEarlyWarning();
    }

    /// <param name="skillIndex">Its place among the combat skills.</param>
    public void PerformSkill(int skillIndex)
    {
        Aim();
        entity.PerformSkillEarlyWarning(skillIndex);
        entity.ChangeLogicState(EntityLogicState.PerformSkill);
        entity.animatorCtrl.TryPlayAnimation(AnimationName.SkillPrevs[skillIndex]);
        Event_OnPerformSkill.Raise(skillIndex);
    }

    /// <summary>Looks again where the target is.</summary>
    public void UpdateTargetPosition()
    {
        if (entity.AttackTarget is not { } target) return;
        Target = target;
        (TargetFootPosition, TargetBodyPosition, TargetHeadPosition) =
            (target.mountNode.entityObject.Position, target.mountNode.bodyCenter.Position, target.mountNode.headTop.Position);
    }

    public bool IsPlayingAttackAnimation() => entity.animatorCtrl.CurrentState is AnimationName.AttackPrev or AnimationName.AttackEnd;

    /// <summary>Takes the marks of an attack away that doesn't come. What was fired keeps its own.</summary>
    public void RecycleEarlyWarning() => (entity as EntityMonsterBase)?.OwnWeapon?.Forget();

    protected virtual void OnInit()
    {
    }

    protected virtual void OnDeInit()
    {
    }

    private bool Aim()
    {
        UpdateTargetPosition();
        if (entity.AttackTarget is not { } target) return false;
        entity.moveCtrl.Rotate(target);
        entity.moveCtrl.SetMoving(false);
        return true;
    }

    private void GenerateEarlyWarning()
    {
        if (entity is not EntityMonsterBase { OwnWeapon: { } weapon }) return;
        weapon.GetEarlyWarningData();
        weapon.Warn(weapon.weaponTableData.WarningType, entity.animatorCtrl.GetAnimationScaledTime(AnimationName.AttackPrev));
    }
}
