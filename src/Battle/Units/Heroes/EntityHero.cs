/*
 * Carries the player's unit from setup through fighting to death and revival. Setup creates the
 * controllers and one weapon, joins the crowd simulation and takes in the equipped skills. From
 * then on frame updates advance attacks and fixed updates advance movement, and whenever a roll,
 * an attack or a hit reaction ends, the stick decides between running and idling. Death switches
 * the stick off, and the end of dying either gets the hero up or passes the matter to the battle
 * handler. Reborn and the rescue in a cleared room share GetUp and differ in the health they give.
 */
using Zelk.Physics;

namespace GameFramework;

/// <summary>The player's hero.</summary>
public sealed partial class EntityHero : EntityBase
{
    private const string DoorTag = "Map_Door";
    private const float HittedInterval = 0.5f;
    private const int RebornShield = 1003;
    private const int RebornBlast = 1041;

    // The part of its health with which it gets up in a room that is cleared.
    private const float LastBreath = 0.1f;

    /// <summary>
    /// Entries stay after use, so each LevelUp goes through the whole list again. The same name may
    /// occur more than once, and each entry is applied by itself.
    /// </summary>
    private readonly List<(string Name, long Value)> levelUpDataList = [];
    /// <summary>
    /// Lies inside the weapon model and is dropped together with it. While it is null, shots leave
    /// from the base class's node.
    /// </summary>
    private Transform? bulletSpawn;
    private SceneObject? weaponModel;
    private bool hasFrontShield;

    /// <summary>The dust at its feet.</summary>
    public SceneObject runningSmoke = null!;

    /// <summary>Runs or stands, as the stick says.</summary>
    public void CheckIsMoveJoyTouched()
    {
        // The pattern fails for a null controller or one of another type, which then counts as an
        // untouched stick.
        var isRunning = moveCtrl is HeroMoveController { IsMoveJoyTouched: true };
        ChangeLogicState(isRunning ? EntityLogicState.Move : EntityLogicState.Idle);
        animatorCtrl.TryPlayAnimation(isRunning ? AnimationName.Run : AnimationName.Idle);
    }

    public override void UpdateProcess(float delta)
    {
        base.UpdateProcess(delta);
        attackCtrl.UpdateProgress();
    }

    public override void UpdateFixed()
    {
        base.UpdateFixed();
        moveCtrl.UpdateProgress();
    }

    public override void RollEnd()
    {
        CheckIsMoveJoyTouched();
        base.RollEnd();
    }

    /// <summary>
    /// The index is ignored, so all bullets leave from one node.
    /// </summary>
    public override Transform GetBulletSpawnNode(int bulletIndex) => bulletSpawn ?? base.GetBulletSpawnNode(0);

    /// <summary>Back to full health, and safe for a moment.</summary>
    public void Reborn()
    {
        // Gets up first, so the handler finds the hero already on its feet.
        GetUp(entityData.MaxHP);
        BattleManager.BattleHandler?.OnReborn(this);
    }

    public void GiveupReborn()
    {
        BattleManager.EnableJoy(false);
        BattleManager.BattleHandler?.OnGiveUpReborn();
    }

    /// <summary>Keeps a bonus that each level brings once more.</summary>
    public void ExcuteLevelUpAttributes(string name, long value) => levelUpDataList.Add((name, value));

    /// <summary>Applies all bonuses of levels once.</summary>
    public void LevelUp()
    {
        // Walks a copy, because a bonus that adds to the list while it is applied would otherwise
        // break the loop. Such an addition first counts at the next LevelUp.
        foreach (var (name, value) in levelUpDataList.ToArray())
            entityData.ApplyAttributes(name, value);
    }

    protected override void OnInitBefore() => EntityManager.AddHero(this);

    protected override void OnInit()
    {
        base.OnInit();
        moveCtrl = new HeroMoveController();
        attackCtrl = new HeroAttackController();
        // The weapon is only created here and has no owner or id until InitWeapon calls its Init.
        weapons = [currentWeapon = new HeroWeapon()];
        moveCtrl.Init(this);
        attackCtrl.Init(this);
        entityData.HittedInterval = HittedInterval;
        moveCtrl.SetRotate(0);
        // Bonuses from an earlier setup must not be applied again.
        levelUpDataList.Clear();
        ClearSkillOffer();
        // The crowd simulation is flat: world X and Z go in as its two axes, and height is left
        // out.
        rvoAgentID = Simulator.Instance.addAgent(new(Position.X, Position.Z), 5, CrowdNeighbors, 1, 1, 0.3f, unitTableData.Speed, Vector2.Zero);
    }

    protected override void OnInitAfter()
    {
        // Gear gives its attack speed before there is an animation to speed up.
        var pace = entityData.attribute.AttackSpeed.Value;
        animatorCtrl.AddAnimationSpeed(AnimationName.AttackPrev, pace);
        animatorCtrl.AddAnimationSpeed(AnimationName.AttackEnd, pace);
        InitSelectableSkillList();
        // Each equipped skill goes through both calls, the same two steps in the same order.
        foreach (var skill in EquipModel.GetAllSkills())
        {
            UpdateSkillList(skill);
            AddEquipSkill(skill);
        }
    }

