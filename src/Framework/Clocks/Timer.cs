/*
 * Holds delayed calls until they fall due, then runs each once. AddDelayFunc only queues an entry;
 * Update moves the queue into the working list, runs what is due and sweeps out the finished
 * entries, so nothing fires unless Update is called regularly. Remove just marks the entry, which
 * the next sweep drops.
 */
namespace GameFramework;

/// <summary>Calls back once after some seconds: of game time, which stops in a pause, or of real time on the server's clock.</summary>
public static class Timer
{
    private static readonly List<DelayAction> m_delayActoinList = [];
    private static readonly List<DelayAction> willAddActionList = [];

    static Timer() => Statics.Register(typeof(Timer), () =>
    {
        m_delayActoinList.Clear();
        willAddActionList.Clear();
    });

    public static DelayAction AddDelayFunc(float time, Action? action, bool isRealTime)
    {
        var entry = new DelayAction { action = action, isRealTime = isRealTime };
        if (isRealTime) entry.endTimeStamp = TimerSystem.TimestampMillisecond + (int)(time * 1000);
        else entry.delay = time;
        // Queued apart, so a call scheduled from inside a callback waits for the next Update, even
        // with a delay of 0.
        willAddActionList.Add(entry);
        return entry;
    }

    /// <summary>Cancels a call that has not come yet.</summary>
    public static void Remove(DelayAction? entry)
    {
        if (entry != null) entry.isRemoved = true;
    }

    public static void Update()
    {
        m_delayActoinList.AddRange(willAddActionList);
        willAddActionList.Clear();
        for (var i = 0; i < m_delayActoinList.Count; i++)
        {
            var entry = m_delayActoinList[i];
            if (entry.isRemoved || !IsDue(entry)) continue;
            // Marked before the call, so an entry whose action throws is still swept out and does
            // not run again.
            entry.isRemoved = true;
            try
            {
                entry.action?.Invoke();
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
        m_delayActoinList.RemoveAll(static entry => entry.isRemoved);
    }

    private static bool IsDue(DelayAction entry)
    {
        if (entry.isRealTime) return TimerSystem.TimestampMillisecond >= entry.endTimeStamp;
        // Game time adds up only here, once per Update, so a second Update in one frame would
        // count that frame twice.
        entry.timePast += Clock.Delta;
        return entry.delay <= entry.timePast;
    }
}
