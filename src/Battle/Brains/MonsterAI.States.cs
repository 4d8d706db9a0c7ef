/*
 * Turns a state into deeds. ChangeState calls StateExit for the old state and StateEnter for the
 * new one, which hands attacks and skills to the unit's attackCtrl. For the other living states
 * ActionOf reads an action and its arguments from the table row, and Queue turns them into moves
 * for actionManager, a walk being followed by a chase. Take keeps chases and walks in the list
 * moves, to use them again.
 */
namespace GameFramework;

/// <summary>What each state begins.</summary>
public sealed partial class MonsterAI
{
    private const int RushBonus = 10000;
    private const int Melee = 1;

    /// <summary>
    /// A row's number is cast to this, so the values must match those in the table. For 0, which
    /// ActionOf gives for Attack, PerformSkill and Dead, there is no name here and no case in
    /// Queue.
    /// </summary>
    private enum ActionValue
    {
        Idle = 1,
        AwayFromPlayer = 2,
        RandomDirection = 3,
        RandomLeftOrRight = 4,
        RushToPlayer = 5,
        MoveToPlayer = 6,
        PartrolAlongXAxisLoop = 7,
        PartrolAlongZAxisLoop = 8,
        PartrolAlongNPathLoop = 9,
        PartrolAlongXAxisOnce = 10,
        PartrolAlongZAxisOnce = 11,
        PartrolAlongNPathOnce = 12,
    }

    private void StateEnter(EntityAIState state)
    {
        switch (state)
        {
            case EntityAIState.Attack:
                entity.attackCtrl.StartAttack();
                break;
            case EntityAIState.PerformSkill:
                entity.attackCtrl.PerformSkill(performSkillIndex);
                break;
            case EntityAIState.Dead:
                break;
            default:
                var (value, args) = ActionOf(state);
                Queue(value, args);
                // It stands behind the state's action and so runs when that has ended. If a change
                // of state clears the queue first, it isn't run at all.
                if (state == EntityAIState.BeforeHit) actionManager.AddActionDelegate(CheckFallback);
                break;
        }
    }

    private void StateExit(EntityAIState state)
    {
        // A stun may have come before the blow.
        if (state == EntityAIState.Attack) entity.attackCtrl.RecycleEarlyWarning();
        // Takes back what Queue put on when the state began. Each entry needs exactly one exit, or
        // the bonuses no longer cancel out.
        if (ActionOf(state).Value == ActionValue.RushToPlayer) entity.entityData.ApplyAttributes(AttributeName.MoveSpeedPercent, -RushBonus, true);
    }

    private (ActionValue Value, float[] Args) ActionOf(EntityAIState state)
    {
        if (aiTableData is not { } row) return default;
        var (value, args) = state switch
        {
            EntityAIState.BeforeHit => (row.BeforeHit, row.BeforeHitArgs),
            EntityAIState.MainLoop => (row.MainLoop, row.MainLoopArgs),
            EntityAIState.AfterAttack => (row.AfterAttack, row.AfterAttackArgs),
            EntityAIState.AfterSkill1 => (row.AfterSkill1, row.AfterSkill1Args),
            EntityAIState.AfterSkill2 => (row.AfterSkill2, row.AfterSkill2Args),
            EntityAIState.AfterSkill3 => (row.AfterSkill3, row.AfterSkill3Args),
            _ => (0, null),
        };
        return ((ActionValue)value, args ?? []);
    }

