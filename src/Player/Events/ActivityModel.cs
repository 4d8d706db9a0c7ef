using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Events that come and go, and gifts for coming back. The server tells what was taken; what can be taken follows from it.</summary>
public static partial class ActivityModel
{
    private const int DaysOfEvent = 7;

    private static readonly Dictionary<ActiveType, ActiveProtocal> activityServerData = [];

    static ActivityModel() => Statics.Register(typeof(ActivityModel), Clear, static () =>
    {
        ModuleUnlockSystem.ModuleUnlockedEvent += OnModuleUnlockedEvent;
        RedDotManager.Event_Refresh += RefreshAllRedDots;
    }, isOfAccount: true);

    public static event Action? Event_ActiveNotifyInitNotify;

    public static event Action? Event_ActiveUpdateNotify;

    /// <summary>Takes events that are new; what is known changes by <see cref="ActivityUpdateData"/>.</summary>
    public static void ActivityInitData(ActiveNotify message)
    {
        foreach (var active in message.Actives)
            activityServerData.TryAdd((ActiveType)active.ActiveType, active);
        RefreshSeason();
        Event_ActiveNotifyInitNotify.Raise();
    }

    public static void ActivityUpdateData(ActiveUpdateNotify message)
    {
        if (message.Active is { } active && activityServerData.ContainsKey((ActiveType)active.ActiveType))
            activityServerData[(ActiveType)active.ActiveType] = active;
        RefreshSeason();
        Event_ActiveUpdateNotify.Raise();
    }

    public static ActiveProtocal? GetActivityDataByType(ActiveType type) => activityServerData.GetValueOrDefault(type);

    public static bool GetActivityIsOpenByType(ActiveType type) =>
        GetActivityDataByType(type) is { } active && active.StartTimeMs <= TimerSystem.TimestampMillisecond && TimerSystem.TimestampMillisecond < active.EndTimeMs;

    /// <returns>How long it still goes on; nothing for one that is not known.</returns>
    public static string GetActivityEndCountDownTextByType(ActiveType type) =>
        GetActivityDataByType(type) is { } active ? GameDataUtil.GetDownTimeString(active.EndTimeMs - TimerSystem.TimestampMillisecond, false) : "";

    /// <returns>Midnights in the server's zone since a server time: 0 on its day.</returns>
    public static double GetDeltaTimeDays(long time) => (DateOf(TimerSystem.TimestampMillisecond).Date - DateOf(time).Date).TotalDays;

    private static DateTime DateOf(long time) => TimeUtil.ConvertTimestampToDateTime(time, TimerSystem.CurrentTimeZoneInfo);

    private static long EndOfSevenDays(long openTime) =>
        TimeUtil.ConverDateTimeToTimestampMillisecond(DateOf(openTime).AddDays(DaysOfEvent), TimerSystem.CurrentTimeZoneInfo);

    private static void RefreshSeason()
    {
        SeasonPassModel.RefreshRewardRedDot();
        SeasonPassModel.RefreshTasksRedDot();
    }

    // Before the server has said which features are open, no badge may be lit.
    private static void RefreshRedDot(ModuleName module, Action light) => After(ModuleUnlockSystem.LoadServerDataTcs.Task, () =>
    {
        if (ModuleUnlockSystem.IsModuleUnlocked(module)) light();
    });

    // A signal may never come: nobody has to wait for it.
    private static void After(System.Threading.Tasks.Task signal, Action action)
    {
        if (signal.IsCompleted) action();
        else signal.GetAwaiter().OnCompleted(action);
    }

    private static void RefreshAllRedDots()
    {
        RefreshSevenLoginRedDot();
        RefreshSevenGoalRedDot();
        RefreshStageGiftRedDot();
        RefreshDaliySignRedDot();
    }

    private static void OnModuleUnlockedEvent(ModuleName module)
    {
        if (module == ModuleName.SevenLogin) RefreshSevenLoginRedDot();
        else if (module == ModuleName.SevenGoal) RefreshSevenGoalRedDot();
        else if (module == ModuleName.VevozTreasury) RefreshStageGiftRedDot();
        else if (module == ModuleName.DailySign) RefreshDaliySignRedDot();
    }

    private static void Clear()
    {
        activityServerData.Clear();
        ClearSevenDays();
        ClearWelfare();
    }
}
