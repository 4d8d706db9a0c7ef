/*
 * Holds the shared state of a run as live values, which tell their followers as soon as they
 * change. OnInit restores the stored weapon and chapter; InitGameData sets the run's values back
 * and then readies the pools. Bonuses are summed in the Add values, which Accumulator finds by
 * attribute, and they must be added after the reset, which wipes them. The reset leaves weapon,
 * chapter and CriticalDamageRate alone.
 */
using Zelk.Platform;

namespace GameFramework;

/// <summary>The values of a survival run that more than one object needs, and the pools that outlive it.</summary>
public sealed partial class DataManager
{
    /// <summary>
    /// Used when no choice has been stored.
    /// </summary>
    private const int FirstChapter = 1000;

    /// <summary>One of <see cref="Weapons"/>; kept from run to run.</summary>
    public LiveValue<int> MowWeaponType { get; } = new();

    /// <summary>Kept from run to run.</summary>
    public LiveValue<int> MowChapterIdSelect { get; } = new(1001);

    /// <summary>The run's clock in seconds. It stands still while a boss lives.</summary>
    public LiveValue<float> GameTime { get; } = new();

    /// <summary>Within the level.</summary>
    public LiveValue<int> HeroExp { get; } = new();

    /// <summary>What the next level takes.</summary>
    public LiveValue<int> MaxExp { get; } = new();

    /// <summary>Counted from 0.</summary>
    public LiveValue<int> HeroLevel { get; } = new();

    /// <summary>
    /// While true, a touched magnet does nothing, so two pulls can't change the reach at once.
    /// </summary>
    public LiveValue<bool> IsMagnetRunning { get; } = new();

    /// <summary>How near orbs come by themselves.</summary>
    public LiveValue<float> CurItemRangeRadius { get; } = new(ConstManager.MowMagnetRadius);

    /// <summary>
    /// The reach without bonuses, from which MowMagnet works out CurItemRangeRadius when its pull
    /// ends.
    /// </summary>
    public LiveValue<float> BaseItemRangeRadius { get; } = new(ConstManager.MowMagnetRadius);

    public LiveValue<int> KillAllMonsterCount { get; } = new();

    /// <summary>Soldiers and elites.</summary>
    public LiveValue<int> KillMonsterCount { get; } = new();

    /// <summary>
    /// Reported to the server at the end of the run, apart from KillMonsterCount.
    /// </summary>
    public LiveValue<int> KillBossCount { get; } = new();

    public LiveValue<int> SkillAwakeCount { get; } = new();

    /// <summary>Talent points picked up.</summary>
    public LiveValue<int> MowCoinCount { get; } = new();

    /// <summary>Revivals left in this run.</summary>
    public LiveValue<int> EveryGameRebornCount { get; } = new(1);

    /// <summary>In 1/10000: a critical hit is twice as strong.</summary>
    public int CriticalDamageRate { get; set; } = 20000;

    public LiveValue<int> AddMaxHPValue { get; } = new();

    public LiveValue<int> AddMaxHPRate { get; } = new();

    public LiveValue<int> AddDamageValue { get; } = new();

    /// <summary>
    /// In 1/10000, and summed with the element's rate before multiplying. 1000 here and 500 for
    /// Pyro make 1500, so 100 damage becomes 115.
    /// </summary>
    public LiveValue<int> AddDamageRate { get; } = new();

    public LiveValue<int> AddMoveSpeedRate { get; } = new();

    public LiveValue<int> AddReduceDamageRate { get; } = new();

    public LiveValue<int> AddReduceDamageValue { get; } = new();

    /// <summary>
    /// In 1/10000, held against a draw from 0 to 10000: 2500 makes about one hit in four critical,
    /// and 0 none.
    /// </summary>
    public LiveValue<int> AddCriticalRate { get; } = new();

    /// <summary>
    /// Adds to CriticalDamageRate: 5000 makes 25000, so a critical hit of 100 deals 250.
    /// </summary>
    public LiveValue<int> AddCriticalDamageRate { get; } = new();

    public LiveValue<int> AddAttackSpeedRate { get; } = new();

    public LiveValue<int> AddExpRate { get; } = new();

    /// <summary>
    /// In 1/10000 of BaseItemRangeRadius.
    /// </summary>
    public LiveValue<int> AddExpRangeRate { get; } = new();

    public LiveValue<int> AddHealthRegenRate { get; } = new();

    /// <summary>
    /// Counts only for hits of this element, as do the four rates below for theirs.
    /// </summary>
    public LiveValue<int> AddCryoDamageRate { get; } = new();

