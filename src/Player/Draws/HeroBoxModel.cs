/*
 * Keeps the server's latest state of each hero box and derives the badges for calls and prizes
 * from it. Both notifications store their boxes through Take, which also sets the prize badge,
 * then refresh the call badges and raise their event, so listeners find the new state. Unlocked
 * modules, changed item counts and the badge manager's refresh lead to the call badges as well,
 * without new box data.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The call for heroes: calls made, free ones used today, and prizes claimed for their number.</summary>
public static class HeroBoxModel
{
    public const int HeroBox = 1001;

    /// <summary>
    /// A changed count of this item refreshes the call badges; the prices compared there come from
    /// the table row.
    /// </summary>
    private const int DrawItem = 16;

    private static readonly Dictionary<int, HeroBoxProtocol> heroBoxDict = [];

    static HeroBoxModel() => Statics.Register(typeof(HeroBoxModel), heroBoxDict.Clear, static () =>
    {
        ModuleUnlockSystem.ModuleUnlockedEvent += OnModuleUnlockedEvent;
        BagModel.Event_OnPropsCountChanged += OnPropsCountChangedHandler;
        RedDotManager.Event_Refresh += RefreshRecruitRedDot;
    }, isOfAccount: true);

    public static event Action? Event_InitHeroBoxData;

    public static event Action? Event_UpdateHeroBoxData;

    /// <summary>Free calls of a day.</summary>
    public static int DailyMaxFreeCount => TableDataSystem.GetConstant(Constant.FreeHeroCalls);

    /// <summary>
    /// Both modules are needed, so the unlock handler reacts to either.
    /// </summary>
    private static bool IsOpen => ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Call) && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.HeroBox);

    public static void InitHeroBoxData(HeroBoxNotify data)
    {
        foreach (var box in data.HeroBoxes)
            Take(box);
        RefreshRecruitRedDot();
        Event_InitHeroBoxData.Raise();
    }

    public static void UpdateHeroBoxData(HeroBoxUpdateNotify data)
    {
        Take(data.HeroBox);
        RefreshRecruitRedDot();
        Event_UpdateHeroBoxData.Raise();
    }

    /// <summary>
    /// Null until the server has sent this box.
    /// </summary>
    public static HeroBoxProtocol? GetHeroBoxProtocolFromHeroBoxId(int boxId) => heroBoxDict.GetValueOrDefault(boxId);

    /// <summary>
    /// A prize's id is also the number of calls it needs. With 25 calls made, prizes at 10, 20 and
    /// 30, and 10 already claimed, the prize at 20 lights the badge. Without a table row it is off.
    /// </summary>
    public static void RefreshSliderAwardRedDot(HeroBoxProtocol data) => RedDotManager.SetValid(RedDotDefine.HeroBoxAward,
        TableDataSystem.GetSingleHeroBoxTableData(HeroBox)?.CallNumReward.Any(reward => reward.id <= data.OpenCount && !IsHasReceiveIds(data.ReceiveIds, reward.id)) ?? false,
        false);

    public static void RefreshRecruitRedDot()
    {
        // While the calls are locked or the row is missing, the badges stay as they were.
        if (!IsOpen || TableDataSystem.GetSingleHeroBoxTableData(HeroBox) is not { } row) return;
        RedDotManager.SetValid(RedDotDefine.HeroBoxOneRecruit, GameDataUtil.CheckPropsIsEnough(row.CostItem.id, row.CostItem.value), false);
        RedDotManager.SetValid(RedDotDefine.HeroBoxTenRecruit, GameDataUtil.CheckPropsIsEnough(row.CostItem10.id, row.CostItem10.value), false);
        // The free call's badge waits for the box's data. With 2 free calls a day, 1 used lights
        // it and 2 used put it out.
        if (GetHeroBoxProtocolFromHeroBoxId(HeroBox) is { } box)
            RedDotManager.SetValid(RedDotDefine.HeroAdOpenBtn, box.FreeOpenCount < DailyMaxFreeCount, true);
    }

    public static bool IsHasReceiveIds(IEnumerable<int> ids, int openNumber) => ids.Contains(openNumber);

    public static void OnModuleUnlockedEvent(ModuleName type)
    {
        if (type is ModuleName.Call or ModuleName.HeroBox) RefreshRecruitRedDot();
    }

    public static void OnPropsCountChangedHandler(long instanceID, int tableID, long remainCount)
    {
        if (tableID == DrawItem) RefreshRecruitRedDot();
    }

    /// <summary>
    /// Replaces the box's earlier state as a whole, so nothing of it is merged.
    /// </summary>
    private static void Take(HeroBoxProtocol box)
    {
        heroBoxDict[box.HeroBoxId] = box;
        RefreshSliderAwardRedDot(box);
    }
}
