using Com.Zelk.Protocol;
using FundType = Zelk.Tables.FundType;

namespace GameFramework;

/// <summary>
/// The funds: which were bought, and what of them can be claimed. The server names a fund by its row; here the adventure funds go by the
/// number of their group.
/// </summary>
public static class FundModel
{
    public const int SignFundGroupID = 3000;

    private const int AllFunds = -1;

    private static int loginRun;
    private static int nextDayTimer;

    static FundModel() => Statics.Register(typeof(FundModel), static () =>
    {
        loginRun++;
        TimerSystem.Close(nextDayTimer);
        AdventureFundGameDataDic.Clear();
        AdventureFundBuyStatusDic.Clear();
        SignFundGameDataDic.Clear();
        SignFundBuyStatus = false;
    }, static () =>
    {
        UserInfoModel.Event_LevelChanged += UpdateAdventrue;
        // The funds are known before the stages that their steps ask for.
        MainStageModel.Event_ProgressKnown += UpdateAdventrue;
        MainStageModel.Event_CompleteSubStage += static (_, _) => UpdateAdventrue();
    }, isOfAccount: true);

    public static event Action? Event_UpdateAdventureFund;

    public static event Action? Event_UpdateSignFund;

    public static OrderedDictionary<int, List<AdventureFundGameData>> AdventureFundGameDataDic { get; } = [];

    public static Dictionary<int, bool> AdventureFundBuyStatusDic { get; } = [];

    public static OrderedDictionary<int, SignFundGameData> SignFundGameDataDic { get; } = [];

    public static bool SignFundBuyStatus { get; set; }

    /// <summary>Something of any adventure fund can be claimed.</summary>
    public static bool AdvRedDotState => GetAdvRedDotState(AllFunds);

    public static bool SignRedDotState => SignFundGameDataDic.Values.Any(static day => day.ReceiveStatus == ReceiveAwardStatus.CanReceive);

    /// <summary>Takes over the state of all funds. Conditions ask for the profile: until that is there, only the newest word counts.</summary>
    public static void Initialized(FundNotify fundNotify) => Rebuild(fundNotify).Forget();

    private static async System.Threading.Tasks.Task Rebuild(FundNotify fundNotify)
    {
        var run = ++loginRun;
        await UserInfoModel.UserInfoModelInitTcs.Task;
        if (run != loginRun) return;
        InitAdventureFund(fundNotify.Fund);
        InitSignFund(fundNotify.Fund);
        UpdateAdventrue();
        Event_UpdateSignFund.Raise();
    }

    public static void InitAdventureFund(IReadOnlyList<FundGroupProtocol> groups)
    {
        AdventureFundGameDataDic.Clear();
        AdventureFundBuyStatusDic.Clear();
        foreach (var steps in TableDataSystem.GetAllAdventureFundTableData().GroupBy(static row => row.FundType))
        {
            var row = TableDataSystem.GetAllFundCollectionTableData().FirstOrDefault(row => row.FundType == FundType.eAdventureFund && row.FundGroup == steps.Key);
            var group = row == null ? null : groups.FirstOrDefault(group => group.GroupId == row.ID);
            AdventureFundBuyStatusDic[steps.Key] = group?.IsBuy ?? false;
            if (row == null) continue;
            List<AdventureFundGameData> datas = [.. steps.Select(static step => new AdventureFundGameData(step))];
            foreach (var data in datas)
                if (group == null) data.UpdateReceivedStatus(ReceiveAwardStatus.Unlock, ReceiveAwardStatus.Init);
                else Update(data, group);
            AdventureFundGameDataDic[steps.Key] = datas;
        }
    }

    public static void InitSignFund(IReadOnlyList<FundGroupProtocol> groups)
    {
        SignFundGameDataDic.Clear();
        foreach (var row in TableDataSystem.GetAllSignFundTableData())
            SignFundGameDataDic[row.ID] = new(row);
        var group = groups.FirstOrDefault(static group => group.GroupId == SignFundGroupID);
        SignFundBuyStatus = group?.IsBuy ?? SignFundBuyStatus;
        UpdateDays(group);
    }

