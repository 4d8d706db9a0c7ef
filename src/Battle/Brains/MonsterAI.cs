/*
 * Update looks at the unit, rests or resumes its chase, and then picks a skill or an attack
 * through ChangeState. Attack and PerformSkill hold until AttackEnd or PerformSkillEnd is called,
 * since Update returns at once in them. What the other states do is queued in actionManager, which
 * ticks on its own from Init to DeInit. Its IsPaused serves both stuns and chases within reach, so
 * CheckActions sets it anew after each stun.
 */
namespace GameFramework;

/// <summary>Decides what a monster does next: its skills first, then its attack, else what its row says for the state it is in.</summary>
public sealed partial class MonsterAI
{
    private const float LookSeconds = 0.2f;
    private const float PointBlank = 1.3f;

    private readonly ActionManager actionManager = new();
    private readonly List<ActionMoveBase> moves = [];
    private EntityMonsterBase entity = null!;
    private MonsterAITableData? aiTableData;
    private MonsterTableData? monsterTableData;
    private float skillShareCDTime;
    private float[] skillCDList = [];

    // The moments that the rests count from.
    private float[] skillPerformTimeList = [];
    /// <summary>
    /// Must be set before ChangeState goes to PerformSkill: StateEnter passes it to attackCtrl, and
    /// PerformSkillEnd reads it again.
    /// </summary>
    private int performSkillIndex;
    private float nextLook;
    private bool seesTarget;

    public EntityAIState AIState { get; private set; }

    public void Init(EntityMonsterBase entity)
    {
        this.entity = entity;
        aiTableData = TableDataSystem.GetSingleMonsterAITableData(entity.unitID);
        monsterTableData = TableDataSystem.GetSingleMonsterTableData(entity.unitID);
        (AIState, skillShareCDTime) = (EntityAIState.BeforeHit, 0);
        skillCDList = [.. entity.combatSkillList.Select(static skill => skill.SkillTableData.SkillCD)];
        // Set back by SkillCD, so that the first use waits for InitialCD alone. At 100 with
        // InitialCD 3 and SkillCD 10 it holds 93, and IsReady finds 10 seconds gone at 103.
        skillPerformTimeList = [.. entity.combatSkillList.Select(static skill => Updater.AliveTime + skill.SkillTableData.InitialCD - skill.SkillTableData.SkillCD)];
        nextLook = 0;
        // DeInit leaves this as it was, and a pause from an earlier use would hold up the first
        // action.
        actionManager.IsPaused = false;
        actionManager.Init(false);
        StateEnter(EntityAIState.BeforeHit);
    }

    public void DeInit() => actionManager.DeInit();

    public void Update()
    {
        if (AIState is EntityAIState.Attack or EntityAIState.PerformSkill or EntityAIState.Dead) return;
        // Nobody has to call AIResume after this: the first Update that gets past it has
        // CheckActions lift the pause.
        if (entity.isDividing || entity.entityData.IsDizzied() || (entity.entityType == EntityType.Boss && entity.animatorCtrl.IsAnimationPlaying(AnimationName.Born)))
        {
            AIPause();
            return;
        }
        CheckActions();
        if (CheckCanPerformSkill()) ChangeState(EntityAIState.PerformSkill);
        else if (entity.IsAttackCooldown() && CanAttackFromHere()) ChangeState(EntityAIState.Attack);
    }

    public void ChangeState(EntityAIState newState)
    {
        // The order matters. StateExit needs the old state to undo what it began, and the queue
        // must be cleared before StateEnter fills it, or the new state's actions would be thrown
        // away.
        StateExit(AIState);
        AIState = newState;
        actionManager.ActionClear();
        StateEnter(newState);
    }

    public void AIPause()
    {
        actionManager.IsPaused = true;
        entity.moveCtrl.Pause();
    }

    public void AIResume()
    {
        actionManager.IsPaused = false;
        entity.moveCtrl.Resume();
    }

    public bool IsTargetInAttackRange(int rangeScale) => monsterTableData != null && entity.AttackTarget is { } target
        && entity.GetHorizontalDistanceTo(target) <= rangeScale * monsterTableData.AttackRange;

    /// <summary>Whether a skill of its own accord may be used now; neither the common rest nor its reach counts.</summary>
    public bool CanPerformSkill(int index) => index < skillCDList.Length && AIState is not (EntityAIState.Attack or EntityAIState.PerformSkill or EntityAIState.Dead) && IsReady(index);

    public void PerformSkill(int index)
    {
        performSkillIndex = index;
        ChangeState(EntityAIState.PerformSkill);
    }

