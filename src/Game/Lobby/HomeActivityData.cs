namespace GameFramework;

/// <summary>The lobby's four ways in that come and go with time: whether each is hidden, locked or open, and how long it stays.</summary>
public sealed class HomeActivityData
{
    public HomeActivityData() => Init();

    public enum Activity
    {
        Rune = 0,
        Ring = 1,
        Limit = 2,
        Ad = 3,
    }

    /// <summary>With an entry, each time its state was looked at.</summary>
    public event Action<Data>? UpdateActivityEvent;

    /// <summary>The end of the seven-day event, and whether something of it still waits to be claimed; the event answers it.</summary>
    public static Func<(long CloseTimeMs, bool HasReward)>? SevenDayEvent { get; set; }

    public Dictionary<Activity, Data> ActivityDataDic { get; } = new(10);

    static HomeActivityData() => Statics.Register(typeof(HomeActivityData), static () => SevenDayEvent = null);

    public Data? GetActivity(Activity activity) => ActivityDataDic.GetValueOrDefault(activity);

    public void UpdateActivityStatus()
    {
        var week = TimerSystem.EndOfWeekTimestampMillsecond;
        Update(Activity.Rune, ModuleName.RunesBox, true, week);
        Update(Activity.Ring, ModuleName.RingBox, true, week);
        var (eventEnd, hasReward) = SevenDayEvent?.Invoke() ?? default;
        Update(Activity.Limit, ModuleName.LimitTimeActivity, hasReward || TimerSystem.TimestampMillisecond < eventEnd, eventEnd);
        Update(Activity.Ad, ModuleName.SuperMonthCard, !MonthCardModel.IsHasSuperMonthCard, TimerSystem.EndOfDayTimestampMillsecond);
    }

    private void Init()
    {
        ActivityDataDic.Clear();
        foreach (var activity in Enum.GetValues<Activity>())
        {
            var data = new Data(activity);
            data.TimeoutEvent += OnTimeoutEvent;
            ActivityDataDic.Add(activity, data);
        }
    }

    private void OnTimeoutEvent(Data data) => UpdateActivityStatus();

    /// <param name="isOffered">Whether there is anything behind it once its feature is open.</param>
    private void Update(Activity activity, ModuleName module, bool isOffered, long end)
    {
        var data = ActivityDataDic[activity];
        data.SetStatus((ModuleUnlockSystem.IsModuleUnlocked(module), isOffered, ModuleUnlockSystem.IsModuleVisible(module)) switch
        {
            (true, true, _) => Data.ItemStatus.Unlock,
            (false, _, true) when activity != Activity.Ad || isOffered => Data.ItemStatus.Lock,
            _ => Data.ItemStatus.Hide,
        });
        UpdateActivityEvent.Raise(data);
        if (data.Status == Data.ItemStatus.Unlock && data.TimerId == 0 && TimerSystem.TimestampMillisecond < end) data.ResetTime(end);
    }

    /// <summary>One of the ways in.</summary>
    public sealed class Data(Activity activity)
    {
        private int timerID;

        public enum ItemStatus
        {
            Hide = 0,
            Lock = 1,
            Unlock = 2,
        }

        /// <summary>Its time has run out.</summary>
        public event Action<Data>? TimeoutEvent;

        public Activity Enum => activity;

        public ItemStatus Status { get; private set; }

        /// <summary>In server time.</summary>
        public long CloseTimeMs { get; private set; }

        /// <summary>0 while nothing runs.</summary>
        public int TimerId => timerID;

        public void SetStatus(ItemStatus status)
        {
            Status = status;
            if (status != ItemStatus.Unlock) StopTimer();
        }

        public void ResetTime(long closeTimeMs)
        {
            CloseTimeMs = closeTimeMs;
            StopTimer();
            timerID = TimerSystem.StartTimerWithTimestamp(closeTimeMs, _ => OnTimerFinish());
            if (timerID == 0) TimeoutEvent.Raise(this);
        }

        public void OnTimerFinish()
        {
            timerID = 0;
            TimeoutEvent.Raise(this);
        }

        /// <returns>What is left of its time, or nothing when it has no end.</returns>
        public string? GetTimerStr() => timerID == 0 ? null : GameDataUtil.GetDownTimeString(timerID, false);

        private void StopTimer()
        {
            if (timerID != 0) TimerSystem.Close(timerID);
            timerID = 0;
        }
    }
}
