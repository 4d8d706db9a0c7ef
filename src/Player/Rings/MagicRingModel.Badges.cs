/*
 * Works out two badges, one for rings that can be won or grown, one for free draws. Connect runs
 * RefreshRedDot again when the ring module unlocks, an item count changes or gold changes. It
 * doesn't hook up RefreshMagicBoxRedDot, which must be called when kills or used draws change.
 */
namespace GameFramework;

/// <summary>The badges of rings that can be won or grown, and of free draws.</summary>
public static partial class MagicRingModel
{
    /// <summary>Whose ring lit the badge; the ring screens open on that page.</summary>
    public static BelongType currentRedDotIndex { get; private set; }

    public static void RefreshRedDot()
    {
        if (!ModuleUnlockSystem.IsModuleUnlocked(ModuleName.RingUI)) return;
        var ready = allGameDataList.Find(CanGrow);
        currentRedDotIndex = ready?.BelongType ?? BelongType.None;
        RedDotManager.SetValid(RedDotDefine.MagicLevelUpBtn, ready != null, false);
    }

    public static void RefreshMagicBoxRedDot()
    {
        if (!ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Call) || !ModuleUnlockSystem.IsModuleUnlocked(ModuleName.RingBox)) return;
        // The cap comes first, then only whole steps count: with 30 kills a step and a cap of 100,
        // 250 kills earn 100 / 30 = 3 draws.
        var earned = Math.Min(killAllNumber, MaxKillNumberOfDay) / killNumberIntervalCount;
        RedDotManager.SetValid(RedDotDefine.MagicOpenBoxBtn, useFreeCount < MaxBoxFreeCountCount && earned > useFreeCount, false);
    }

    private static void Connect()
    {
        ModuleUnlockSystem.ModuleUnlockedEvent += static module =>
        {
            if (module == ModuleName.RingUI) RefreshRedDot();
        };
        BagModel.Event_OnPropsCountChanged += static (_, _, _) => RefreshRedDot();
        UserInfoModel.Event_GoldChanged += RefreshRedDot;
    }

    private static bool CanGrow(MagicRingGameData ring) =>
        ring.IsActive ? CanRise(ring) || CanGainStar(ring) : HasEnough(ring.BasicTableData.Cost);

    /// <summary>
    /// A break-through costs items alone, an ordinary level gold as well.
    /// </summary>
    private static bool CanRise(MagicRingGameData ring)
    {
        if (ring.UpgradeRow is not { } row) return false;
        return ring.CanBreak ? HasEnough(row.BreakCost) : HasEnough(row.CostProp) && UserInfoModel.Gold >= row.CostCoin;
    }

    private static bool CanGainStar(MagicRingGameData ring) =>
        ring.StarRow is { } row && HasEnough(row.RingCost1) && HasEnough(row.RingCost2) && ring.Level >= row.RingBreak;

    /// <summary>
    /// A missing cost counts as not enough, so a step without one can't light the badge.
    /// </summary>
    private static bool HasEnough(IDIntValue? cost) => cost != null && GameDataUtil.CheckPropsIsEnough(cost.id, cost.value);
}
