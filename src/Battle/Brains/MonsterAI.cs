namespace GameFramework;


public enum EntityAIState
{
    BeforeHit = 0,
    MainLoop = 1,
    Attack = 2,
    PerformSkill = 3,
    AfterAttack = 4,
    AfterSkill1 = 5,
    AfterSkill2 = 6,
    AfterSkill3 = 7,
    Dead = 8,
}

/// <summary>Decides what a monster does next, as its row says.</summary>
public sealed class MonsterAI
{
    public EntityAIState AIState { get; private set; }

    public void Init(EntityMonsterBase entity) { }

    public void DeInit() { }

    public void Update() { }

    public void ChangeState(EntityAIState newState) => AIState = newState;

    public void AIPause() { }

    public void AIResume() { }

    public bool CanPerformSkill(int index) => false;

    public void PerformSkill(int index) { }

    public void PerformSkillEnd(int index) { }

    public void AttackEnd() { }

    /// <summary>One hit wakes the whole room.</summary>
    public void BeHitted() { }
}
