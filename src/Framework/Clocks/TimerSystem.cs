/*
 * Runs countdowns against the clock kept in the other half of this class and calls back each one
 * that ends. A Start method takes a pooled timer and files it in usingTimers under a fresh id,
 * which is all a caller needs to keep. Update must be called regularly: it first checks the
 * running timers and collects the ended ids, then ProcessDeleteLists triggers their callbacks and
 * recycles them. Closing by id only queues the timer for that same step, while Pause parks both
 * queues until Continue moves them back.
 */
namespace GameFramework;

/// <summary>Countdowns against the server's clock, by id. An id is never used again; 0 means there was nothing to wait for.</summary>
public static partial class TimerSystem
{
    public const int DayOfSecond = 86400;
    public const int HourOfSecond = 3600;
    public const int MinuteOfSecond = 60;

    private static readonly GenericPool<TimerData> timerPool = new();
    /// <summary>
    /// Keeps the order of insertion, which is what makes callbacks run in the order of starting.
    /// </summary>
    private static readonly OrderedDictionary<int, TimerData> usingTimers = [];
    private static readonly List<int> deleteWithCallbackList = [];
    private static readonly List<int> deleteNoCallbackList = [];
    private static readonly List<int> pauseWithCallbackList = [];
    private static readonly List<int> pauseNoCallbackList = [];
    /// <summary>
    /// Raised before use, so the first id is 2 and 0 stays free to mean no timer. A reset leaves it
    /// alone, so an id kept from before cannot hit a newer timer.
    /// </summary>
    private static int onlyID = 1;

    static TimerSystem() => Statics.Register(typeof(TimerSystem), () =>
    {
        Close();
        ResetClock();
    });

    /// <param name="timeStamp">The server time it ends at; nothing starts when that has passed.</param>
    public static int StartTimerWithTimestamp(long timeStamp, TimerCallback? callback, object? paraml = null) =>
        timeStamp <= TimestampMillisecond ? 0 : Start(timeStamp, isPeriod: false, callback, paraml);

    /// <param name="period">Seconds from now; a pause of all timers puts the end off.</param>
    public static int StartTimerWithTimeInterval(float period, TimerCallback? callback, object? paraml = null)
    {
        // Fractions of a millisecond are cut: 1.5 gives 1500 ms, 0.0004 gives 0 and so ends at the
        // present time.
        if (period > 0) return Start(TimestampMillisecond + (long)(period * 1000), isPeriod: true, callback, paraml);
        Debug.LogError("计时器的计时时间存在问题，建议开启计时器之前先判断一下是否有必要开启计时器：" + period);
        return 0;
    }

    /// <summary>
    /// An id that was recycled or never given out, 0 included, also reads as Closed.
    /// </summary>
    public static TimerStatus GetTimerStatus(int timerID) => GetTimerData(timerID)?.Status ?? TimerStatus.Closed;

    /// <summary>
    /// The object goes back to the pool once its timer is done, so keep the id and not the object.
    /// </summary>
    public static TimerData? GetTimerData(int timerID) => usingTimers.GetValueOrDefault(timerID);

    public static long GetRemainTimeToMillsecond(int timerID) =>
        Find(timerID, onlyRunning: true, "获取不存在的计时器剩余时间", "获取计时器的剩余时间，，此计时器已关闭或暂停")?.RemainTimeToMillsecond ?? 0;

    public static float GetRemainTimeToSecond(int timerID) =>
        Find(timerID, onlyRunning: false, "获取计时器的剩余时间，，此计时器不存在", "获取计时器的剩余时间，，此计时器已关闭或暂停")?.RemainTimeToSecond ?? 0;

    public static long GetEndTimeToMillsecond(int timerID) =>
        Find(timerID, onlyRunning: true, "获取计时器的剩余时间，，此计时器不从在", "获取计时器的结束时间，，此计时器已关闭或暂停")?.EndTimestampToMillsecond ?? 0;

    public static float GetEndTimeToSecond(int timerID) =>
        Find(timerID, onlyRunning: false, "获取计时器的剩余时间，，此计时器不从在", "获取计时器的剩余时间，，此计时器已关闭或暂停")?.EndTimestampToSecond ?? 0;

