using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The season: its path of rewards, and the tasks that lead along it.</summary>
public static partial class SeasonPassModel
{
    private const int Cups = 27;
    private const long ShortestWaitMs = 10_000;

    private static readonly List<BattlePassRewardProtocal> mAwardReceiveState = [];
    private static readonly Dictionary<int, long> mTaskRefreshTimeData = [];
    private static readonly OrderedDictionary<int, List<SeasonPassQuestData>> mTaskData = [];
    private static BattlePassInitResp mSeasonPassportServerData = new();
    private static int refreshTimer;

    static SeasonPassModel() => Statics.Register(typeof(SeasonPassModel), Clear, static () =>
    {
        BagModel.Event_OnPropsCountChanged += OnPropsCountChangedHandler;
        UserInfoModel.Event_CurrencyChanged += static currency => OnPropsCountChangedHandler(0, (int)currency, 0);
        RedDotManager.Event_Refresh += RefreshRewardRedDot;
        RedDotManager.Event_Refresh += RefreshTasksRedDot;
        MonthCardModel.Event_MonthCardDataUpdate += RefreshRewardRedDot;
    }, isOfAccount: true);

    public static event Action? Event_BattlePassRewardUpdateNotify;

    public static event Action? Event_BattlePassQuestUpdateNotify;

    public static event Action? Event_BattlePassLvUpdateNotify;

    /// <summary>The whole state is here anew: at the login, and when tasks or a season began.</summary>
    public static event Action? Event_Initialized;

    public static bool mIsBuyPassport => mSeasonPassportServerData.HasBuy;

    /// <summary>0 before the first level is full.</summary>
    public static int mPassportLv => mSeasonPassportServerData.Lv;

    public static int mPassportExp => mSeasonPassportServerData.Exp;

    /// <summary>Boxes from beyond the last level that wait to be claimed.</summary>
    public static int mReceiveExterBoxTimes => mSeasonPassportServerData.ExtraBox;

    /// <summary>The season's number, from 1; 0 before the server has said it.</summary>
    public static int mCurSeasonPassOrder => mSeasonPassportServerData.BattlePassOrder;

    public static int mCurMaxLevel { get; private set; }

    /// <summary>By module, in the order of the table.</summary>
    public static IReadOnlyDictionary<int, List<SeasonPassQuestData>> TaskData => mTaskData;

    /// <summary>By module, in server time.</summary>
    public static IReadOnlyDictionary<int, long> TaskRefreshTimeData => mTaskRefreshTimeData;

    /// <summary>Asks for everything.</summary>
    public static void OnBattlePassInitRequest()
    {
        if (mTaskData.Count == 0) GetBattlePassTaskConfig();
        NetworkSystem.Send(GameProtocolNumber.CmdBattlePassInitReq, null, BattlePassInitHandler);
    }

    /// <summary>Has all tasks begin anew.</summary>
    public static void GetBattlePassTaskConfig()
    {
        foreach (var quests in mTaskData.Values)
            quests.Clear();
        foreach (var row in TableDataSystem.GetAllBattlePassQuestTableData())
        {
            if (!mTaskData.TryGetValue(row.Belong, out var quests)) mTaskData.Add(row.Belong, quests = []);
            quests.Add(new(row));
        }
        mCurMaxLevel = TableDataSystem.GetCurPassportMaxLevel();
    }

    public static void BattlePassInitHandler(NetworkGameData data)
    {
        if (!data.isSucceed) return;
        GetBattlePassTaskConfig();
        mSeasonPassportServerData = data.Message<BattlePassInitResp>().Clone();
        TakeRewards(mSeasonPassportServerData.BattlePasses);
        mTaskRefreshTimeData.Clear();
        foreach (var group in mSeasonPassportServerData.Quests)
        {
            mTaskRefreshTimeData.TryAdd(group.GroupId, group.RefreshTimeMs);
            foreach (var quest in group.Quests)
                Find(group.GroupId, quest.Id)?.Update(quest);
        }
        AwaitRefresh();
        RefreshRewardRedDot();
        RefreshTasksRedDot();
        Event_Initialized.Raise();
    }

    public static void BattlePassRewardUpdateNotify(BattlePassRewardUpdateNotify message)
    {
        TakeRewards(message.BattlePasses);
        RefreshRewardRedDot();
        Event_BattlePassRewardUpdateNotify.Raise();
    }

    public static void BattlePassQuestUpdateNotify(BattlePassQuestUpdateNotify message)
    {
        Find(message.GroupId, message.Quest.Id)?.Update(message.Quest);
        RefreshTasksRedDot();
        Event_BattlePassQuestUpdateNotify.Raise();
    }

