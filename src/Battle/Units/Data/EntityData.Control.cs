/*
 * Counts the stuns, roots and elements laid on a unit, so that several sources can overlap and
 * each takes away only its own. Each added stun or root goes through Hold, which stops the unit
 * and changes its state and animation; Release runs only when the count in question has come down
 * to zero. The state goes back to normal only once both counts are zero. Elements are counted by
 * kind and share one visual effect for each kind.
 */
namespace GameFramework;

/// <summary>What others do to a unit: stuns, roots, elements.</summary>
public sealed partial class EntityData
{
    private readonly Dictionary<Element, int> sufferBuffElementCountDict = [];
    /// <summary>
    /// Holds an element's effect from the first time one could be made until that element's count
    /// is back at zero.
    /// </summary>
    private readonly Dictionary<Element, SceneObject> buffElementVFXDict = [];
    private readonly Dictionary<Element, int> attackBuffElementBuffDict = [];
    /// <summary>
    /// Starts so low that the first request can't fall into the rest period.
    /// </summary>
    private float controlBuffStartTime = float.MinValue;

    public int dizzyCount { get; private set; }

    public int moveDisableCount { get; private set; }

    public bool IsDizzied() => dizzyCount > 0;

    public bool IsMoveDisabled() => moveDisableCount > 0;

    /// <inheritdoc cref="IsMoveDisabled"/>
    public bool IsMoveDiabled() => IsMoveDisabled();

    public void AddDizzy()
    {
        dizzyCount++;
        VFXSystem.PlayDizzyEffect(entity.mountNode);
        Hold(EntityLogicStackState.Dizzy, AnimationName.Dizzy);
        entity.RaiseMovAndAttackDisabledChanged(true);
        // Only monsters have an AI to halt: it leaves its attack first and is then paused in that
        // later state.
        if (entity is not EntityMonsterBase monster) return;
        monster.monsterAI.ChangeState(EntityAIState.AfterAttack);
        monster.monsterAI.AIPause();
    }

    public void RemoveDizzy()
    {
        // With two stuns, the first removal leaves 1 and stops here. A surplus removal is set back
        // to 0, so that the next stun counts from 1.
        if (--dizzyCount > 0) return;
        dizzyCount = 0;
        VFXSystem.RecycleDizzyEffect(entity.mountNode);
        Release();
        if (entity is EntityMonsterBase monster) monster.monsterAI.AIResume();
        entity.RaiseMovAndAttackDisabledChanged(false);
    }

    public void AddMoveDisable()
    {
        moveDisableCount++;
        Hold(EntityLogicStackState.MoveDisable, AnimationName.MoveDisable);
        entity.RaiseMoveDisabled(true);
        // The animation that would have ended its attack is gone.
        if (entity is EntityMonsterBase { monsterAI: { AIState: EntityAIState.Attack } ai }) ai.ChangeState(EntityAIState.AfterAttack);
    }

    public void RemoveMoveDisable()
    {
        if (--moveDisableCount > 0) return;
        moveDisableCount = 0;
        Release();
        entity.RaiseMoveDisabled(false);
    }

    /// <summary>Whether a stun or root may take hold; asking uses up the chance for a while.</summary>
    public bool CanApplyControlBuff()
    {
        if (entity.animatorCtrl.CurrentState.Contains("Skill", StringComparison.Ordinal)) return false;
        var rest = TableDataSystem.GetConstant(Constant.PauseBetweenStuns);
        // Only a granted request moves the clock. With a rest of 2, a yes at 10 refuses 11.5 and
        // allows 12.
        if (Updater.AliveTime - controlBuffStartTime < rest) return false;
        controlBuffStartTime = Updater.AliveTime;
        return true;
    }

    public bool HasBuffElement(Element element) => sufferBuffElementCountDict.GetValueOrDefault(element) > 0;

    public void AddSufferBuffElement(Element element)
    {
        sufferBuffElementCountDict[element] = sufferBuffElementCountDict.GetValueOrDefault(element) + 1;
        entity.mountNode.AddElement(element);
        // If no effect could be made, nothing is stored, and the next add of this element tries
        // again.
        if (!buffElementVFXDict.ContainsKey(element) && VFXSystem.PlayBuffElementEffect(element, entity.mountNode) is { } effect) buffElementVFXDict[element] = effect;
    }

    public void RemoveSufferBuffElement(Element element)
    {
        // The floor of 0 keeps a surplus removal from swallowing a later add.
        var left = sufferBuffElementCountDict[element] = Math.Max(sufferBuffElementCountDict.GetValueOrDefault(element) - 1, 0);
        entity.mountNode.RemoveElement(element);
        if (left == 0 && buffElementVFXDict.Remove(element, out var effect)) VFXSystem.RecycleVFXInstance(effect);
    }

    public void AddAttackBuffElement(Element element) => attackBuffElementBuffDict[element] = attackBuffElementBuffDict.GetValueOrDefault(element) + 1;

    public void RemoveAttackBuffElement(Element element) => attackBuffElementBuffDict[element] = attackBuffElementBuffDict.GetValueOrDefault(element) - 1;

    private void Hold(EntityLogicStackState state, string animation)
    {
        entity.moveCtrl.SetMoving(false);
        entity.ChangeLogicStackState(state);
        entity.animatorCtrl.TryPlayAnimation(animation);
    }

    // With the last of them gone the unit can be knocked back again.
    private void Release()
    {
        if (dizzyCount == 0 && moveDisableCount == 0 && entity.logicStackState is EntityLogicStackState.Dizzy or EntityLogicStackState.MoveDisable)
            entity.ChangeLogicStackState(EntityLogicStackState.Normal);
        // Hold had switched moving off, so a living hero looks at the joystick again.
        if (entity is EntityHero hero && !hero.ShouldDie()) hero.CheckIsMoveJoyTouched();
    }

    private void HideEffects()
    {
        foreach (var effect in buffElementVFXDict.Values)
            VFXSystem.RecycleVFXInstance(effect);
        // Without this, a later removal of an element would recycle the same effect twice.
        buffElementVFXDict.Clear();
        VFXSystem.RecycleDizzyEffect(entity.mountNode);
        VFXSystem.RecycleInvincibleEffect(entity.mountNode);
        HideShield();
        ShowFrontShield(false);
    }
}
