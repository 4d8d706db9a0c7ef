/*
 * Carries a unit object through one life, from a table row to its return for reuse. Init clears
 * what the last life left, then builds data, collider, body and model before weapons and skills,
 * since each step reads what earlier ones set. DeInit ends the logic first and gives back the
 * health bar, model and unit object after that; a death takes the same two steps through
 * OnDeadFinish. Models come from static pools that units with the same character share.
 */
using Zelk.Physics;

namespace GameFramework;

public abstract partial class EntityBase
{
    private static readonly Dictionary<int, SceneObjectPool> CharacterModelPoolDict = [];

    static EntityBase() => Statics.Register(typeof(EntityBase), CharacterModelPoolDict.Clear);

    /// <summary>Makes a live unit of a row.</summary>
    public void Init(int id)
    {
        // Set directly and not by ChangeLogicState, whose enter and exit steps need data and parts
        // that aren't ready yet.
        logicState = EntityLogicState.Idle;
        unitID = id;
        unitTableData = TableDataSystem.GetSingleUnitTableData(id) ?? throw new ArgumentException($"There is no unit {id}");
        (divideID, divideCount, divideNum) = unitTableData.Divide is [var unit, var generations, var pieces, ..] ? (unit, generations, pieces) : (0, 0, 0);
        ForgetLastLife();
        OnInitBefore();
        entityData = new EntityData();
        logicStackState = EntityLogicStackState.Normal;
        // Needs the row, and must come before InitRigidbody and CreateModel, which choose mass and
        // attack pace by the type.
        SetEntityType((EntityType)unitTableData.TypeID);
        m_HitEdit = GetComponent<HitEdit>();
        animatorCtrl = new AnimatorController();
        mAction.Init(false);
        entityData.Init(this, unitID);
        InitCollider();
        InitRigidbody();
        CreateModel();
        // Pieces of a divided boss and summoned bosses don't set up the bar at the top.
        var isRoomsBoss = IsBoss && !IsDivide && !IsSummoned;
        if (isRoomsBoss) SetHPVisible(false);
        SetColliderEnable(true);
        OnInit();
        InitWeapon();
        m_HitEdit?.Init(this);
        hpSlider?.Init(this);
        if (this is not EntityHero)
            foreach (var skill in unitTableData.InitialSkills)
                AddInitialSkill(skill);
        // Combat skills are numbered from 1, so the first in the row gets 1.
        for (var i = 0; i < unitTableData.CombatSkills.Length; i++)
            AddCombatSkill(unitTableData.CombatSkills[i], i + 1);
        // The base GetBossHP throws, so a class whose units can be a room's boss has to override
        // it.
        if (isRoomsBoss) BattleModel.InitBossHP(GetBossHP());
        mountNode.SetEntity(this);
        mountNode.IsElite = IsElite;
        mountNode.Flash = m_HitEdit;
        entityData.InitAfter();
        // Puts the unit on the plain unit layer, which is why the layer is worked out again right
        // after it.
        SetVisible(true);
        // Skills may have let it through water or past obstacles already.
        if (HasCollider) RefreshLayer();
        else SetColliderEnable(false);
        OnInitAfter();
    }

    public void DeInit()
    {
        DeInitLogic();
        DeInitModel();
    }

    public void DeInitLogic()
    {
        animatorCtrl.DeInit();
        attackCtrl.DeInit();
        moveCtrl.DeInit();
        m_HitEdit?.DeInit();
        foreach (var weapon in weapons)
            weapon.DeInit();
        entityData.DeInit();
        SetColliderEnable(false);
        UnInstallAllSkills();
        OnDeInitLogic();
        StopCircling();
        attackTarget = null;
        dividing?.Kill();
        mAction.DeInit();
        // Only the flag is dropped, without taking the attributes back as AttackFinish does: the
        // next Init makes a new EntityData.
        rollBuffEffective = false;
        ClearBuff();
        logicState = EntityLogicState.Dead;
    }

    public void DeInitModel()
    {
        // The slider and the model are set to null once handled, so a second call can't give
        // either back twice.
        if (hpSlider != null)
        {
            hpSlider.DeInit();
            BattleManager.RecycleHPSlider(hpSliderName, hpSlider);
            hpSlider = null;
        }
        // When the pools have been cleared in the meantime, the model is only let go and not
        // recycled.
        if (model != null && CharacterModelPoolDict.TryGetValue(characterID, out var pool)) pool.RecycleInstance(model);
        model = null;
        // The unit object is handed back before OnDeInitModel runs, so overrides of that hook work
        // on a unit without slider or model.
        MapCreator.RecycleUnitEntity(this);
        OnDeInitModel();
    }

