namespace GameFramework;


/// <summary>Starts a unit's attacks and skills, with their warnings.</summary>
public class AttackController
{
    /// <summary>The skill's place among the combat skills.</summary>
    public event Action<int>? Event_OnPerformSkill;

    public EntityBase entity { get; private set; } = null!;

    public EntityBase? Target { get; protected set; }

    public Vector3 TargetFootPosition { get; private set; }

    public Vector3 TargetBodyPosition { get; private set; }

    public Vector3 TargetHeadPosition { get; private set; }

    /// <summary>While it holds the hero doesn't attack.</summary>
    public bool Disabled { get; set; }

    public void Init(EntityBase entity)
    {
        this.entity = entity;
        OnInit();
    }

    public void DeInit() => OnDeInit();

    public virtual void UpdateProgress() { }

    public void StartAttack() { }

    public void PerformSkill(int skillIndex) => Event_OnPerformSkill.Raise(skillIndex);

    public void UpdateTargetPosition() { }

    public bool IsPlayingAttackAnimation() => false;

    public void RecycleEarlyWarning() { }

    protected virtual void OnInit() { }

    protected virtual void OnDeInit() { }
}
