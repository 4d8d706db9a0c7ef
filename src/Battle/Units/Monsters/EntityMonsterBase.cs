/*
 * Runs a monster from setup to removal. Each frame advances its attack, its blows by touch and its
 * AI, while fixed steps handle knock-back and then movement. An attack fires the weapon in turn
 * and moves on to the next, or strikes directly if there are none, and the ends of attacks and
 * skills are reported back to monsterAI. A hit that counts may push the monster, which holds its
 * stack state at Hitted until the push has died down.
 */
namespace GameFramework;

/// <summary>A monster, elite or boss.</summary>
public partial class EntityMonsterBase : EntityAIBase
{
    private const float KnockBack = 30;
    private const int KnockBackSteps = 3;

    private float hittedReal;
    /// <summary>
    /// Steps of the push still to come; below zero the push is over.
    /// </summary>
    private int hittedBackIndex;

    public MonsterTableData? monsterTableData { get; private set; }

    public MonsterAI monsterAI { get; } = new();

    /// <summary>What it attacks with, whatever a skill has lent it.</summary>
    public MonsterWeapon? OwnWeapon => weapons.Length > 0 ? (MonsterWeapon)weapons[weaponIndex] : null;

    // At close quarters each shot would throw it out of reach before its blow, and off the marks of its charges and leaps.
    private bool StandsFirm => OwnWeapon == null && monsterAI.AIState is EntityAIState.Attack or EntityAIState.PerformSkill;

    public override long GetBossHP() => entityData.MaxHP;

    public override void UpdateProcess(float delta)
    {
        base.UpdateProcess(delta);
        // Asked after the base update, which may itself cost the last health. The AI is updated
        // even for the dead, as OnDead gives it a state of its own.
        if (!ShouldDie())
        {
            attackCtrl.UpdateProgress();
            OnTriggerUpdate();
        }
        monsterAI.Update();
    }

    public override void UpdateFixed()
    {
        // Runs before movement, so the push speed is up to date in the same step.
        UpdateKnockBack();
        if (!ShouldDie()) moveCtrl.UpdateProgress();
    }

    public override bool SetHitted(HittedData data)
    {
        // A hit that the base class turns down doesn't push either.
        if (!base.SetHitted(data)) return false;
        if (data.backRatio > 0) StartHittedBack(data.backRatio);
        return true;
    }

    public void StartHittedBack(float backRatio)
    {
        // Only a monster in the Normal state can be pushed, so a second hit during a push neither
        // adds to it nor restarts it.
        if (logicStackState != EntityLogicStackState.Normal || StandsFirm) return;
        ChangeLogicStackState(EntityLogicStackState.Hitted);
        (hittedBackIndex, hittedReal) = (KnockBackSteps, backRatio * KnockBack);
    }

    public void ChangeWeapon()
    {
        // Goes round: with three weapons, index 2 is followed by 0. It needs at least one weapon,
        // since a remainder by zero throws.
        weaponIndex = (weaponIndex + 1) % weapons.Length;
        currentWeapon = weapons[weaponIndex];
    }

    protected override void OnInitBefore() => hpSliderName = IsElite ? "HPSlider_Elite" : "HPSlider_Monster";

    protected override void OnInit()
    {
        base.OnInit();
        EntityManager.AddMonster(this);
        monsterTableData = TableDataSystem.GetSingleMonsterTableData(unitID);
        moveCtrl = new MoveController();
        moveCtrl.Init(this);
        moveCtrl.SetRotate(180);
        attackCtrl = new AttackController();
        attackCtrl.Init(this);
        // All weapons are ready after this. InitWeapon only picks the first, or null if the row
        // lists none.
        weapons = [.. unitTableData.WeaponID.Select(id =>
        {
            var weapon = new MonsterWeapon();
            weapon.Init(this, id);
            return weapon;
        })];
        weaponIndex = 0;
        TakeStrength();
        animatorCtrl.SetWeaponType(WeaponType.NoWeapon);
        rvoAgentID = Simulator.Instance.addAgent(new(Position.X, Position.Z), 5, CrowdNeighbors, 1, 1, 0.3f, unitTableData.Speed, Vector2.Zero);
    }

    protected override void InitWeapon() => currentWeapon = weapons.Length > 0 ? weapons[0] : null;

    protected override void OnInitAfter()
    {
        SetHPVisible(false);
        monsterAI.Init(this);
    }

    protected override void OnDeInitLogic()
    {
        // Otherwise the others would go on steering around a monster that is gone.
        Simulator.Instance.removeAgent(rvoAgentID);
        rvoAgentID = 0;
        monsterAI.DeInit();
        isinTrigger = false;
        base.OnDeInitLogic();
    }

    protected override void OnDeInitModel() => EntityManager.RemoveMonster(this);

    protected override void OnAttack()
    {
        // Takes its own weapon, not currentWeapon, which may be a borrowed one.
        if (OwnWeapon is { } weapon)
        {
            weapon.Attack();
            if (weapons.Length > 1) ChangeWeapon();
        }
        else if (monsterAI.IsTargetInAttackRange(1) && AttackTarget is { } target && !target.ShouldDie())
        {
            Strike(target);
        }
    }

    protected override void OnAttackFinish() => monsterAI.AttackEnd();

    protected override void OnPerformSkillFinish(int index)
    {
        var skill = combatSkillList[index];
        // While the skill has triggers left, it is performed again under the same index. The AI
        // hears of the end only after the last one.
        if (!skill.GetTriggerFinish())
        {
            attackCtrl.PerformSkill(index);
            return;
        }
        monsterAI.PerformSkillEnd(index);
        skill.TriggerFinish();
    }

    protected override void OnChangeHP(EntityBase? attacker, long hpChange)
    {
        // The bar is hidden at setup and appears with the first change of health, healing
        // included.
        SetHPVisible(true);
        if (!ShouldDie()) return;
        isinTrigger = false;
        BattleManager.BattleHandler?.OnMonsterDead(this);
    }

    private void UpdateKnockBack()
    {
        if (logicStackState != EntityLogicStackState.Hitted) return;
        if (hittedBackIndex < 0)
        {
            ChangeLogicStackState(EntityLogicStackState.Normal);
            HittedV = 0;
            return;
        }
        // The push fades in equal parts. A backRatio of 1 gives 30, 20, 10 and 0 over four fixed
        // steps, and the fifth sets the state back to Normal.
        HittedV = hittedReal * hittedBackIndex / KnockBackSteps;
        hittedBackIndex--;
    }
}