    /// <summary>Takes over one fund that has changed.</summary>
    public static void UpdateFundData(FundGroupProtocol group)
    {
        if (TableDataSystem.GetSingleFundCollectionTableData(group.GroupId) is not { } row) return;
        if (row.ID == SignFundGroupID)
        {
            SignFundBuyStatus = group.IsBuy;
            UpdateDays(group);
            Event_UpdateSignFund.Raise();
        }
        else if (AdventureFundGameDataDic.TryGetValue(row.FundGroup, out var datas))
        {
            AdventureFundBuyStatusDic[row.FundGroup] = group.IsBuy;
            foreach (var data in datas)
                Update(data, group);
            UpdateAdventrue();
        }
    }

    /// <summary>Opens the steps whose condition is met by now.</summary>
    public static void UpdateAdventrue()
    {
        foreach (var (fund, datas) in AdventureFundGameDataDic)
            foreach (var data in datas)
                if (data.IsFullCondition)
                    data.UpdateReceivedStatus(Open(data.FreeReceiveStatus, true), Open(data.BuyReceiveStatus, AdventureFundBuyStatusDic[fund]));
        Event_UpdateAdventureFund.Raise();

        static ReceiveAwardStatus Open(ReceiveAwardStatus status, bool isOwned) =>
            status == ReceiveAwardStatus.Unlock && isOwned ? ReceiveAwardStatus.CanReceive : status;
    }

    /// <param name="index">The fund's place; -1 for all together.</param>
    public static bool GetAdvRedDotState(int index) => index == AllFunds
        ? AdventureFundGameDataDic.Values.Any(IsAnyReady)
        : index < AdventureFundGameDataDic.Count && IsAnyReady(AdventureFundGameDataDic.GetAt(index).Value);

    private static bool IsAnyReady(List<AdventureFundGameData> datas) =>
        datas.Exists(static data => data.FreeReceiveStatus == ReceiveAwardStatus.CanReceive || data.BuyReceiveStatus == ReceiveAwardStatus.CanReceive);

    private static void Update(AdventureFundGameData data, FundGroupProtocol group)
    {
        var record = group.Fund.FirstOrDefault(record => record.FundId == data.ID);
        data.UpdateReceivedStatus(StatusOf(record?.FreeReceive), StatusOf(record?.BuyReceive));
    }

    // What can be claimed opens with the conditions, which are often known later.
    private static ReceiveAwardStatus StatusOf(bool? isReceived) => isReceived == true ? ReceiveAwardStatus.Received : ReceiveAwardStatus.Unlock;

    private static void UpdateDays(FundGroupProtocol? group)
    {
        var days = DaysSince(group);
        var place = 0;
        foreach (var day in SignFundGameDataDic.Values)
        {
            place++;
            day.SetReceiveStatus(!SignFundBuyStatus ? ReceiveAwardStatus.Init
                : group?.Fund.FirstOrDefault(record => record.FundId == day.ID)?.BuyReceive == true ? ReceiveAwardStatus.Received
                : place <= days ? ReceiveAwardStatus.CanReceive
                : ReceiveAwardStatus.Unlock);
        }
        AwaitNextDay(group, days);
    }

    // Days open by the hour of the purchase, at which the server says nothing.
    private static void AwaitNextDay(FundGroupProtocol? group, long days)
    {
        TimerSystem.Close(nextDayTimer);
        nextDayTimer = group is not { IsBuy: true } || days >= SignFundGameDataDic.Count ? 0
            : TimerSystem.StartTimerWithTimestamp(group.BuyTimeMs + days * TimerSystem.DayOfSecond * 1000, _ =>
            {
                UpdateDays(group);
                Event_UpdateSignFund.Raise();
            });
    }

    // The day of the purchase is the first, also while this clock still runs a little behind the server's.
    private static long DaysSince(FundGroupProtocol? group) => group is not { IsBuy: true } ? 0
        : Math.Max((TimerSystem.TimestampMillisecond - group.BuyTimeMs) / 1000 / TimerSystem.DayOfSecond, 0) + 1;
}
