using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's VIP level and what comes with it every day.</summary>
public static class VipModel
{
    private const int Unknown = -1;

    static VipModel() => Statics.Register(typeof(VipModel), () =>
    {
        (VipLevel, VipExp, LoginDayNum, IsDailyExpBoxRecived, VipExpBuyNum, isVIPLevelUp) = (Unknown, 0, 0, false, 0, false);
    }, static () =>
    {
        ModuleUnlockSystem.ModuleUnlockedEvent += OnModuleUnlockedEvent;
        RedDotManager.Event_Refresh += RefreshVipRedDot;
        GiftPackModel.Event_GiftGroupUpdate += RefreshVipRedDot;
    }, isOfAccount: true);

    public static event Action? Event_VipDataUpdate;

    /// <summary>-1 until the server has said it.</summary>
    public static int VipLevel { get; private set; } = Unknown;

    public static long VipExp { get; private set; }

    /// <summary>Days in a row with a login.</summary>
    public static int LoginDayNum { get; private set; }

    public static bool IsDailyExpBoxRecived { get; private set; }

    public static int VipExpBuyNum { get; private set; }

    /// <summary>A new level waits to be celebrated.</summary>
    public static bool isVIPLevelUp { get; set; }

    public static void UpdateVipData(UpdateVipNotify data)
    {
        var hasNewLevel = data.Level != VipLevel;
        // The first word of a login is no news.
        isVIPLevelUp |= hasNewLevel && VipLevel != Unknown;
        (VipLevel, VipExp, LoginDayNum) = (data.Level, data.Exp, data.DayNum);
        (IsDailyExpBoxRecived, VipExpBuyNum) = (data.DailyExpBoxRecived, data.VipExpBuyNum);
        UserInfoModel.SetVIPLevelAndExp(data.Level, (int)Math.Clamp(data.Exp, 0, int.MaxValue));
        if (hasNewLevel) HeroModel.RefreshHeroPower();
        RefreshVipRedDot();
        Event_VipDataUpdate.Raise();
    }

    public static VipTableData? GetVipTableDataFromLevel(int vipLevel) => TableDataSystem.GetSingleVipTableDataByLv(vipLevel);

    /// <returns>The experience of the daily box on a login day.</returns>
    public static int GetVipExpFromDayNum(int day) => TableDataSystem.GetDailyVipExp(day);

    public static void DailyExpBoxReq() => NetworkSystem.Send(GameProtocolNumber.CmdReceiveVipExpBoxReq);

    public static void VipExpBuyReq(int id) => NetworkSystem.Send(new VipExpBuyReq { VipBuyConfId = id });

    /// <summary>Whether the free gift of a VIP level can still be taken today.</summary>
    public static bool CheckDailyGiftBuyState(int level) =>
        GetVipTableDataFromLevel(level) is { } row && TableDataSystem.GetSingleGift_Gift(row.FreeGift) is { } gift && GiftPackModel.IsLeft(gift);

    /// <summary>Only the gift of the player's own level can be taken.</summary>
    public static bool GetIsShowRedDot(int level) => VipLevel > 0 && level == VipLevel && CheckDailyGiftBuyState(level);

    public static void RefreshVipRedDot()
    {
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.VIP))
            RedDotManager.SetValid(RedDotDefine.Vip, !IsDailyExpBoxRecived || GetIsShowRedDot(VipLevel), false);
    }

    private static void OnModuleUnlockedEvent(ModuleName module)
    {
        if (module == ModuleName.VIP) RefreshVipRedDot();
    }
}
