namespace GameFramework;

/// <summary>A part that a unit sets beside itself for a while. Nothing can hurt it, and it doesn't follow into the next room.</summary>
public class EntityPartBodyBase : EntityAIBase
{
    /// <summary>Called once, with the unit's id, whichever way it goes.</summary>
    public Action<int>? OnRemoveEvent { get; set; }

    /// <summary>Seconds left.</summary>
    public float aliveTimer { get; private set; }

    protected override bool HasCollider => false;

    public void SetAliveTime(float time) => aliveTimer = time;

    public override void UpdateProcess(float delta)
    {
        base.UpdateProcess(delta);
        if (ShouldDie()) return;
        attackCtrl.UpdateProgress();
        aliveTimer -= delta;
        if (aliveTimer <= 0) EntityManager.RemovePartBody(this, false);
    }

    public override void UpdateFixed()
    {
        if (!ShouldDie()) moveCtrl.UpdateProgress();
    }

    protected override void OnInit()
    {
        base.OnInit();
        (moveCtrl, attackCtrl) = (new MoveController(), new AttackController());
        moveCtrl.Init(this);
        attackCtrl.Init(this);
        EntityManager.AddPartBody(this);
        entityData.SetInvincible(true);
        BattleManager.Event_OnEnterRoom += OnGotoNextRooms;
    }

    protected override void OnInitAfter()
    {
        SetHPVisible(false);
        VFXSystem.PlayCreateUnitEffect(Position);
    }

    protected virtual void OnGotoNextRooms(Room room) => EntityManager.RemovePartBody(this, true);

    protected override void OnDeInitLogic()
    {
        BattleManager.Event_OnEnterRoom -= OnGotoNextRooms;
        var removed = OnRemoveEvent;
        OnRemoveEvent = null;
        removed?.Invoke(unitTableData.ID);
        base.OnDeInitLogic();
    }
}