    public static void BattlePassLevelUpdateNotify(BattlePassLevelUpdateNotify message)
    {
        var state = mSeasonPassportServerData;
        (state.Lv, state.HasBuy, state.Exp, state.ExtraBox) = (message.Lv, message.HasBuy, message.Exp, message.ExtraBox);
        RefreshRewardRedDot();
        Event_BattlePassLvUpdateNotify.Raise();
    }

    /// <returns>What was taken of a level; none when nothing was.</returns>
    public static BattlePassRewardProtocal? GetPassAwardReceiveStateDataByID(int id) => mAwardReceiveState.Find(state => state.Id == id);

    /// <returns>Whether a level that was reached holds something for the player; for videos only what needs none.</returns>
    public static bool HasReward(BattlePassRewardTableData row) => row.Lv <= mPassportLv
        && (GetPassAwardReceiveStateDataByID(row.ID) is not { HasReceive: true } state || (mIsBuyPassport && !state.SpHasReceive)
            || (MonthCardModel.IsHasSuperMonthCard && !state.AdHasReceive));

    public static bool GetCurTaskMoudleIsShowRedDot(IReadOnlyCollection<SeasonPassQuestData> quests) =>
        quests.Any(static quest => quest.State == ReceiveAwardStatus.CanReceive);

    /// <returns>The time until a module's tasks begin anew; nothing when that is not known.</returns>
    public static string GetTaskEndCountDownTextByType(int module) => mTaskRefreshTimeData.TryGetValue(module, out var time)
        ? TimeUtil.MillSecondsToYHMSTimeText(Math.Max(time - TimerSystem.TimestampMillisecond, 0)) : "";

    /// <summary>Whether a module's tasks are open to the player: those that ask for an item, for whoever holds enough, others with their feature.</summary>
    public static bool IsModuleOpen(BattlePassModuleTableData module) => module.Unlock switch
    {
        < 1 => true,
        (int)ConditionType.ItemGetCount1012 =>
            (module.Num.id == Cups ? UserInfoModel.Cup : BagModel.GetPropsCountByID(module.Num.id)) >= module.Num.value,
        var feature => ModuleUnlockSystem.IsModuleUnlocked((ModuleName)feature),
    };

    public static void RefreshRewardRedDot()
    {
        if (!ActivityModel.GetActivityIsOpenByType(ActiveType.ActiveBattlepass)) return;
        var hasReward = TableDataSystem.GetCurPassportRewardTableData().Skip(1).Any(HasReward);
        RedDotManager.SetValid(RedDotDefine.SeasonAwardToggle, hasReward || mReceiveExterBoxTimes > 0, false);
    }

    public static void RefreshTasksRedDot()
    {
        if (!ActivityModel.GetActivityIsOpenByType(ActiveType.ActiveBattlepass) || !ModuleUnlockSystem.IsModuleUnlocked(ModuleName.BattlePassport)) return;
        RedDotManager.SetValid(RedDotDefine.SeasonTaskToggle, mTaskData.Any(static module => GetCurTaskMoudleIsShowRedDot(module.Value)
            && TableDataSystem.GetSingleBattlePassModuleTableData(module.Key) is { } row && IsModuleOpen(row)), false);
    }

    private static void OnPropsCountChangedHandler(long instanceID, int tableID, long count)
    {
        if (tableID == Cups) RefreshTasksRedDot();
    }

    private static SeasonPassQuestData? Find(int module, int id) => mTaskData.GetValueOrDefault(module)?.Find(quest => quest.taskID == id);

    private static void TakeRewards(IEnumerable<BattlePassRewardProtocal> rewards)
    {
        mAwardReceiveState.Clear();
        mAwardReceiveState.AddRange(rewards);
    }

    // Tasks that have begun anew are not pushed. This clock may be a little ahead of the server's: then it asks again.
    private static void AwaitRefresh()
    {
        TimerSystem.Close(refreshTimer);
        refreshTimer = mTaskRefreshTimeData.Count == 0 ? 0 : TimerSystem.StartTimerWithTimestamp(
            Math.Max(mTaskRefreshTimeData.Values.Min(), TimerSystem.TimestampMillisecond + ShortestWaitMs), static _ => OnBattlePassInitRequest());
    }

    private static void Clear()
    {
        TimerSystem.Close(refreshTimer);
        refreshTimer = 0;
        mAwardReceiveState.Clear();
        mTaskRefreshTimeData.Clear();
        mTaskData.Clear();
        mSeasonPassportServerData = new();
        mCurMaxLevel = 0;
    }
}