    public LiveValue<int> AddPyroDamageRate { get; } = new();

    public LiveValue<int> AddElectroDamageRate { get; } = new();

    public LiveValue<int> AddAnemoDamageRate { get; } = new();

    public LiveValue<int> AddToxDamageRate { get; } = new();

    /// <summary>Takes up what the player chose last.</summary>
    public void OnInit()
    {
        var weapon = (Weapons)Preferences.GetInt(ConstManager.MowSelectWeaponKey, (int)Weapons.Arch);
        // A stored weapon that isn't ready now gives way to Arch. The stored choice itself isn't
        // overwritten here.
        MowWeaponType.Value = (int)(ToolsUtil.IsWeaponReady(weapon) ? weapon : Weapons.Arch);
        MowChapterIdSelect.Value = Preferences.GetInt(ConstManager.MowChapterIdSelect, FirstChapter);
    }

    public void InitGameData()
    {
        // First the values, since followers hear of each change at once, then the pools.
        ResetGameData();
        InitPool();
    }

    /// <summary>
    /// Leaves the pools as they are; instances still out are taken back by ClearAllPool.
    /// </summary>
    public void Clear() => ResetGameData();

    public void ResetGameData()
    {
        // Each line tells its followers before the next one runs. Whoever follows HeroExp
        // therefore still reads the old HeroLevel at that moment.
        GameTime.Value = 0;
        HeroExp.Value = 0;
        MaxExp.Value = 0;
        HeroLevel.Value = 0;
        // A run that ended during a pull would otherwise leave the magnets of the next one without
        // effect.
        IsMagnetRunning.Value = false;
        BaseItemRangeRadius.Value = ConstManager.MowMagnetRadius;
        // A pull that was cut short may have left the reach far too wide.
        CurItemRangeRadius.Value = ConstManager.MowMagnetRadius;
        KillAllMonsterCount.Value = 0;
        KillMonsterCount.Value = 0;
        KillBossCount.Value = 0;
        SkillAwakeCount.Value = 0;
        MowCoinCount.Value = 0;
        // One revival if the table has no such row.
        EveryGameRebornCount.Value = TableDataSystem.GetConstantRow(Constant.NightRevivals)?.IntValue ?? 1;
        ResetSkillData();
    }

    /// <summary>What adds to an attribute, or null for one that nothing adds to.</summary>
    public LiveValue<int>? Accumulator(MowAttributeType attribute) => attribute switch
    {
        MowAttributeType.Attribute_AddMaxHPValue => AddMaxHPValue,
        MowAttributeType.Attribute_AddMaxHPRate => AddMaxHPRate,
        MowAttributeType.Attribute_AddDamageValue => AddDamageValue,
        MowAttributeType.Attribute_AddDamageRate => AddDamageRate,
        MowAttributeType.Attribute_AddMoveSpeedRate => AddMoveSpeedRate,
        MowAttributeType.Attribute_AddReduceDamageRate => AddReduceDamageRate,
        MowAttributeType.Attribute_AddCriticalRate => AddCriticalRate,
        MowAttributeType.Attribute_AddCriticalDamageRate => AddCriticalDamageRate,
        MowAttributeType.Attribute_AddAttackSpeedRate => AddAttackSpeedRate,
        MowAttributeType.Attribute_AddExpRate => AddExpRate,
        MowAttributeType.Attribute_AddReduceDamageValue => AddReduceDamageValue,
        MowAttributeType.Attribute_AddCryoDamageRate => AddCryoDamageRate,
        MowAttributeType.Attribute_AddPyroDamageRate => AddPyroDamageRate,
        MowAttributeType.Attribute_AddElectroDamageRate => AddElectroDamageRate,
        MowAttributeType.Attribute_AddAnemoDamageRate => AddAnemoDamageRate,
        MowAttributeType.Attribute_AddToxDamageRate => AddToxDamageRate,
        MowAttributeType.Attribute_AddExpRangeRate => AddExpRangeRate,
        MowAttributeType.Attribute_AddHealthRegenRate => AddHealthRegenRate,
        _ => null,
    };

    private void ResetSkillData()
    {
        // Goes through the enum instead of a list of values, so a new bonus is reset only if it
        // has both an enum entry and a case in Accumulator. The flat element values, such as
        // Attribute_AddCryoDamageValue, have no accumulator and are passed over.
        foreach (var attribute in Enum.GetValues<MowAttributeType>())
            if (Accumulator(attribute) is { } accumulator)
                accumulator.Value = 0;
    }
}
