/*
 * Builds the achievement groups from the table, lays the server's progress over them and picks the
 * step of each group to show. InitalizeAchievement must come first, since the AchievementRefresh
 * overloads only change steps that exist. Both then call RefreshShowAchievemnetList, which
 * rebuilds the shown steps from the statuses and sets the red dot from them. The two dictionaries
 * share the same step objects.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Achievements come in groups of steps, of which one at a time is on show.</summary>
public static partial class TaskModel
{
    private static readonly ReceiveAwardStatus[] orderOfShow = [ReceiveAwardStatus.CanReceive, ReceiveAwardStatus.Init, ReceiveAwardStatus.Received];

    private static readonly OrderedDictionary<int, List<AchievementGameData>> achievementDic = [];
    private static readonly OrderedDictionary<int, AchievementGameData> showAchievementDic = [];

    /// <summary>By group.</summary>
    public static IReadOnlyDictionary<int, List<AchievementGameData>> AchievementDatas => achievementDic;

    /// <summary>By id, at most one of a group.</summary>
    public static IReadOnlyDictionary<int, AchievementGameData> ShowAchievementDic => showAchievementDic;

    public static void InitalizeAchievement(IReadOnlyCollection<Achievement> achievements)
    {
        achievementDic.Clear();
        foreach (var row in TableDataSystem.GetAllAchievementTableData())
        {
            if (!achievementDic.TryGetValue(row.Group, out var group)) achievementDic.Add(row.Group, group = []);
            group.Add(new(row.ID, ReceiveAwardStatus.Init, 0));
        }
        // A reported step implies that those with lower ids in its group were claimed. With steps
        // 11, 12 and 13 and a report of 12 as CanReceive at progress 40, 11 becomes Received, 12
        // CanReceive, both at 40, and 13 stays Init at 0.
        foreach (var known in achievements)
            foreach (var step in GroupOf(known.Id))
                if (step.ID <= known.Id)
                    step.Refresh(step.ID == known.Id ? known.Status : ReceiveAwardStatus.Received, known.Progress);
        RefreshShowAchievemnetList();
        Event_OnListed.Raise();
    }

    public static void AchievementRefresh(AchievementUpdateNotify message) => AchievementRefresh([message.Achievement]);

    public static void AchievementRefresh(AchievementReceiveAwardResp message) => AchievementRefresh([message.Achievement]);

    /// <summary>
    /// Changes just the reported steps and leaves their neighbours as they are; an id that isn't
    /// known is ignored.
    /// </summary>
    public static void AchievementRefresh(IReadOnlyCollection<Achievement> achievements)
    {
        foreach (var changed in achievements)
            GroupOf(changed.Id).Find(step => step.ID == changed.Id)?.Refresh(changed.Status, changed.Progress);
        RefreshShowAchievemnetList();
    }

    /// <summary>Of each group the first that can be claimed, else the first that is under way, else the first that was claimed.</summary>
    public static void RefreshShowAchievemnetList()
    {
        // Rebuilt whole, because a claim can move a group on to a step with another id, and the
        // old key would stay behind.
        showAchievementDic.Clear();
        foreach (var group in achievementDic.Values)
            if (orderOfShow.Select(status => group.Find(step => step.ReceiveAwardStatus == status)).FirstOrDefault(static step => step != null) is { } shown)
                showAchievementDic.TryAdd(shown.ID, shown);
        RefreshAchievementRedDot();
    }

    public static void RefreshAchievementRedDot()
    {
        // While the module is locked the dot is left alone; OnModuleUnlockedEvent catches up.
        // Looking at the shown steps is enough, as a claimable step is preferred in its group.
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Task))
            RedDotManager.SetValid(RedDotDefine.TaskAchievement, showAchievementDic.Values.Any(static step => step.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive), false);
    }

    /// <summary>
    /// Gives an empty list for an unknown id or group, so callers can loop or search without a null
    /// check.
    /// </summary>
    private static List<AchievementGameData> GroupOf(int id) =>
        TableDataSystem.GetSingleAchievementTableData(id) is { } row ? achievementDic.GetValueOrDefault(row.Group) ?? [] : [];
}
