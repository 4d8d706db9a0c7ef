/*
 * Turns the server's messages about login gifts, seven-day goals and refunded gifts into lists
 * whose statuses are mostly worked out here, from table rows, what was already taken and the
 * server clock. Handlers follow one path: fill the data, refresh the badge where there is one, set
 * the Has… flag, and raise the event last so that listeners read finished state. The goal updates
 * do nothing until InitSevenGoal has created the goals. ClearSevenDays drops all of this state
 * when the class is cleared.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A player's first seven days: a gift for each, goals, and gifts whose price comes back.</summary>
public static partial class ActivityModel
{
    private const long MillisecondsPerMinute = 60_000;

    /// <summary>
    /// The order matters: day 1 is at index 0, and the badge of a day is looked up with day - 1.
    /// </summary>
    private static readonly string[] goalDayKeys =
    [
        RedDotDefine.SevenGoalDay1, RedDotDefine.SevenGoalDay2, RedDotDefine.SevenGoalDay3, RedDotDefine.SevenGoalDay4,
        RedDotDefine.SevenGoalDay5, RedDotDefine.SevenGoalDay6, RedDotDefine.SevenGoalDay7,
    ];

    private static readonly List<SevenLoginGameData> sevenLoginGameDatas = [];
    private static readonly List<ZeroGiftGameData> zeroGiftGameDatas = [];

    public static event Action? Event_OnGetSevenLogin;

    public static event Action? Event_OnGetSevenGoal;

    public static event Action? Event_OnGetZeroGift;

    public static IReadOnlyList<SevenLoginGameData> SevenLoginGameDatas => sevenLoginGameDatas;

    public static bool HasSevenLoginReward { get; private set; }

    /// <summary>None before the server has told of them.</summary>
    public static SevenGoalGameData? SevenGoalGameData { get; private set; }

    public static bool HasSevenGoalReward { get; private set; }

    public static IReadOnlyList<ZeroGiftGameData> ZeroGiftGameDatas => zeroGiftGameDatas;

    /// <summary>A price still has to come back, or to be taken.</summary>
    public static bool HasZeroGiftReward { get; private set; }

    public static void InitSevenLogin(SevenLoginGiftNotify message)
    {
        // Counts midnights and not spans of 24 hours: opened at 23:00 and asked at 01:00 the next
        // day, this is already 1.
        var days = GetDeltaTimeDays(message.LoginGiftOpenTimeMs);
        var rows = TableDataSystem.GetAllLogin_Gift();
        for (var i = 0; i < rows.Count; i++)
        {
            // A taken gift is checked first, so that it can't become claimable again. Row 0 opens
            // on the opening day itself: with days = 2, rows 0 to 2 can be claimed and row 3 stays
            // at Init.
            var status = message.SevenLogin.Contains(rows[i].ID) ? ReceiveAwardStatus.Received
                : days >= i ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Init;
            // A later message changes the entries already held by position and keeps the objects,
            // so that references to them stay good. Only rows beyond the list's end get a new
            // entry.
            if (i < sevenLoginGameDatas.Count)
            {
                sevenLoginGameDatas[i].SetGetAwardStatus(status);
                continue;
            }
            var data = new SevenLoginGameData(rows[i].ID, status);
            data.SetCloseTimeMs(EndOfSevenDays(message.LoginGiftOpenTimeMs));
            sevenLoginGameDatas.Add(data);
        }
        RefreshSevenLoginRedDot();
        // Unlike the badge, this flag is set whether or not the feature is unlocked.
        HasSevenLoginReward = sevenLoginGameDatas.Exists(static day => day.GetAwardStatus == ReceiveAwardStatus.CanReceive);
        Event_OnGetSevenLogin.Raise();
    }

    public static void InitSevenGoal(SevenGoalListNotify message)
    {
        // The object is made once and then refilled, so that those who hold it see the new values.
        var goals = SevenGoalGameData ??= new(message.Score);
        goals.SetCurScore(message.Score);
        // Must come before the filling below: score rewards are only appended, so a second message
        // would otherwise list each of them twice.
        goals.Reset();
        goals.SetCloseTimeMs(EndOfSevenDays(message.SevenGoalOpenTimeMs));
        var rows = TableDataSystem.GetAllObject_Task();
        for (var i = 0; i < rows.Count; i++)
        {
            // A row that the server's list does not reach gets null, which leads to Init and a
            // progress of 0.
            var known = i < message.SevenGoal.Count ? message.SevenGoal[i] : null;
            goals.SetSevenGoalTaskAwardData(rows[i].Day, rows[i].ID, StatusOf(rows[i], known), known?.Progress ?? 0);
        }
        var days = GetDeltaTimeDays(message.SevenGoalOpenTimeMs);
        foreach (var (day, tasks) in goals.TaskGameDatas)
        {
            // Days are numbered from 1 but midnights counted from 0, so day 3 opens once two
            // midnights have passed.
            goals.SetSevenGoalUnlockStatus(day, days >= day - 1 ? ReceiveAwardStatus.Unlock : ReceiveAwardStatus.Init);
            // Sorted only after the statuses are set, because the order depends on them.
            tasks.Sort(SortCompareByStatus);
        }
        // Already claimed rewards are checked before the score, since the score still reaches
        // their threshold after claiming.
        foreach (var row in TableDataSystem.GetAllObject_Active())
            goals.AddSevenGoalScoreAwardData(new(row.ID, message.SevenGoalScoreRewardId.Contains(row.ID) ? ReceiveAwardStatus.Received
                : message.Score >= row.Score ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Init));
        TellOfGoals(goals);
    }

    /// <summary>
    /// Changes one goal in place, found by its ID over all days. An unknown ID changes no goal, but
    /// the badge, flag and event still follow.
    /// </summary>
    public static void UpdateSevenGoal(UpdateSevenGoalNotify message)
    {
        if (SevenGoalGameData is not { } goals) return;
        var changed = message.SevenGoal;
        if (goals.TaskGameDatas.Values.SelectMany(static tasks => tasks).FirstOrDefault(task => task.TableData.ID == changed.Id) is { } task)
            task.SetServerData(StatusOf(task.TableData, changed), changed.Progress);
        TellOfGoals(goals);
    }

    /// <summary>
    /// Takes the status as the caller gives it and does not check it against the score.
    /// </summary>
    public static void UpdateSevenGoalScore(int id, ReceiveAwardStatus status)
    {
        if (SevenGoalGameData is not { } goals) return;
        goals.RefreshSevenGoalScoreAwardData(id, status);
        TellOfGoals(goals);
    }

    /// <summary>What can be claimed comes first, what was claimed last.</summary>
    public static int SortCompareByStatus(SevenGoalTaskAwardGameData data1, SevenGoalTaskAwardGameData data2)
    {
        // Tuples compare by place first and by ID within a place: a claimable goal with ID 9, (0,
        // 9), comes before an unfinished one with ID 3, (1, 3). The ID is needed for a fixed
        // order, as List.Sort does not keep equal entries in place.
        return (PlaceOf(data1), data1.TableData.ID).CompareTo((PlaceOf(data2), data2.TableData.ID));

        static int PlaceOf(SevenGoalTaskAwardGameData data) => data.AwardStatus switch
        {
            ReceiveAwardStatus.CanReceive => 0,
            ReceiveAwardStatus.Received => 2,
            _ => 1,
        };
    }

    public static void InitZeroGift(ZeroGiftNotify message)
    {
        // Each message builds new objects for all rows, so references to the earlier ones no
        // longer follow the data.
        zeroGiftGameDatas.Clear();
        foreach (var row in TableDataSystem.GetAllZero_Gift())
        {
            var known = message.ZeroGift.FirstOrDefault(gift => gift.Id == row.ID);
            // The first matching arm wins, so a price that has come back is never offered again.
            // The wait is in minutes: a Time of 60 makes the price claimable 3,600,000 ms after
            // buying. A gift the server doesn't list falls to Init.
            var status = known switch
            {
                { IsBuy: true, IsBack: true } => ReceiveAwardStatus.Received,
                { IsBuy: true } when TimerSystem.TimestampMillisecond - known.BuyTime >= row.Time * MillisecondsPerMinute => ReceiveAwardStatus.CanReceive,
                _ => ReceiveAwardStatus.Init,
            };
            var gift = new ZeroGiftGameData(row.ID);
            gift.SetCloseTimeMs(EndOfSevenDays(message.StartTimeMs));
            gift.SetServerData(known?.IsBuy ?? false, status, known?.BuyTime ?? 0);
            zeroGiftGameDatas.Add(gift);
        }
        // A bought gift counts even while its price is still on the way, so this is wider than
        // "can be claimed now".
        HasZeroGiftReward = zeroGiftGameDatas.Exists(static gift => gift.IsBuy && gift.GetAwardStatus != ReceiveAwardStatus.Received);
        Event_OnGetZeroGift.Raise();
    }

    /// <summary>
    /// The check may run later than the call, once the unlock data has loaded, and then reads the
    /// list as it is at that moment.
    /// </summary>
    public static void RefreshSevenLoginRedDot() => RefreshRedDot(ModuleName.SevenLogin, static () =>
        RedDotManager.SetValid(RedDotDefine.SevenLogin, sevenLoginGameDatas.Exists(static day => day.GetAwardStatus == ReceiveAwardStatus.CanReceive), false));

    public static void RefreshSevenGoalRedDot() => RefreshRedDot(ModuleName.SevenGoal, static () =>
    {
        // There may be no goals yet when all badges are refreshed, or none any more when a delayed
        // call runs.
        if (SevenGoalGameData is not { } goals) return;
        RedDotManager.SetValid(RedDotDefine.SevenGoalScore, goals.ScoreGameDatas.Any(static award => award.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive), false);
        // The bounds keep day - 1 inside the key array, and days that are not unlocked leave their
        // badge untouched.
        foreach (var (day, tasks) in goals.TaskGameDatas)
            if (day >= 1 && day <= goalDayKeys.Length && goals.DayUnlockStatus.GetValueOrDefault(day) == ReceiveAwardStatus.Unlock)
                RedDotManager.SetValid(goalDayKeys[day - 1], tasks.Exists(static task => task.AwardStatus == ReceiveAwardStatus.CanReceive), false);
    });

    /// <summary>
    /// Claimed wins over progress. Otherwise reaching the condition is enough: for a condition of
    /// 5, progress 5 gives CanReceive and 4 gives Init.
    /// </summary>
    private static ReceiveAwardStatus StatusOf(Object_Task row, SevenGoalProtocol? known) => known switch
    {
        null => ReceiveAwardStatus.Init,
        { Received: true } => ReceiveAwardStatus.Received,
        _ => known.Progress >= row.Condition.value ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Init,
    };

    /// <summary>
    /// Every change of the goals ends here. The event comes last because its listeners may read the
    /// flag.
    /// </summary>
    private static void TellOfGoals(SevenGoalGameData goals)
    {
        RefreshSevenGoalRedDot();
        HasSevenGoalReward = goals.ScoreGameDatas.Any(static award => award.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive)
            || goals.TaskGameDatas.Values.Any(static tasks => tasks.Exists(static task => task.AwardStatus == ReceiveAwardStatus.CanReceive));
        Event_OnGetSevenGoal.Raise();
    }

    /// <summary>
    /// Raises no event. With the goals null, later updates are ignored until InitSevenGoal runs
    /// again.
    /// </summary>
    private static void ClearSevenDays()
    {
        sevenLoginGameDatas.Clear();
        zeroGiftGameDatas.Clear();
        SevenGoalGameData = null;
        (HasSevenLoginReward, HasSevenGoalReward, HasZeroGiftReward) = (false, false, false);
    }
}
