/*
 * Turns each PayFeedbackNotify into a status and a progress for the table rows of its group. A
 * row's record is made the first time and changed in place afterwards, so references to it stay
 * good. The red dot is then worked out over all records, those of earlier groups included.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Rewards for the days on which the player has paid for something.</summary>
public static class SuperValueModel
{
    static SuperValueModel() => Statics.Register(typeof(SuperValueModel), SuperValueGameDatas.Clear, static () =>
        ModuleUnlockSystem.ModuleUnlockedEvent += static module =>
        {
            if (module == ModuleName.SuperValueFeed) RefreshSuperValueRedDot();
        }, isOfAccount: true);

    /// <summary>By row. Those of earlier groups stay.</summary>
    public static OrderedDictionary<int, SuperValueGameData> SuperValueGameDatas { get; } = [];

    public static void InitSuperValueGameData(PayFeedbackNotify message)
    {
        foreach (var row in TableDataSystem.GetAllPay_FeedBack())
        {
            if (row.Activity_set != message.GroupId) continue;
            if (!SuperValueGameDatas.TryGetValue(row.ID, out var data)) SuperValueGameDatas[row.ID] = data = new(row);
            // Received is tested first, since a claimed row can also have enough days. For a row
            // of 3 days, a total of 2 gives Init with progress 2, and a total of 5 gives
            // CanReceive with progress held at 3; once claimed, it shows the full 5.
            if (message.PayFeedbackReceiveId.Contains(row.ID)) data.SetGetRewardData(ReceiveAwardStatus.Received, message.TotalChargeDays);
            else if (message.TotalChargeDays < row.Running_days) data.SetGetRewardData(ReceiveAwardStatus.Init, message.TotalChargeDays);
            else data.SetGetRewardData(ReceiveAwardStatus.CanReceive, row.Running_days);
        }
        RefreshSuperValueRedDot();
    }

    public static void RefreshSuperValueRedDot()
    {
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.SuperValueFeed))
            RedDotManager.SetValid(RedDotDefine.SuperValue, SuperValueGameDatas.Values.Any(static data => data.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive), false);
    }
}

/// <summary>One of these rewards.</summary>
public sealed class SuperValueGameData(Pay_FeedBack tableData)
{
    public Pay_FeedBack TableData => tableData;

    public ReceiveAwardStatus ReceiveAwardStatus { get; private set; }

    /// <summary>Days with a payment so far.</summary>
    public int Progress { get; private set; }

    public void SetGetRewardData(ReceiveAwardStatus awardStatus, int progress) => (ReceiveAwardStatus, Progress) = (awardStatus, progress);
}
