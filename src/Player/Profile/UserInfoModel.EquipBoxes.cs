/*
 * Keeps one record for each row of the equipment box table and drives the badges for free, single
 * and tenfold openings. InitEquipBoxData replaces all records; later changes of key counts or
 * module unlocks only light or clear badges.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The boxes that equipment is drawn from.</summary>
public static partial class UserInfoModel
{
    private const int StoneKey = 8;
    private const int GoldKey = 7;

    private static readonly Dictionary<int, EquipBoxGameData> equipBoxGameDatas = [];

    public static IReadOnlyDictionary<int, EquipBoxGameData> EquipBoxGameDatas => equipBoxGameDatas;

    internal static bool HasChestKey => GameDataUtil.GetPropsCountByID(GoldKey) > 0;

    internal static bool AreEquipBoxesOpen =>
        ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Call) && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.EquipBox);

    public static void InitEquipBoxData(IReadOnlyList<EquipBoxProtocol> boxes)
    {
        // Stops the timers of the old records, which could otherwise still fire and set badges
        // from outdated data.
        ClearBoxes();
        foreach (var row in TableDataSystem.GetAllEquipBoxTableData())
        {
            // A box the server doesn't mention gets time 0 and count 0: it is free at once, with
            // 10 openings to the sure prize.
            var box = boxes.FirstOrDefault(entry => entry.Id == row.ID);
            equipBoxGameDatas[row.ID] = new(row, box?.LastFreeOpenTimeMs ?? 0, box?.OpenCount ?? 0);
        }
        // Records with a start time of 0 set no badge while being made, so this does it.
        RefreshEquipBoxRecruitRedDot();
    }

    public static void RefreshEquipBoxRecruitRedDot()
    {
        if (!AreEquipBoxesOpen) return;
        RefreshEquipGoldBoxRedDot();
        RefreshEquipStoneBoxRedDot();
    }

    public static void RefreshEquipGoldBoxRedDot() =>
        RefreshBoxRedDot(EquipBoxGameData.GoldBox, RedDotDefine.GOpenOneRecruit, RedDotDefine.GOpenTenRecruit);

    public static void RefreshEquipStoneBoxRedDot() =>
        RefreshBoxRedDot(EquipBoxGameData.StoneBox, RedDotDefine.SOpenOneRecruit, RedDotDefine.SOpenTenRecruit);

    private static void RefreshBoxRedDot(int boxID, string oneKey, string tenKey)
    {
        equipBoxGameDatas.GetValueOrDefault(boxID)?.RefreshRedDot();
        // Without a cost item the one and ten badges stay as they were.
        if (TableDataSystem.GetSingleEquipBoxTableData(boxID)?.CostItem is not { } cost) return;
        RedDotManager.SetValid(oneKey, GameDataUtil.CheckPropsIsEnough(cost.id, cost.count), false);
        // At a cost of 1 key, this asks for 10 and the line above for 1.
        RedDotManager.SetValid(tenKey, GameDataUtil.CheckPropsIsEnough(cost.id, cost.count * 10L), false);
    }

    private static void ClearBoxes()
    {
        foreach (var box in equipBoxGameDatas.Values)
            box.Close();
        equipBoxGameDatas.Clear();
    }

    private static void OnModuleUnlockedEvent(ModuleName module)
    {
        // Either module may be the last to open, so both lead here, and the refresh checks the two
        // together.
        if (module is ModuleName.Call or ModuleName.EquipBox) RefreshEquipBoxRecruitRedDot();
    }

    private static void OnPropsCountChangedHandler(long instanceID, int tableID, long remainCount)
    {
        if (!AreEquipBoxesOpen) return;
        if (tableID == StoneKey) RefreshEquipStoneBoxRedDot();
        else if (tableID == GoldKey) RefreshEquipGoldBoxRedDot();
    }
}
