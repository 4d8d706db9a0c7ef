using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's magic rings and the ring lottery. The active rings strengthen the hero.</summary>
public static partial class MagicRingModel
{
    private static readonly List<MagicRingGameData> allGameDataList = [];
    private static readonly Attributes allAttrDataDic = new();
    private static MagicRingBoxGameData? ringBoxGameData;

    static MagicRingModel() => Statics.Register(typeof(MagicRingModel), Clear, Connect, isOfAccount: true);

    public static event Action? Event_OnUpdateRingInfo;

    public static IReadOnlyList<MagicRingGameData> AllGameDataList => allGameDataList;

    public static MagicRingBoxGameData RingBoxGameData => ringBoxGameData ??= new();

    /// <summary>The ring chosen on the ring screens.</summary>
    public static MagicRingGameData? CurSelectRing { get; private set; }

    public static long TotalAttack => allAttrDataDic.ValueOf(ConstGameData.AttrIDAttack);

    public static long TotalHP => allAttrDataDic.ValueOf(ConstGameData.AttrIDHP);

    public static long TotalDefend => allAttrDataDic.ValueOf(ConstGameData.AttrIDDefend);

    public static long BattlePower { get; private set; }

    /// <summary>Today's kills, which earn free draws.</summary>
    public static int killAllNumber { get; private set; }

    /// <summary>Free draws used today.</summary>
    public static int useFreeCount { get; private set; }

    /// <summary>Free draws of a day at most.</summary>
    public static int MaxBoxFreeCountCount => TableDataSystem.GetConstant(Constant.FreeRingDraws);

    /// <summary>Kills that earn a free draw.</summary>
    public static int killNumberIntervalCount => Math.Max(TableDataSystem.GetConstant(Constant.KillsOfFreeRingDraw), 1);

    public static int MaxKillNumberOfDay => killNumberIntervalCount * MaxBoxFreeCountCount;

    /// <summary>Takes over what the server says at login. After a reconnection the screens go on with the same records.</summary>
    public static void Initalize(RingInfoNotify ringInfoNotify)
    {
        if (allGameDataList.Count == 0)
            allGameDataList.AddRange(TableDataSystem.GetAllRingTableData().Select(static row => new MagicRingGameData(row)));
        foreach (var ring in allGameDataList)
            ring.SetData(ringInfoNotify.Ring.FirstOrDefault(entry => entry.RingId == ring.ID));
        CalculateAllRingAttr();
        Event_OnUpdateRingInfo.Raise();
    }

    public static void UpdateRingInfo(RingInfoUpdateNotify ringInfoUpdateNotify)
    {
        GetRing(ringInfoUpdateNotify.Ring.RingId)?.SetData(ringInfoUpdateNotify.Ring);
        CalculateAllRingAttr();
        RefreshRedDot();
        Event_OnUpdateRingInfo.Raise();
    }

    public static void InitRingBox(RingBoxNotify ringBoxNotify)
    {
        RingBoxGameData.SetRound(Math.Max(ringBoxNotify.CurRound, 1), ringBoxNotify.Position);
        (killAllNumber, useFreeCount) = (ringBoxNotify.KillNum, ringBoxNotify.UsedDrawFreeCount);
        RingBoxGameData.SetFreeCount(killAllNumber / killNumberIntervalCount);
        RefreshMagicBoxRedDot();
    }

    public static MagicRingGameData? GetRing(int id) => allGameDataList.Find(ring => ring.ID == id);

    /// <summary>Chooses a ring; an unknown one leaves the choice.</summary>
    public static void SetCurMagic(int ringID) => CurSelectRing = GetRing(ringID) ?? CurSelectRing;

    /// <returns>What all active rings bring.</returns>
    public static List<AttributeData> GetAllAttrs() => [.. allAttrDataDic];

    /// <summary>Adds up the active rings, and with them the player's battle power.</summary>
    public static void CalculateAllRingAttr()
    {
        allAttrDataDic.Clear();
        BattlePower = 0;
        foreach (var ring in allGameDataList)
        {
            if (!ring.IsActive) continue;
            var own = GetAllAttrData(ring);
            ring.SetBattlePower(own.BattlePower);
            BattlePower += ring.BattlePower;
            allAttrDataDic.Add(own);
        }
        UserInfoModel.RefreshBattlePower(true);
    }

    /// <returns>What the ring's level brings, raised by its star, and the star's passive attribute.</returns>
    public static Attributes GetAllAttrData(MagicRingGameData gameData) =>
        RingStrength.Of(gameData.UpgradeRow, gameData.StarRow, gameData.BuffActivationCount);

    private static void Clear()
    {
        allGameDataList.Clear();
        allAttrDataDic.Clear();
        ringBoxGameData = null;
        (killAllNumber, useFreeCount, BattlePower) = (0, 0, 0);
        (CurSelectRing, currentRedDotIndex) = (null, BelongType.None);
    }
}