    /// <summary>Checks all timers, then calls back those that ended, in the order in which they were started.</summary>
    public static void Update()
    {
        // Week and month ends fall on a midnight too, so checking the day's end renews all three.
        // Before a login both sides would be 0, hence the flag.
        if (hasServerTime && TimestampMillisecond >= EndOfDayTimestampMillsecond) UpdateSpecifyTimestamp();
        foreach (var (id, timer) in usingTimers)
        {
            if (timer.Status != TimerStatus.Running) continue;
            timer.Update();
            // Only noted here, because a callback may start timers and that would change the
            // dictionary during this loop.
            if (timer.Status == TimerStatus.Closing) deleteWithCallbackList.Add(id);
        }
        ProcessDeleteLists();
    }

    /// <summary>Ends a timer without its callback, also one that ended in this very frame and waits for its turn.</summary>
    public static void Close(int timerID)
    {
        if (!usingTimers.TryGetValue(timerID, out var timer)) return;
        // Taking the id off the queue is what cancels the callback. For a timer whose callback is
        // running the id has already left it, so nothing happens.
        var isWaiting = timer.Status == TimerStatus.Closing && deleteWithCallbackList.Remove(timerID);
        if (timer.Status != TimerStatus.Running && !isWaiting) return;
        timer.Close();
        deleteNoCallbackList.Add(timerID);
    }

    /// <summary>Ends all timers without their callbacks.</summary>
    public static void Close()
    {
        // A copy of the keys, since Recycle removes entries from the dictionary.
        foreach (var id in usingTimers.Keys.ToArray())
            Recycle(id);
        // An id left here would make ProcessDeleteLists look up a timer that is gone.
        deleteWithCallbackList.Clear();
        deleteNoCallbackList.Clear();
        pauseWithCallbackList.Clear();
        pauseNoCallbackList.Clear();
    }

    public static void Pause()
    {
        foreach (var timer in usingTimers.Values)
            timer.Pause();
        // With the queues emptied, a pause made inside a callback also stops the loop there; the
        // callbacks still due wait for Continue.
        MoveAll(deleteNoCallbackList, pauseNoCallbackList);
        MoveAll(deleteWithCallbackList, pauseWithCallbackList);
    }

    public static void Continue()
    {
        foreach (var timer in usingTimers.Values)
            timer.Continue();
        MoveAll(pauseNoCallbackList, deleteNoCallbackList);
        MoveAll(pauseWithCallbackList, deleteWithCallbackList);
        // Callbacks held back by the pause run within this call, not at the next Update.
        ProcessDeleteLists();
    }

    private static int Start(long end, bool isPeriod, TimerCallback? callback, object? paraml)
    {
        var timer = timerPool.GetInstance();
        timer.Initialize(++onlyID, end, isPeriod, callback, paraml);
        usingTimers.Add(onlyID, timer);
        return onlyID;
    }

    /// <summary>
    /// With onlyRunning each status but Running is refused; without it only Closed is, so a timer
    /// in Closing still answers. A refusal logs an error and gives null, which the getters turn
    /// into 0.
    /// </summary>
    private static TimerData? Find(int timerID, bool onlyRunning, string unknown, string closed)
    {
        if (!usingTimers.TryGetValue(timerID, out var timer))
            Debug.LogError(unknown);
        else if (onlyRunning ? timer.Status != TimerStatus.Running : timer.Status == TimerStatus.Closed)
            Debug.LogError(closed);
        else
            return timer;
        return null;
    }

    private static void ProcessDeleteLists()
    {
        foreach (var id in deleteNoCallbackList)
            Recycle(id);
        deleteNoCallbackList.Clear();
        // Read anew each round: a callback may close a timer that waits behind it, or start others.
        while (deleteWithCallbackList.Count > 0)
        {
            var id = deleteWithCallbackList[0];
            // Removed before the call, so a callback that itself leads back into this method does
            // not trigger the same timer twice.
            deleteWithCallbackList.RemoveAt(0);
            try
            {
                usingTimers[id].TriggerCallback();
            }
            catch (Exception exception)
            {
                // One failing callback must not keep the others from running or its own timer from
                // being recycled.
                Debug.LogException(exception);
            }
            Recycle(id);
        }
    }

    private static void Recycle(int timerID)
    {
        // The callback may have closed all timers already; leaving here keeps the object from
        // entering the pool twice.
        if (!usingTimers.Remove(timerID, out var timer)) return;
        timer.Clear();
        timerPool.RecycleInstance(timer);
    }

    private static void MoveAll(List<int> from, List<int> to)
    {
        to.AddRange(from);
        from.Clear();
    }
}
