using Zelk.Physics;

namespace GameFramework;

/// <summary>Stands at the root of every fighting unit: the hero, companions, monsters, part bodies and towers.</summary>
public abstract partial class EntityBase : Component, IContactListener
{
    public const int IDLE_MASS = 1000000;

    /// <summary>How many others a unit goes round at once.</summary>
    protected const int CrowdNeighbors = 10;

    /// <summary>Dies; gets the direction of the last hit.</summary>
    public event Action<Vector3>? Event_OnDead;

    /// <summary>It killed another unit.</summary>
    public event Action<EntityBase>? Event_OnKillEntity;

    public event Action? Event_OnLearnSkill;

    public event Action? Event_OnVibrate;

    /// <summary>Health and its maximum, the part of it that is left, and the change.</summary>
    public event Action<long, long, float, long>? Event_OnHPChanged;

    /// <summary>The maximum before and after.</summary>
    public event Action<long, long>? Event_OnMaxHPChanged;

    /// <summary>Shield charges left.</summary>
    public event Action<long>? Event_OnShieldCountChanged;

    public event Action? Event_OnAttack;

    public event Action? Event_OnMoveStart;

    public event Action<Vector3>? Event_OnMove;

    public event Action? Event_OnMoveEnd;

    public event Action? Event_OnRollStart;

    public event Action? Event_OnRollEnd;

    public event Action? Event_OnEnterUnderGround;

    public event Action? Event_OnExitUnderGround;

    /// <summary>The skill's place in <see cref="combatSkillList"/>.</summary>
    public event Action<int>? Event_OnPerformSkillFinish;

    public event Action? Event_OnMeetAngle;

    public event Action? Event_OnEnterBossRoom;

    /// <summary>Who hit it, and the change of health after shields.</summary>
    public event Action<EntityBase?, long>? Event_OnHitted;

    /// <summary>A hit of this unit was critical: its size.</summary>
    public event Action<long>? Event_OnCritHitted;

    public event Action<bool>? Event_OnMovAndAttackDisabledChanged;

    public event Action<bool>? Event_OnMoveDisabled;

    public event Action? Event_OnHitMissed;

    public event Action<EntityBase>? Event_OnLight45;

    public string hpSliderName { get; set; } = "HPSlider";

    public int unitID { get; private set; }

    public int characterID { get; private set; }

    public UnitTableData unitTableData { get; private set; } = null!;

    public EntityData entityData { get; private set; } = null!;

    public SceneObject? model { get; private set; }

    public Collider? entityCollider { get; private set; }

    public Body? entityRigidbody { get; private set; }

    [Authored] public int mass { get; set; } = 1;

    public AnimatorController animatorCtrl { get; private set; } = null!;

    public MoveController moveCtrl { get; protected set; } = null!;

    public AttackController attackCtrl { get; protected set; } = null!;

    public CharacterMountNode mountNode { get; private set; } = null!;

    public HitEdit? m_HitEdit { get; private set; }

    public HPSlider? hpSlider { get; private set; }

    public ActionManager mAction { get; } = new();

    public EntityMoveState moveState { get; private set; }

    public bool isVisible { get; private set; }

    /// <summary>Its agent among the crowd; 0 for none.</summary>
    public int rvoAgentID { get; protected set; }

    /// <summary>Called by a skill.</summary>
    public bool IsSummoned { get; set; }

    /// <summary>Split off another unit.</summary>
    public bool IsDivide { get; set; }

    public bool IsBoss { get; set; }

    public bool IsElite => unitTableData.TypeID == (int)EntityType.Elite;

    public EntityType entityType { get; private set; }

    public EntityLogicState logicState { get; private set; }

    public EntityLogicStackState logicStackState { get; private set; }

    public bool IsPlayer => this == BattleManager.HeroEntity;

    public Vector3 Position => Transform.Position;

    public bool ShouldDie() => entityData.CurrentHP <= 0;

    /// <summary>It fell, or left the room. Nothing that is still under way may change it any more.</summary>
    public bool IsGone => logicState == EntityLogicState.Dead;

    // Others raise these through the unit.
    internal void RaiseHPChanged(long health, long most, float percent, long change) =>
        Event_OnHPChanged.RaiseWith((health, most, percent, change), static (listener, hp) => listener(hp.health, hp.most, hp.percent, hp.change));

    internal void RaiseMaxHPChanged(long before, long after) => Event_OnMaxHPChanged.Raise(before, after);

    internal void RaiseShieldCountChanged(long left) => Event_OnShieldCountChanged.Raise(left);

    internal void RaiseHitted(EntityBase? source, long change) => Event_OnHitted.Raise(source, change);

    internal void RaiseCritHitted(long size) => Event_OnCritHitted.Raise(size);

    internal void RaiseAttack() => Event_OnAttack.Raise();

    internal void RaiseHitMissed() => Event_OnHitMissed.Raise();

    internal void RaiseLight45(EntityBase target) => Event_OnLight45.Raise(target);

    internal void RaiseMovAndAttackDisabledChanged(bool isDisabled) => Event_OnMovAndAttackDisabledChanged.Raise(isDisabled);

    internal void RaiseMoveDisabled(bool isDisabled) => Event_OnMoveDisabled.Raise(isDisabled);

    internal void RaiseEnterBossRoom() => Event_OnEnterBossRoom.Raise();

    internal void RaiseMeetAngle() => Event_OnMeetAngle.Raise();
}
