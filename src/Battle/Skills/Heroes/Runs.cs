/*
 * Effects tied to the movement of their unit. One counts running time in an update and fires a fan
 * of bullets whenever the delay is full. The other keeps an effect at the unit's feet and leaves
 * the dropped trail to a manager; going underground takes the effect away, coming up makes a new
 * one, and a new room clears the trail.
 */
namespace GameFramework;

/// <summary>Fires while its unit runs. Standing neither goes on with the time nor forgets it.</summary>
/// <param name="bullet">What it fires.</param>
/// <param name="angles">Into which directions, counted from that of the run.</param>
public sealed class SkillAloneRunningShot(int bullet, int[] angles) : SkillAloneHeroBase
{
    private float delaytime;
    private float time;

    protected override void OnInstall()
    {
        delaytime = SkillArgs.Float(0);
        Updater.AddUpdate(ClassName, OnUpdate);
    }

    protected override void OnUninstall() => Updater.RemoveUpdate(ClassName, OnUpdate);

    private void OnUpdate(float delta)
    {
        if (!entity.moveCtrl.IsMoving) return;
        time += delta;
        if (time < delaytime) return;
        // Keeps what is left over, so the rhythm does not drift: with a delay of 0.5, a time of
        // 0.52 fires and leaves 0.02. An update fires one fan at most; a larger rest waits for the
        // next update in motion.
        time -= delaytime;
        foreach (var angle in angles)
            Fire(bullet, entity.moveCtrl.UpdateAngle + angle);
    }
}

/// <summary>Leaves a trail that weakens enemies who stand on it.</summary>
public sealed class SkillAlone1014 : SkillAloneBase
{
    private readonly SkillMovingPathDropItemManager manager = new();
    private SceneObject? skillEffect;

    protected override void OnInstall()
    {
        manager.Init(entity, this);
        BattleManager.Event_OnEnterRoom += OnEnterRoom;
        entity.Event_OnMove += OnMove;
        entity.Event_OnEnterUnderGround += OnEnterUnderGround;
        entity.Event_OnExitUnderGround += OnExitUnderGround;
        // Makes the first effect by the same path as coming up from the ground.
        OnExitUnderGround();
    }

    protected override void OnUninstall()
    {
        Return(ref skillEffect);
        BattleManager.Event_OnEnterRoom -= OnEnterRoom;
        entity.Event_OnMove -= OnMove;
        entity.Event_OnEnterUnderGround -= OnEnterUnderGround;
        entity.Event_OnExitUnderGround -= OnExitUnderGround;
        manager.DeInit();
    }

    private void OnMove(Vector3 offset)
    {
        if (skillEffect != null && entity.logicStackState != EntityLogicStackState.UnderGround) skillEffect.Transform.Position = entity.Position;
    }

    private void OnEnterUnderGround() => Return(ref skillEffect);

    private void OnExitUnderGround()
    {
        Return(ref skillEffect);
        // With autoRecycle off the effect stays until this skill returns it, which is why the old
        // one goes back first.
        skillEffect = PlayEffect(entity.Position, autoRecycle: false);
    }

    private void OnEnterRoom(Room room)
    {
        manager.ClearDropItems();
        if (skillEffect == null) return;
        // The jump to the new place happens while the effect is switched off.
        skillEffect.SetActive(false);
        skillEffect.Transform.Position = entity.Position;
        skillEffect.SetActive(true);
    }
}
