namespace GameFramework;

/// <summary>A tower, which stands where the map put it. What it does comes from its row, its weapons and its skills.</summary>
public class EntityTowerBase : EntityAIBase
{
    protected override bool HasCollider => false;

    public override long GetBossHP() => entityData.MaxHP;

    protected override void OnInit()
    {
        base.OnInit();
        (moveCtrl, attackCtrl) = (new MoveController(), new AttackController());
        moveCtrl.Init(this);
        attackCtrl.Init(this);
        EntityManager.AddTower(this);
        TakeStrength();
        moveCtrl.SetRotate(0);
        BattleManager.Event_OnKillAllMonster += FallSilent;
    }

    protected override void OnInitAfter()
    {
        base.OnInitAfter();
        SetHPVisible(false);
    }

    protected override void OnDeInitLogic()
    {
        BattleManager.Event_OnKillAllMonster -= FallSilent;
        base.OnDeInitLogic();
    }

    // The room is won.
    private void FallSilent(Room room) => attackCtrl.Disabled = true;
}

public sealed class EntityTower8001 : EntityTowerBase;

public sealed class EntityTower8002 : EntityTowerBase;

public sealed class EntityTower8003 : EntityTowerBase;

public sealed class EntityTower8004 : EntityTowerBase;

public sealed class EntityTower8005 : EntityTowerBase;