    /// <summary>Has a skill begin out of turn.</summary>
    /// <returns>False when what the unit does at the moment can't be broken off.</returns>
    public bool TryPerformSkill(int index)
    {
        // An attack may be broken off here if the animator allows it, whereas CanPerformSkill
        // refuses during one. The index must lie within SkillPrevs.
        if (AIState is EntityAIState.PerformSkill or EntityAIState.Dead || entity.entityData.IsDizzied() || !entity.animatorCtrl.CanPlay(AnimationName.SkillPrevs[index])) return false;
        PerformSkill(index);
        return true;
    }

    public void PerformSkillEnd(int index)
    {
        skillShareCDTime = Updater.AliveTime + (monsterTableData?.PublicCD ?? 0);
        if (performSkillIndex < skillCDList.Length) skillPerformTimeList[performSkillIndex] = Updater.AliveTime + skillCDList[performSkillIndex];
        // A unit that has died or been moved to another state meanwhile keeps that state. An index
        // of 2 or more leads to AfterSkill3.
        if (AIState == EntityAIState.PerformSkill) ChangeState(index switch
        {
            0 => EntityAIState.AfterSkill1,
            1 => EntityAIState.AfterSkill2,
            _ => EntityAIState.AfterSkill3,
        });
    }

    public void AttackEnd()
    {
        // An end that comes late, after a skill or death has taken over, changes nothing.
        if (AIState == EntityAIState.Attack) ChangeState(EntityAIState.AfterAttack);
    }

    /// <summary>One hit wakes the whole room.</summary>
    public void BeHitted()
    {
        // Monsters that have left BeforeHit are passed over, so further hits don't begin their
        // actions anew.
        foreach (var unit in EntityManager.MonsterList)
            if (unit is EntityMonsterBase { monsterAI: { AIState: EntityAIState.BeforeHit } ai })
                ai.ChangeState(EntityAIState.MainLoop);
    }

    // Who shoots straight goes on until nothing stands between. What has taken root shoots all the same.
    private bool CanAttackFromHere()
    {
        if (!IsTargetInAttackRange(1)) return false;
        // The range check above has made sure of a target. Within 1.3 no look is taken, whatever
        // the weapon.
        if (entity.OwnWeapon is not { IsStoppedByRocks: true } || entity.unitTableData.Speed <= 0 || entity.GetHorizontalDistanceTo(entity.AttackTarget!) <= PointBlank) return true;
        // The answer is kept for 0.2 seconds: one found at 10.0 serves until 10.2, however often
        // Update asks.
        if (Updater.AliveTime >= nextLook) (nextLook, seesTarget) = (Updater.AliveTime + LookSeconds, GameLogic.CanReach(entity, entity.AttackTarget));
        return seesTarget;
    }

    // A chase rests while its target is within reach.
    private void CheckActions()
    {
        if (entity.moveCtrl.IsPause) entity.moveCtrl.Resume();
        // Nobody but those that have taken root is ever done.
        if (actionManager.CurrentAction == null && AIState != EntityAIState.BeforeHit && ActionOf(AIState).Value != ActionValue.Idle && entity.AttackTarget != null) Chase();
        // Only a chase rests within reach; a walk or patrol goes on to its end there, so a pause
        // left by a stun or a chase is lifted.
        if (actionManager.CurrentAction is not ActionMoveToTarget)
        {
            actionManager.IsPaused = false;
            return;
        }
        var isInRange = CanAttackFromHere();
        // Nothing has changed, so the animation isn't started over in every update.
        if (isInRange == actionManager.IsPaused) return;
        actionManager.IsPaused = isInRange;
        entity.animatorCtrl.TryPlayAnimation(isInRange ? AnimationName.Idle : AnimationName.Run);
    }

    private bool IsReady(int index) => Updater.AliveTime - skillPerformTimeList[index] >= skillCDList[index] && entity.combatSkillList[index].IsOfUse;

    private bool CheckCanPerformSkill()
    {
        if (Updater.AliveTime < skillShareCDTime || entity.AttackTarget is not { } target) return false;
        // The first skill that passes wins, so the list's order is the order of preference. The
        // second bound covers skillCDList, whose length was fixed in Init.
        for (var i = 0; i < entity.combatSkillList.Count && i < skillCDList.Length; i++)
        {
            var row = entity.combatSkillList[i].SkillTableData;
            // Skills without TriggerByAILogic begin only through PerformSkill or TryPerformSkill.
            if (!row.TriggerByAILogic || !IsReady(i)) continue;
            // A negative TriggerRange sets no limit; 0 or more is the greatest distance over the
            // ground.
            if (row.TriggerRange >= 0 && entity.GetHorizontalDistanceTo(target) > row.TriggerRange) continue;
            performSkillIndex = i;
            return true;
        }
        return false;
    }
}
