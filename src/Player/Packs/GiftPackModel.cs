/*
 * Joins the server's buy counts with the gift table. GiftGroupDict holds the groups as received,
 * and GiftPackDic holds a record for each table row with its count copied in. InitGiftPackInfoDict
 * builds those records, so it has to run before UpdateGiftGroupInfo can change them. Both store
 * the message first, because the count lookups and the red dot read GiftGroupDict.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The gift packs by group, and how often the player has bought each.</summary>
public static class GiftPackModel
{
    private const int FreeChapterGift = 4099;

    static GiftPackModel() => Statics.Register(typeof(GiftPackModel), static () =>
    {
        GiftGroupDict.Clear();
        GiftPackDic.Clear();
    }, static () =>
    {
        ModuleUnlockSystem.ModuleUnlockedEvent += OnModuleUnlockedEvent;
        RedDotManager.Event_Refresh += RefreshChapterRedDot;
    }, isOfAccount: true);

    public static event Action? Event_GiftGroupUpdate;

    /// <summary>As the server says them.</summary>
    public static Dictionary<int, GiftGroupProtocol> GiftGroupDict { get; } = [];

    /// <summary>All packs of the tables, by group and in their order.</summary>
    public static OrderedDictionary<int, List<GiftPackData>> GiftPackDic { get; } = [];

    public static void InitGiftPackInfoDict(GiftInfoListNotify message)
    {
        // Groups that the message leaves out keep their last state, and the packs built below
        // still read it.
        foreach (var group in message.GiftGroup)
            GiftGroupDict[group.GiftGroupId] = group;
        GiftPackDic.Clear();
        foreach (var row in TableDataSystem.GetAllGift_Gift())
        {
            // A group takes its place when its first row turns up, which keeps groups and packs in
            // table order.
            if (!GiftPackDic.TryGetValue(row.Gift_Team, out var packs)) GiftPackDic[row.Gift_Team] = packs = [];
            var pack = new GiftPackData(row);
            pack.SetBuyCount(GetGiftPackInfoFromGroupIdAndGiftId(row.Gift_Team, row.ID)?.BuyNum ?? 0);
            packs.Add(pack);
        }
        RefreshChapterRedDot();
        Event_GiftGroupUpdate.Raise();
    }

    public static void UpdateGiftGroupInfo(GiftInfoUpdateNotify message)
    {
        var group = message.GiftGroup;
        GiftGroupDict[group.GiftGroupId] = group;
        // A pack that isn't listed keeps its count, and a listed gift without a pack is skipped.
        foreach (var gift in group.GiftInfo)
            GetPacks(group.GiftGroupId).Find(pack => pack.ID == gift.GiftId)?.SetBuyCount(gift.BuyNum);
        RefreshChapterRedDot();
        Event_GiftGroupUpdate.Raise();
    }

    /// <summary>
    /// For an unknown group the empty list is new and not stored, so adding to it changes nothing
    /// here.
    /// </summary>
    public static List<GiftPackData> GetPacks(int groupId) => GiftPackDic.GetValueOrDefault(groupId) ?? [];

    /// <summary>
    /// Null stands for an unknown group as well as an unknown gift. IsLeft and InitGiftPackInfoDict
    /// read it as bought 0 times, but GetCurGiftsConfig leaves such a pack out.
    /// </summary>
    public static GiftInfoProtocol? GetGiftPackInfoFromGroupIdAndGiftId(int groupId, int giftId) =>
        GiftGroupDict.GetValueOrDefault(groupId)?.GiftInfo.FirstOrDefault(gift => gift.GiftId == giftId);

    /// <summary>Whether the player may still have more of a pack.</summary>
    public static bool IsLeft(Gift_Gift row) => (GetGiftPackInfoFromGroupIdAndGiftId(row.Gift_Team, row.ID)?.BuyNum ?? 0) < row.Buy_Limit;

    /// <returns>The packs of a group that can be bought now.</returns>
    public static List<Gift_Gift> GetCurGiftsConfig(int groupId) =>
    [
        .. TableDataSystem.GetAllGift_Gift().Where(row => row.Gift_Team == groupId
            && GetGiftPackInfoFromGroupIdAndGiftId(groupId, row.ID) is { } gift && gift.BuyNum < row.Buy_Limit && IsUnlocked(row)),
    ];

    /// <summary>Unlike in other tables, the number is that of a stage.</summary>
    public static bool IsUnlocked(Gift_Gift row) => row.Unlock_Type == 0 || (row.Unlock_Type == (int)ConditionType.PassNormalChapter1021
        && (MainStageModel.GetUnlockedStageGameData(DifficultyLevel.Normal)?.StageID ?? 0) >= row.Unlock_Num.value);

    public static void RefreshChapterRedDot()
    {
        if (!ModuleUnlockSystem.IsModuleUnlocked(ModuleName.DailySelect)) return;
        // The dot is only touched when this row exists and is free.
        if (TableDataSystem.GetSingleGift_Gift(FreeChapterGift) is not { Price_Type: (int)GiftPriceType.Free } row) return;
        RedDotManager.SetValid(RedDotDefine.ChapterGiftBtn, IsLeft(row), false);
    }

    public static void OnModuleUnlockedEvent(ModuleName type)
    {
        if (type == ModuleName.DailySelect) RefreshChapterRedDot();
    }
}