    protected override void InitWeapon()
    {
        // Init has to come first, since CreateWeaponModel reads the id and the table row from the
        // weapon.
        currentWeapon!.Init(this, CharacterModel.WeaponID);
        CreateWeaponModel();
        animatorCtrl.SetWeaponType(CharacterModel.WeaponType);
    }

    protected override void OnDeInitLogic()
    {
        EntityManager.RemoveHero(this);
        // The model may be gone already or may never have been made, so it is handed back only
        // while alive.
        if (weaponModel.IsAlive()) GameLogic.RecycleInstance(weaponModel);
        (weaponModel, bulletSpawn) = (null, null);
    }

    protected override void OnAttack() => currentWeapon?.Attack();

    protected override void OnAttackFinish() => CheckIsMoveJoyTouched();

    protected override void OnHittedFinish() => CheckIsMoveJoyTouched();

    // A shield before the hero takes most of what comes from there.
    protected override HittedData OnHittedData(HittedData data, bool bulletthrough, float bulletangle)
    {
        // Read anew at each hit, so a shield gained or lost in between counts at once.
        hasFrontShield = entityData.GetFrontShield();
        if (!hasFrontShield || bulletthrough) return data;
        // Compares the way the hero faces with the way the bullet flies, the short way round the
        // circle. Facing 350 with a bullet at 10 gives 340, so 20 apart.
        var apart = MathF.Abs(Utils.GetAngle(Transform.Forward) - bulletangle) % 360;
        // Less than 90 apart means that both point the same way and the bullet comes from behind,
        // so it counts in full. Facing 0 with a bullet at 180 is head on, and the hit becomes a
        // defended one with ratio 0.4.
        if (MathF.Min(apart, 360 - apart) < 90) return data;
        (data.type, data.hitRatio) = (HittedType.Defence, 0.4f);
        return data;
    }

    protected override void OnTriggerEnterExtra(Collider other)
    {
        // A hero who is due to die can't leave through the door, even if its body slides into it.
        if (other.SceneObject.Tag != DoorTag || ShouldDie()) return;
        // Set before EnterDoor, so that whatever entering sets off finds the hero already on its
        // way through.
        SetMoveState(EntityMoveState.ThroughingDoor);
        BattleManager.EnterDoor();
    }

    protected override void OnChangeHP(EntityBase? attacker, long hpChange)
    {
        // Only a loss makes a sound. The room is told of each change, healing included.
        if (hpChange < 0 && entityData.GetPlayHittedSound()) SoundSystem.PlayOneShot("Battle_HeroHit");
        BattleManager.RoomGenerate.PlayerHitted(hpChange);
    }

    protected override void OnDead()
    {
        base.OnDead();
        SoundSystem.PlayOneShot("Battle_HeroDeath");
        BattleManager.EnableJoy(false);
    }

    // A room whose foes are all dead isn't lost: who fell with the last of them gets up again.
    protected override void OnDeadFinish()
    {
        // Rounding up leaves at least 1 health for any maximum above zero: 5 gives 0.5 and so 1,
        // 255 gives 25.5 and so 26. Once the battle is decided there is no rescue, and the handler
        // takes over.
        if (!BattleManager.IsDecided && BattleManager.RoomGenerate.CheckIfNoEnemyInRoom(false)) GetUp((long)MathF.Ceiling(entityData.MaxHP * LastBreath));
        else BattleManager.BattleHandler?.OnHeroDeadFinish(this);
    }

    /// <summary>
    /// Takes back what dying did to state, stick, animation, bar, collider and layer. The health is
    /// handed over as a change without an attacker.
    /// </summary>
    private void GetUp(long health)
    {
        SoundSystem.PlayOneShot("Skill_Heal");
        ChangeLogicStackState(EntityLogicStackState.Normal);
        // OnDead switched the stick off. It stays off if the room is already moving the hero out
        // by itself.
        BattleManager.EnableJoy(!BattleManager.RoomGenerate.IsAutoLeavingRoom);
        entityData.ChangeHP(null, health);
        animatorCtrl.Reborn();
        moveCtrl.SetMoving(false);
        // Who fell standing has no movement to end.
        ChangeLogicState(EntityLogicState.Idle);
        SetHPVisible(true);
        SetColliderEnable(true);
        RefreshLayer();
        // Both ways of getting up grant these two buffs, with the hero as their source.
        AddBuff(RebornShield, this, 1);
        AddBuff(RebornBlast, this, 1);
    }

    private void CreateWeaponModel()
    {
        // The cast holds because OnInit puts a HeroWeapon here.
        var row = ((HeroWeapon)currentWeapon!).weaponTableData;
        weaponModel = GameLogic.GetInstance("weapon_" + currentWeapon.WeaponID);
        // Without a model the hero can still shoot: bulletSpawn stays null and GetBulletSpawnNode
        // falls back.
        if (weaponModel == null) return;
        GameTools.SetParentNormal(weaponModel.Transform, mountNode.GetMountNode(row.MountNode, 0));
        GameTools.ChangeChildLayer(weaponModel, Layer.Unit);
        bulletSpawn = TransformUtil.RecursiveFindChild(weaponModel.Transform, "BulletSpawn");
    }
}
