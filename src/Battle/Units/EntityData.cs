/*
 * Holds a unit's changing values: health, level and experience, control effects and figures for
 * its bullets. Other classes read them through properties, most with private setters, so changes
 * go through the methods here. Dizziness and the ban on moving are counters that hold while above
 * zero, whereas invincibility is a single flag. Progress and health are given as fractions, not as
 * numbers out of a hundred.
 */
namespace GameFramework;


/// <summary>What a unit has at the moment: health, shields, experience, and what is laid on it.</summary>
public sealed partial class EntityData
{
    public event Action? Event_OnLevelUp;

    public event Action? Event_OnExpChanged;

    public EntityBase entity { get; private set; } = null!;

    public int unitID { get; private set; }

    public EntityAttributeData attribute { get; private set; } = null!;

    /// <summary>
    /// At zero or below, the unit's ShouldDie answers true, and searches for standing units pass it
    /// over.
    /// </summary>
    public long CurrentHP { get; private set; }

    public long MaxHP { get; private set; }

    public int dizzyCount { get; private set; }

    public int moveDisableCount { get; private set; }

    public float HittedInterval { get; set; }

    /// <summary>
    /// Starts at 1, the neutral value of a factor; Modify_BulletSpeed adds to it.
    /// </summary>
    public float bulletSpeedCoeff { get; private set; } = 1;

    /// <summary>
    /// While this is anything but 0, the hero's offer leaves out skills that carry ArrowEjectCount.
    /// </summary>
    public int mThroughEnemy { get; private set; }

    public float mThroughRatio { get; private set; } = 1;

    public int bulletSputterCount { get; private set; }

    public BulletBase? mLastBullet { get; set; }

    /// <summary>
    /// A set, so adding an entry equal to one already there changes nothing.
    /// </summary>
    public HashSet<HitCreateBulletData> HitCreateBulletDataSet { get; } = [];

    public bool IsInvincible { get; private set; }

    public int Level { get; private set; } = 1;

    public int Exp { get; private set; }

    public int LevelUpExp { get; private set; }

    /// <summary>
    /// A hero whose Level has reached this is no longer offered skills that carry ExpGetPercent.
    /// </summary>
    public int MaxLevel { get; private set; }

    /// <summary>
    /// The cast comes before the division, since two ints would give 0 until the level is full: 30
    /// of 120 gives 0.25. A LevelUpExp of zero or less gives 0 instead of a division by zero.
    /// </summary>
    public float LevelUpProgress => LevelUpExp > 0 ? (float)Exp / LevelUpExp : 0;

    public void Init(EntityBase entity, int unitID) { }

    public void InitAfter() { }

    public void DeInit() { }

    public void ApplyAttributes(string name, long value, bool isRemove = false) { }

    /// <summary>
    /// Unpacks a parsed attribute into its name and value, and leaves the work to the overload that
    /// takes them apart.
    /// </summary>
    public void ApplyAttributes(AttributeData data, bool isRemove) => ApplyAttributes(data.name, data.Value, isRemove);

    public void ApplyAttributes(string str, bool isRemove) { }

    /// <summary>
    /// A fraction in spite of the name: 50 of 200 gives 0.25. MaxHP must be above zero, because
    /// float division by zero does not throw but yields NaN or infinity.
    /// </summary>
    public float GetHPPercent() => (float)CurrentHP / MaxHP;

    public float GetShieldPercent() => 0;

    public void InitHP(long hp) { }

    public long ChangeHP(EntityBase? attacker, long damage) => 0;

    /// <summary>
    /// Fills health straight to the maximum and raises no event itself.
    /// </summary>
    public void Reborn() => CurrentHP = MaxHP;

    public void RecoverHP(long value) { }

    public void RecoverHPPercent(long value) { }

    public void RecoverHPBasePercent(long value) { }

    public void ExcuteKillAdd() { }

    public void ExcuteHitRecoverHP() { }

    /// <summary>
    /// A plain switch, not a count: one call with false ends invincibility, however many calls had
    /// turned it on.
    /// </summary>
    public void SetInvincible(bool enabled) => IsInvincible = enabled;

    public void AddShieldCount(long count) { }

    public void ResetShieldCount() { }

    public bool CanUseShield() => false;

    public void ResetShieldHitValue() { }

    public long GetShieldHitValue(long value) => 0;

    public void InitLevelExp(int level, int exp) { }

    public void AddExp(int addExp)
    {
        Event_OnExpChanged.Raise();
        Event_OnLevelUp.Raise();
    }

    public void AddDizzy() { }

    public void RemoveDizzy() { }

    /// <summary>
    /// Counted so that overlapping causes can hold together: the unit is free only when the count
    /// is back at zero.
    /// </summary>
    public bool IsDizzied() => dizzyCount > 0;

    public void AddMoveDisable() { }

    public void RemoveMoveDisable() { }

    public bool IsMoveDisabled() => moveDisableCount > 0;

    public bool CanApplyControlBuff() => true;

    public void AddSufferBuffElement(Element element) { }

    public void RemoveSufferBuffElement(Element element) { }

    public bool HasBuffElement(Element element) => false;

    public void AddAttackBuffElement(Element element) { }

    public void RemoveAttackBuffElement(Element element) { }

    public void AddBaby(EntityBabyBase baby) { }

    public void RemoveBaby(EntityBabyBase baby) { }

    public void AddBabyAttribute(string attribute) { }

    public void RemoveBabyAttribute(string attribute) { }

    public void AddBabyLearnSkillId(int id) { }

    public bool CheckCanBeHeadShot(EntityBase attacker) => false;

    public bool GetPlayHittedSound() => true;

    public bool GetCanTrapHit() => true;

    public bool GetLight45() => false;

    public bool GetFrontShield() => false;

    public bool GetMissHP() => false;
}