    // The object comes back as another unit, or for another battle.
    private void ForgetLastLife()
    {
        (showchallenge, climbVelocityY, HittedLastTime, HittedV) = (true, 0, float.MinValue, 0);
        (attackTimer, attackAnimationTimer, attackWaitTimer) = (0, 0, 0);
        debuffList.Clear();
        lentWeapons.Clear();
        ForgetCompanions();
    }

    public void SetEntityType(EntityType type)
    {
        entityType = type;
        UpdateName();
    }

    public void UpdateName() => SceneObject.Name = $"Entity_{entityType}{unitTableData.ID}";

    /// <summary>
    /// The hooks of Init run in a fixed order: this one before the new EntityData exists, OnInit
    /// with the model but before weapons and skills, OnInitAfter when the layer is final.
    /// </summary>
    protected virtual void OnInitBefore() { }

    protected virtual void OnInit() { }

    protected virtual void OnInitAfter() { }

    protected virtual void OnDeInitLogic() { }

    protected virtual void OnDeInitModel() { }

    /// <summary>What the boss's bar is full with.</summary>
    public virtual long GetBossHP() => throw new NotSupportedException($"Entity {unitTableData.ID} not achieve [GetBossHP]");

    private void InitRigidbody()
    {
        entityRigidbody = GetComponent<Body>();
        var hasWeapons = unitTableData.WeaponID.Length > 0;
        // Types not named here keep the mass they had, unless they are bosses. The value is kept
        // even without a body, and LogicStateEnter puts it back whenever a move starts.
        mass = entityType switch
        {
            EntityType.Monster => hasWeapons ? 100 : 10,
            EntityType.Elite => hasWeapons ? 10000 : 1000,
            _ => IsBoss ? 100000 : mass,
        };
        if (entityRigidbody == null) return;
        entityRigidbody.IsFrozen = unitTableData.Speed == 0;
        entityRigidbody.Mass = mass;
    }

    private void CreateModel()
    {
        // A row without a character of its own, below 1, uses the unit's id for the model.
        characterID = unitTableData.CharacterID >= 1 ? unitTableData.CharacterID : unitID;
        // A pool whose container is gone can't be used any more and is replaced by a new one.
        if (!CharacterModelPoolDict.TryGetValue(characterID, out var pool) || !pool.PoolContainer.IsAlive())
        {
            var template = AssetSystem.Load<SceneObject>("character_" + characterID) ?? throw new ArgumentException($"There is no model character_{characterID}");
            CharacterModelPoolDict[characterID] = pool = new SceneObjectPool(template, GameNode.PoolRoot);
        }
        model = pool.GetInstance();
        GameTools.SetParentNormal(model.Transform, Transform);
        mountNode = model.GetComponent<CharacterMountNode>() ?? model.AddComponent<CharacterMountNode>();
        hpSlider = BattleManager.GetHPSlider(hpSliderName);
        animatorCtrl.Init(this);
        // Must follow the animator's Init, as it reads the lengths of the animations.
        InitAttackCycle();
    }

    // Gear that gives attack speed counts through the attribute set; this is the weapon's and the row's own pace.
    private void InitAttackCycle()
    {
        var isHero = entityType == EntityType.Hero;
        var prefix = isHero ? CharacterModel.WeaponType.ToString() : "";
        var coefficient = isHero ? GameConfig.GetWeaponSpeedCorrectCoeff(CharacterModel.WeaponType) : 1;
        var seconds = (animatorCtrl.GetAnimationOriginTime(prefix + AnimationName.AttackPrev) + animatorCtrl.GetAnimationOriginTime(prefix + AnimationName.AttackEnd)) / coefficient;
        var (speed, interval) = (unitTableData.AttackSpeed, unitTableData.AttackInterval);
        // The row counts in milliseconds, the animation in seconds. With speed 400, interval 200
        // and 0.5 s of animation, 500 > 400: it plays 0.25 faster, lasts 0.4 s and waits 0.2 s.
        // With speed 800 it lasts its 0.5 s and the wait is (800 - 500 + 200) / 1000 = 0.5 s.
        // Either way both times add up to speed plus interval, the span that IsAttackCooldown
        // checks.
        var isTooSlow = seconds * 1000 > speed;
        var added = isTooSlow ? seconds * 1000 / speed - 1 : coefficient - 1;
        (attackAnimationTime, attackWaitTime) = isTooSlow ? (speed / 1000f, interval / 1000f) : (seconds, (speed - seconds * 1000 + interval) / 1000);
        animatorCtrl.AddAnimationSpeed(AnimationName.AttackPrev, added);
        animatorCtrl.AddAnimationSpeed(AnimationName.AttackEnd, added);
    }
}
