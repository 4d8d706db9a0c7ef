/*
 * Picks the hero's target on each update, starts attacks through the base class and keeps one
 * marker on the target. While the hero moves it only searches; when it stands it keeps its target
 * as long as CanStay holds, and attacks once entity.IsAttackCooldown() is true. The event
 * subscription and the marker are taken in OnInit and given back in OnDeInit.
 */
using Zelk.Animation;

namespace GameFramework;

/// <summary>Has the hero shoot at the nearest enemy it sees while it stands, and marks whom it aims at.</summary>
public sealed class HeroAttackController : AttackController
{
    private SceneObject? attackTargetTip;
    private EntityBase? lastTarget;

    public override void UpdateProgress()
    {
        if (entity.ShouldDie() || entity.entityData.IsDizzied() || Disabled || !BattleModel.Challenge_AttackEnable())
        {
            ShowTip(null);
            return;
        }
        if (entity.moveCtrl.IsMoving)
        {
            Search();
        }
        else
        {
            // While an attack plays, a standing hero keeps its target, even one that dies or goes
            // out of reach.
            if (!IsPlayingAttackAnimation())
            {
                if (!CanStay(entity.AttackTarget)) Search();
                if (entity.AttackTarget != null && entity.IsAttackCooldown()) StartAttack();
            }
            entity.moveCtrl.RotateToTarget(entity.AttackTarget);
        }
        // CanHit is asked apart from CanReach, so a target can be kept and yet go unmarked.
        ShowTip(GameLogic.CanHit(entity, entity.AttackTarget) ? entity.AttackTarget : null);
    }

    protected override void OnInit()
    {
        BattleManager.Event_OnEnterRoom += OnEnterRoomHandler;
        attackTargetTip = GameLogic.GetInstance("AttackTargetTip");
        attackTargetTip?.SetActive(false);
    }

    protected override void OnDeInit()
    {
        // Otherwise the event would hold on to this controller and go on calling it.
        BattleManager.Event_OnEnterRoom -= OnEnterRoomHandler;
        if (attackTargetTip.IsAlive()) GameLogic.RecycleInstance(attackTargetTip);
        attackTargetTip = null;
    }

    private void OnEnterRoomHandler(Room room) => entity.AttackTarget = null;

    private void Search() => entity.AttackTarget = EntityManager.FindTargetInCamera();

    private bool CanStay(EntityBase? target) => target.IsAlive() && !target.ShouldDie() && GameLogic.CanReach(entity, target);

    private void ShowTip(EntityBase? target)
    {
        if (!attackTargetTip.IsAlive())
        {
            // It went with the model that it lay under.
            if (target == null) return;
            attackTargetTip = GameLogic.GetInstance("AttackTargetTip");
            if (attackTargetTip == null) return;
        }
        if (attackTargetTip.IsActive == (target != null) && target == lastTarget) return;
        lastTarget = target;
        attackTargetTip.SetActive(target != null);
        if (target == null)
        {
            // Taken off the target, so that it doesn't go when that model does.
            attackTargetTip.Transform.SetParent(GameNode.PoolRoot);
            return;
        }
        GameTools.SetParentNormal(attackTargetTip.Transform, target.mountNode.Transform);
        attackTargetTip.GetComponent<ClipPlayer>()?.Play("TargetShow");
    }
}
