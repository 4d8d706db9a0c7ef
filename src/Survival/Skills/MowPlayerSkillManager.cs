/*
 * Holds the skills learnt in this run and turns a chosen card into a new or higher level.
 * OnCreated settles the weapon, maps passive skills to the main ones they awaken, starts the
 * weapon's skill and fills the weighted pools. UpgradeSkill then changes the owned lists, has
 * MowHeroSkillSystem build or raise the skill's object, and tells listeners. The offers are drawn
 * from these lists and pools.
 */
namespace GameFramework;

/// <summary>What the hero has learnt in this run, and what is offered next.</summary>
public sealed partial class MowPlayerSkillManager : Component
{
    /// <summary>
    /// The meal's group; the BaseDamageRate of its level 1 row is what OnHealthRegenPercent
    /// receives.
    /// </summary>
    private const int HealGroup = 900000;

    /// <summary>
    /// Keyed by the LinkSkill of the awakened rows; several main skills may share one passive.
    /// </summary>
    private readonly Dictionary<int, HashSet<int>> passiveToMainDict = [];

    static MowPlayerSkillManager() => Statics.Register(typeof(MowPlayerSkillManager), static () => { });

    /// <summary>A skill was learnt or has grown.</summary>
    public static event Action? Event_OnSkillsChanged;

    /// <summary>In the order they were learnt, the weapon's first.</summary>
    public List<MowSkillItemData> MainSkillList { get; } = [];

    public List<MowSkillItemData> PassiveSkillList { get; } = [];

    /// <summary>
    /// Holds the entries of both pools below, so the weight of an owned skill is found whichever
    /// kind it is.
    /// </summary>
    public List<MowSkillWeight> RandomSkillPool { get; } = [];

    public List<MowSkillWeight> MainRandomSkillPool { get; } = [];

    public List<MowSkillWeight> PassiveRandomSkillPool { get; } = [];

    public Weapons SkillWeapon { get; private set; }

    /// <summary>
    /// The weapon's skill takes one of these places too.
    /// </summary>
    public bool IsFullMainSkill => MainSkillList.Count >= ConstManager.MainSkillMaxCount;

    public bool IsFullPassiveSkill => PassiveSkillList.Count >= ConstManager.PassiveSkillMaxCount;

    public bool OnCheckHaveSkill(MowSkillItemData data) => FindOwned(data.SkillGroupId) != null;

    /// <returns>The main skills that this passive one awakens.</returns>
    public IReadOnlySet<int> GetMainSkillSet(int passiveSkillGroupID) =>
        passiveToMainDict.TryGetValue(passiveSkillGroupID, out var mains) ? mains : new HashSet<int>();

    /// <summary>Learns the skill, or raises it by a level.</summary>
    public void UpgradeSkill(MowSkillItemData data)
    {
        // A meal leaves before any level changes, so Event_OnSkillsChanged isn't raised for it.
        if (data.IsSpecialSkill)
        {
            if (ToolsUtil.GetMowSkillFromGroupAndLevel(HealGroup, 1) is { } meal) MowPlayer.Default?.PlayerProp.OnHealthRegenPercent(meal.BaseDamageRate);
            return;
        }
        // Raised before the lookup, which needs the row of the new level. The card may be the
        // owned skill itself, as GetSkillList hands those out.
        data.SkillLevel++;
        if (ToolsUtil.GetMowSkillFromGroupAndLevel(data.SkillGroupId, data.SkillLevel) is { } row)
        {
            if (FindOwned(data.SkillGroupId) is { } owned)
            {
                // Matters when data is a separate object with the same group; for the owned skill
                // itself it changes nothing.
                owned.SkillLevel = data.SkillLevel;
                MowHeroSkillSystem.Instance.UpgradeSkill(data);
            }
            else
            {
                // From here on data is the owned entry; its SkillId keeps this first row while
                // SkillLevel grows.
                data.SkillId = row.ID;
                (row.DamageType < 1 ? PassiveSkillList : MainSkillList).Add(data);
                MowHeroSkillSystem.Instance.AddMowSkill(data);
            }
        }
        Event_OnSkillsChanged.Raise();
    }

    protected override void OnCreated()
    {
        // Must come before the two Init calls, which both look up tables by it. A stored 0 becomes
        // 1, a 9 becomes 5.
        SkillWeapon = (Weapons)Math.Clamp(MowManager.Data.MowWeaponType.Value, 1, 5);
        foreach (var row in TableDataSystem.GetAllMowSkillTableData())
        {
            if (row.Level != ConstManager.SuperWeaponMaxLevel) continue;
            if (!passiveToMainDict.TryGetValue(row.LinkSkill, out var mains)) passiveToMainDict[row.LinkSkill] = mains = [];
            mains.Add(row.GroupId);
        }
        InitWeaponSkill();
        InitRandomSkillPool();
    }

    private void InitWeaponSkill()
    {
        // An empty result leaves the hero without a weapon skill. The first row gives the starting
        // level, the last one the passive that awakens it.
        if (ToolsUtil.GetWeaponSkillByWeaponType((int)SkillWeapon, 1) is not [var first, ..] rows) return;
        var skill = new MowSkillItemData
        {
            SkillGroupId = first.GroupId,
            SkillId = first.ID,
            SkillLevel = first.Level,
            isMainSkill = true,
            LinkPassiveSkillGroup = rows[^1].LinkSkill,
        };
        MainSkillList.Add(skill);
        // Goes round UpgradeSkill, so the level stays that of the row and no event is raised.
        MowHeroSkillSystem.Instance.AddMowSkill(skill);
    }

    private void InitRandomSkillPool()
    {
        foreach (var row in ToolsUtil.GetRandomSkillPoolList((int)SkillWeapon))
        {
            var weight = new MowSkillWeight(row.SkillGroupID, row.Weight);
            // A group without a level 1 row fails this pattern and lands in the main pool.
            var isPassive = ToolsUtil.GetMowSkillFromGroupAndLevel(row.SkillGroupID, 1) is { DamageType: < 1 };
            (isPassive ? PassiveRandomSkillPool : MainRandomSkillPool).Add(weight);
            RandomSkillPool.Add(weight);
        }
    }

    private MowSkillItemData? FindOwned(int group) =>
        MainSkillList.Find(skill => skill.SkillGroupId == group) ?? PassiveSkillList.Find(skill => skill.SkillGroupId == group);

    /// <summary>
    /// Owning the passive at whatever level is enough.
    /// </summary>
    private bool IsLinked(MowSkillItemData skill) => PassiveSkillList.Exists(passive => passive.SkillGroupId == skill.LinkPassiveSkillGroup);

    /// <summary>
    /// The level stays at 1, because UpgradeSkill returns early for special skills and NextLevel
    /// doesn't add to it.
    /// </summary>
    private static MowSkillItemData OnCreateHPSkill(int upgradeCount) =>
        new() { IsSpecialSkill = true, SkillLevel = 1, SkillGroupId = HealGroup, UpgradeCount = upgradeCount };
}
