/*
 * Keeps the daily tasks and the rewards for daily and weekly points in step with the server's
 * messages. InitalizeDaliyTask builds the three dictionaries from the tables and the message; the
 * DaliyTaskRefresh overloads then change their entries in place. All of them lead to
 * RefreshDaliyTaskRedDot, which derives two red dots from the statuses, so it has to run after the
 * changes. The static constructor registers Clear and the handlers that refresh the dots, for
 * achievements as well.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The tasks of the day with the rewards for their points.</summary>
public static partial class TaskModel
{
    private const int DailyReward = 1;
    private const int Taken = 1;

    private static readonly OrderedDictionary<int, DaliyTaskGameData> daliyTaskDic = [];
    private static readonly OrderedDictionary<int, DaliyTaskActiveGameData> daliyActiveDic = [];
    private static readonly OrderedDictionary<int, DaliyTaskActiveGameData> weekActiveDic = [];

    static TaskModel() => Statics.Register(typeof(TaskModel), Clear, static () =>
    {
        ModuleUnlockSystem.ModuleUnlockedEvent += OnModuleUnlockedEvent;
        RedDotManager.Event_Refresh += RefreshDaliyTaskRedDot;
        RedDotManager.Event_Refresh += RefreshAchievementRedDot;
    }, isOfAccount: true);

    /// <summary>Tasks or achievements were listed anew: at a login, and when a day began.</summary>
    public static event Action? Event_OnListed;

    /// <summary>By id, in the order of the table, as all of them here.</summary>
    public static IReadOnlyDictionary<int, DaliyTaskGameData> DaliyTaskGameDatas => daliyTaskDic;

    public static IReadOnlyDictionary<int, DaliyTaskActiveGameData> DaliyActives => daliyActiveDic;

    public static IReadOnlyDictionary<int, DaliyTaskActiveGameData> WeekActives => weekActiveDic;

    public static int DayActive { get; private set; }

    public static int WeekActive { get; private set; }

    /// <summary>The first weekly reward that was not taken; the last one when all were.</summary>
    public static DaliyTaskActiveGameData? CurrentWeekReward =>
        weekActiveDic.Values.FirstOrDefault(static reward => reward.ReceiveAwardStatus != ReceiveAwardStatus.Received) ?? weekActiveDic.Values.LastOrDefault();

    public static void InitalizeDaliyTask(TaskListNotify message)
    {
        // TryAdd keeps an entry that is already there, so without clearing, the tasks and rewards
        // of the last listing would stay. The objects are replaced, and whoever holds old ones
        // must fetch them again on Event_OnListed.
        daliyTaskDic.Clear();
        daliyActiveDic.Clear();
        weekActiveDic.Clear();
        foreach (var row in TableDataSystem.GetAllDaliyTaskTableData())
        {
            // The table decides which tasks exist: a row that the message leaves out starts at
            // Init with 0, and a task without a row is not listed.
            var task = message.Task.FirstOrDefault(task => task.Id == row.ID);
            daliyTaskDic.TryAdd(row.ID, new(row.ID, task?.Status ?? ReceiveAwardStatus.Init, task?.Progress ?? 0));
        }
        foreach (var row in TableDataSystem.GetAllDaliyTaskActiveTableData())
        {
            var isDaily = row.Type == DailyReward;
            var reward = (isDaily ? message.DayActives : message.WeekActives).FirstOrDefault(reward => reward.Id == row.ID);
            // A reward missing from the message is Init. For a daily one that is listed but not
            // taken, the points decide: at Active 40, 30 points give Init and 40 give CanReceive.
            // A weekly one in that state is claimable without a comparison.
            var status = reward switch
            {
                null => ReceiveAwardStatus.Init,
                { Status: Taken } => ReceiveAwardStatus.Received,
                _ => !isDaily || message.DayActive >= row.Active ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Init,
            };
            (isDaily ? daliyActiveDic : weekActiveDic).TryAdd(row.ID, new(row.ID, status));
        }
        (DayActive, WeekActive) = (message.DayActive, message.WeekActive);
        RefreshDaliyTaskRedDot();
        Event_OnListed.Raise();
    }

    public static void DaliyTaskRefresh(TaskUpdateNotify message) => Take(message.Task);

    /// <summary>Takes the answer to the claim of a task.</summary>
    public static void DaliyTaskRefresh(TaskReceiveAwardResp message)
    {
        (DayActive, WeekActive) = (message.DayActiveProgress, message.WeekActiveProgress);
        // The claim raised the points, so rewards now within reach are opened here without waiting
        // for a new list. This comes before Take, whose refresh of the dots reads these statuses.
        Offer(daliyActiveDic, DayActive);
        Offer(weekActiveDic, WeekActive);
        Take(message.Task);
    }

    /// <summary>Takes the answer to the claim of rewards for points.</summary>
    public static void DaliyTaskRefresh(TaskActiveReceiveAwardResp message)
    {
        // Ids of both kinds come mixed: each is sought among the daily rewards first, then among
        // the weekly ones, and skipped if in neither.
        foreach (var id in message.Ids)
            if (daliyActiveDic.TryGetValue(id, out var reward) || weekActiveDic.TryGetValue(id, out reward))
                reward.Refresh(ReceiveAwardStatus.Received);
        RefreshDaliyTaskRedDot();
    }

    public static void RefreshDaliyTaskRedDot()
    {
        // A locked module leaves the dots as they are; OnModuleUnlockedEvent calls this again once
        // it opens.
        if (!ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Task)) return;
        RedDotManager.SetValid(RedDotDefine.DaliyTaskDayReward, daliyTaskDic.Values.Any(static task => task.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive), false);
        // For the days any claimable reward lights the dot, for the week only the one that
        // CurrentWeekReward picks.
        RedDotManager.SetValid(RedDotDefine.DaliyTaskScore,
            daliyActiveDic.Values.Any(static reward => reward.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive)
            || CurrentWeekReward is { ReceiveAwardStatus: ReceiveAwardStatus.CanReceive }, false);
    }

    private static void Take(Com.Zelk.Protocol.Task? task)
    {
        // No task or an unknown id changes nothing, but the dots are still refreshed, which the
        // answer to a claim relies on after Offer.
        if (task != null && daliyTaskDic.TryGetValue(task.Id, out var known)) known.Refresh(task.Status, task.Progress);
        RefreshDaliyTaskRedDot();
    }

    private static void Offer(OrderedDictionary<int, DaliyTaskActiveGameData> rewards, int points)
    {
        // Lifts only Init, so a reward that was taken never becomes claimable again. With 60
        // points, a taken one at 20 stays, one at 40 opens and one at 80 waits.
        foreach (var reward in rewards.Values)
            if (reward.ReceiveAwardStatus == ReceiveAwardStatus.Init && reward.TableData.Active <= points)
                reward.Refresh(ReceiveAwardStatus.CanReceive);
    }

    private static void OnModuleUnlockedEvent(ModuleName module)
    {
        // Both refreshes check for the Task module themselves, so unlocking Achievement alone
        // moves no dot.
        if (module is not (ModuleName.Task or ModuleName.Achievement)) return;
        RefreshDaliyTaskRedDot();
        RefreshAchievementRedDot();
    }

    private static void Clear()
    {
        // Covers the state of the whole class, achievements and main task included. A new static
        // field that belongs to the account must be reset here too, or it would carry over to the
        // next one.
        daliyTaskDic.Clear();
        daliyActiveDic.Clear();
        weekActiveDic.Clear();
        achievementDic.Clear();
        showAchievementDic.Clear();
        (DayActive, WeekActive, MainTaskID, MainTaskProgress, MainTaskState) = (0, 0, 0, 0, ReceiveAwardStatus.Init);
    }
}
