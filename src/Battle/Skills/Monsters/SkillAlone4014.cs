/*
 * Sends a monster underground to its target, faster than it walks and with a debuff on itself.
 * OnTrigger changes its state and queues two actions: the way there and MoveUnderGroundFinish,
 * which brings it up and ends the skill. Meanwhile OnUpdate leaves a heap of earth in each new
 * cell and clears old heaps. Two flags record what has to be undone, so that uninstalling in the
 * middle restores the same values as a normal end.
 */
namespace GameFramework;

/// <summary>Digs itself in, and comes up where its target stood. The earth that it throws up stays for a while.</summary>
public sealed class SkillAlone4014 : SkillAloneWatchfulBase
{
    private const int Position = 1;
    private const float HoleSeconds = 4;

    private readonly ActionManager actionManager = new();
    /// <summary>
    /// Cells that already have their heap on this way; emptied at each trigger, so a later way may
    /// mark them again.
    /// </summary>
    private readonly HashSet<Point> underGroundMovePath = [];
    /// <summary>
    /// Entered in order of time, so the oldest heap is in front and only that one needs checking.
    /// </summary>
    private readonly Queue<(SceneObject Effect, float Since)> trail = new();
    private int moveSpeed;
    private int buffID;
    private float lifeTime;
    private bool isDigging;
    /// <summary>
    /// Kept apart from isDigging, because the debuff lasts until the skill finishes while the
    /// digging ends on coming up.
    /// </summary>
    private bool isDebuffing;
    private SceneObject? underGroundSkillEffect;

    protected override void OnInstall()
    {
        (moveSpeed, buffID, lifeTime) = (EffectArgs.Int(0), EffectArgs.Int(1), EffectArgs.Int(2));
        base.OnInstall();
        monster.attackCtrl.Event_OnPerformSkill += OnPerformSkillStart;
        monster.Event_OnPerformSkillFinish += OnPerformSkillFinish;
        actionManager.Init(false);
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        monster.attackCtrl.Event_OnPerformSkill -= OnPerformSkillStart;
        monster.Event_OnPerformSkillFinish -= OnPerformSkillFinish;
        actionManager.DeInit();
        // Both calls do nothing if their flag is down, so they fit any moment of the skill.
        StopDigging();
        EndDebuff();
        Return(ref underGroundSkillEffect);
        while (trail.TryDequeue(out var heap))
            VFXSystem.RecycleSkillEffect(heap.Effect);
    }

    // The mark lies where it comes up.
    protected override void GenerateEarlyWarning(int skillIndex)
    {
        RecycleEarlyWarning();
        var goal = monster.attackCtrl.TargetFootPosition;
        var way = (goal - monster.Position) with { Y = 0 };
        // The extra speed isn't applied yet, so it is added here: 10 units at a pace of 2 and an
        // extra 3 take 2 seconds.
        Warn(skillIndex, monster.Position, goal, way, way.Length(), way.Length() / (monster.entityData.attribute.Pace + moveSpeed));
    }

    protected override void OnTrigger()
    {
        Return(ref underGroundSkillEffect);
        underGroundSkillEffect = PlayEffect(monster.Position, autoRecycle: false, part: 2);
        Hang(underGroundSkillEffect, monster.mountNode.entityObject);
        underGroundMovePath.Clear();
        monster.EnterUnderGround();
        // A debuff left from an earlier use goes first, so one flag is enough for one debuff.
        EndDebuff();
        monster.AddDebuff(buffID);
        monster.entityData.ApplyAttributes(AttributeName.MoveSpeed, moveSpeed);
        isDigging = isDebuffing = true;
        var way = new ActionMovePathFinding(monster);
        way.SetEndPos(monster.attackCtrl.TargetBodyPosition);
        actionManager.AddAction(way);
        // Queued behind the movement, to run when that is done.
        actionManager.AddActionDelegate(MoveUnderGroundFinish);
    }

    protected override void OnUpdate(float delta)
    {
        if (monster.logicStackState == EntityLogicStackState.UnderGround)
        {
            var cell = MapCreator.GetRoomXY(monster.Position);
            // Add returns true only for a cell not yet visited, so standing still or crossing the
            // way again leaves no second heap.
            if (underGroundMovePath.Add(cell) && PlayEffect(MapCreator.GetWorldPosition(cell), autoRecycle: false, part: 3) is { } heap) trail.Enqueue((heap, Updater.AliveTime));
        }
        // Clears at most one heap in a frame; others that are due follow in the next ones.
        if (trail.TryPeek(out var oldest) && Updater.AliveTime - oldest.Since >= lifeTime) VFXSystem.RecycleSkillEffect(trail.Dequeue().Effect);
    }

    private void OnPerformSkillStart(int position)
    {
        if (position != Position) return;
        monster.SetHPVisible(false);
        monster.SetColliderEnable(false);
        PlayEffect(monster.Position, part: 1);
    }

    private void OnPerformSkillFinish(int position)
    {
        if (position == Position) EndDebuff();
    }

    private void EndDebuff()
    {
        if (!isDebuffing) return;
        isDebuffing = false;
        monster.RemoveDebuff(buffID);
    }

    private void MoveUnderGroundFinish()
    {
        StopDigging();
        EndSkill(Position);
        // Detached from the monster with its place in the world kept, so the hole stays while the
        // monster walks away.
        underGroundSkillEffect?.Transform.SetParent(GameNode.BattleField, keepWorld: true);
        actionManager.AddActionWaitDelegate(HoleSeconds, () => Return(ref underGroundSkillEffect));
        PlayEffect(monster.Position, part: 4);
    }

    private void StopDigging()
    {
        if (!isDigging) return;
        isDigging = false;
        // Subtracts what OnTrigger added; the flag above keeps a second call from slowing the
        // monster below its own speed.
        monster.entityData.ApplyAttributes(AttributeName.MoveSpeed, -moveSpeed, true);
        // A dead monster is left in its state.
        if (!monster.ShouldDie()) monster.ExitUnderGround();
    }
}