    private void Queue(ActionValue value, float[] args)
    {
        var (first, second) = (args.Length > 0 ? args[0] : 0, args.Length > 1 ? args[1] : 0);
        switch (value)
        {
            case ActionValue.Idle:
                entity.animatorCtrl.TryPlayAnimation(AnimationName.Idle);
                actionManager.AddAction(new ActionMoveIdle(first));
                break;
            case ActionValue.AwayFromPlayer:
                Walk(Take(static unit => new ActionMoveDirection(unit)), first, -WayToTarget);
                break;
            case ActionValue.RushToPlayer:
                entity.entityData.ApplyAttributes(AttributeName.MoveSpeedPercent, RushBonus);
                Walk(Take(static unit => new ActionMoveDirection(unit)), first, WayToTarget);
                break;
            case ActionValue.RandomDirection:
                Walk(Take(static unit => new ActionMoveRandomDirection(unit)), first);
                break;
            case ActionValue.RandomLeftOrRight:
                Walk(Take(static unit => new ActionMoveRandomHorizontal(unit)), first);
                break;
            case ActionValue.MoveToPlayer:
                Chase();
                break;
            case ActionValue.PartrolAlongXAxisLoop or ActionValue.PartrolAlongXAxisOnce:
                Patrol(new ActionPatrolRangeHorizontal(entity), first, second, value == ActionValue.PartrolAlongXAxisOnce);
                break;
            case ActionValue.PartrolAlongZAxisLoop or ActionValue.PartrolAlongZAxisOnce:
                Patrol(new ActionPatrolRangeVertical(entity), first, second, value == ActionValue.PartrolAlongZAxisOnce);
                break;
            case ActionValue.PartrolAlongNPathLoop or ActionValue.PartrolAlongNPathOnce:
                var path = new ActionPatrolNPath(entity);
                path.SetDistance(first);
                if (value == ActionValue.PartrolAlongNPathOnce) path.SetLoopCount(1);
                actionManager.AddAction(path);
                break;
        }
    }

    /// <summary>
    /// Its length is the distance over the ground, not 1: from (0, 0, 0) to (3, 2, 4) it is (3, 0,
    /// 4), which is 5 long. Without a target it is zero.
    /// </summary>
    private Vector3 WayToTarget => entity.AttackTarget is { } target ? (target.Position - entity.Position) with { Y = 0 } : Vector3.Zero;

    private void Walk(ActionMoveDirection walk, float distance, Vector3? direction = null)
    {
        if (direction is { } way) walk.SetDirection(way);
        walk.SetDistance(distance);
        actionManager.AddAction(walk);
        Chase();
    }

    private void Patrol(ActionPatrolRange patrol, float min, float max, bool isOnce)
    {
        // A row that gives just one number, say 3, arrives as min 3 and max 0, as Queue fills in 0
        // for what is missing. The range then becomes 3 to 3 and never runs backwards.
        patrol.SetRange(min, Math.Max(min, max));
        if (isOnce) patrol.SetLoopCount(1);
        actionManager.AddAction(patrol);
    }

    // What has taken root waits.
    private void Chase()
    {
        if (entity.unitTableData.Speed > 0) actionManager.AddAction(Take(static unit => new ActionMoveToTarget(unit)));
    }

    // A monster changes its mind all the time, but there are few things that it does.
    private T Take<T>(Func<EntityBase, T> make) where T : ActionMoveBase
    {
        // The type must be the very same: ActionMoveRandomDirection is an ActionMoveDirection too,
        // and a rush must not get one. IsFree passes over a move that ended in this frame, since
        // its manager may still be in the middle of it; if no other is free, a new one is made.
        foreach (var known in moves)
            if (known is T { IsFree: true } move && move.GetType() == typeof(T))
            {
                move.Renew();
                return move;
            }
        var made = make(entity);
        moves.Add(made);
        return made;
    }

    // A fighter at close quarters goes on with what it did until somebody comes near; the others set out.
    private void CheckFallback()
    {
        if (AIState != EntityAIState.BeforeHit) return;
        // The view range is a multiple of AttackRange, cut to a whole number: 2.9 counts as 2, and
        // with an AttackRange of 3 the target must be within 6. AIState stays BeforeHit during the
        // chase that follows.
        if (monsterTableData?.AttackType != Melee || IsTargetInAttackRange((int)GameConfig.GetMonsterFallbackActionViewRange()))
        {
            Chase();
            return;
        }
        // The exit comes first so that a rush bonus is taken off before Queue puts it on again.
        // The new actions line up behind the delegate that is running this, which leaves the queue
        // when it returns.
        StateExit(EntityAIState.BeforeHit);
        StateEnter(EntityAIState.BeforeHit);
    }
}
