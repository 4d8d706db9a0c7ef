using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's runes and the rune lottery. They strengthen the hero, the pets and all equipment.</summary>
public static partial class RunesModel
{
    private const int FirstPool = 1;

    private static readonly Dictionary<int, WeaponRunesGameData> weaponRuneGameDatas = [];
    private static readonly Dictionary<int, GeneralRuneGameData> generalRuneGameData = [];
    private static readonly List<RunesBoxGameData> awardPool = [];

    static RunesModel() => Statics.Register(typeof(RunesModel), Clear, Connect, isOfAccount: true);

    /// <summary>The totals were computed anew.</summary>
    public static event Action? Event_OnTalentRefesh;

    public static event Action? Event_OnRuneUpgrade;

    public static event Action? Event_OnGeneralUpgrade;

    public static IReadOnlyDictionary<int, WeaponRunesGameData> WeaponRuneGameDatas => weaponRuneGameDatas;

    public static IReadOnlyDictionary<int, GeneralRuneGameData> GeneralRuneGameData => generalRuneGameData;

    /// <summary>The prizes of the lottery by their place on the wheel.</summary>
    public static IReadOnlyList<RunesBoxGameData> AwardPool => awardPool;

    /// <summary>What the next total level of the weapon runes asks for.</summary>
    public static IReadOnlyList<RunesWeaponGrowupCostTableData> TalentUpgradeCostList => TableDataSystem.GetAllRunesWeaponGrowupCostTableData();

    /// <summary>Free draws used today.</summary>
    public static int FreeCountReceiveBox { get; private set; }

    public static int FreeCountRunesBox => TableDataSystem.GetConstant(Constant.FreeRuneDraws);

    /// <summary>Takes over what the server says at login.</summary>
    public static void InitGeneralRuneGameData(IReadOnlyList<UserTalentProtocol> talents)
    {
        if (generalRuneGameData.Count == 0)
            foreach (var row in TableDataSystem.GetAllRune_General())
            {
                if (!generalRuneGameData.TryGetValue(row.Group, out var rune)) generalRuneGameData[row.Group] = rune = new(row.Group);
                rune.AddUpgradeTableData(row);
            }
        foreach (var rune in generalRuneGameData.Values)
            rune.SetLevel(talents.FirstOrDefault(talent => talent.TalentType == rune.Group)?.Level ?? 0);
        RefreshGeneralRedDot();
    }

    /// <summary>Takes over the server's slot levels. What they bring is added up by the next <see cref="CalculateAttr"/>.</summary>
    public static void InitWeaponRuneGameData(IReadOnlyList<WeaponSlotOutGroupProtocol> groups)
    {
        foreach (var row in TableDataSystem.GetAllRunesWeaponTableData())
        {
            if (!weaponRuneGameDatas.TryGetValue(row.Group, out var runes)) weaponRuneGameDatas[row.Group] = runes = new(row);
            var group = groups.FirstOrDefault(entry => entry.WeaponSlotOutGroupId == row.Group);
            if (group != null) runes.TotalLevel = group.TotalLevel;
            runes.SlotOf(row.GrowID).SetLevel(group?.WeaponSlot.FirstOrDefault(slot => slot.WeaponSlotOutId == row.ID)?.Level ?? 0);
        }
        RedDotRefresh();
    }

    /// <summary>The answer to an upgrade, once the roulette has stopped on it.</summary>
    public static void WeaponRuneUpgrade(WeaponSlotOutLevelUpResp reply)
    {
        if (weaponRuneGameDatas.TryGetValue(reply.WeaponSlotOutGroupId, out var runes)
            && TableDataSystem.GetSingleRunesWeaponTableData(reply.WeaponSlot.WeaponSlotOutId) is { } row)
            runes.SlotOf(row.GrowID).SetLevel(reply.WeaponSlot.Level);
        CalculateAttr(false);
        Event_OnRuneUpgrade.Raise();
    }

    public static void GeneralRuneUpgrade(BigTalentUpdateNotify message)
    {
        if (generalRuneGameData.TryGetValue(message.UserTalent.TalentType, out var rune)) rune.SetLevel(message.UserTalent.Level);
        CalculateAttr(false);
        Event_OnGeneralUpgrade.Raise();
    }

    public static void InitAwardPool(TalentAwardPoolNotify message)
    {
        FreeCountReceiveBox = message.FreeCount;
        for (var i = 0; i < message.TalentBox.Count; i++)
        {
            var prize = new RunesBoxGameData(message.TalentBox[i].TalentBoxId, message.TalentBox[i].ReceiveCount);
            if (i < awardPool.Count) awardPool[i] = prize;
            else awardPool.Add(prize);
        }
        if (awardPool.Count == 0)
            foreach (var row in TableDataSystem.GetAllRune_Box())
                if (row.Group == FirstPool)
                    awardPool.Add(new(row.ID, 0));
        RefreshBoxFreeRedDot();
    }

    /// <returns>What a general rune brings at its level, if anything.</returns>
    public static AttributeData? GetGeneralRunesBuffByType(int group) =>
        generalRuneGameData.GetValueOrDefault(group)?.GetLevelData() is { } row ? AttributeData.GetOne(row.Type, row.Num) : null;

    private static void Clear()
    {
        weaponRuneGameDatas.Clear();
        generalRuneGameData.Clear();
        awardPool.Clear();
        FreeCountReceiveBox = 0;
        ClearTotals();
    }
}
