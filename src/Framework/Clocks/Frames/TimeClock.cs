namespace Common.Util;

/// <summary>Repeating timers on game time, by id.</summary>
public static class TimeClock
{
    private static readonly Dictionary<long, TimeClockOne> mList = [];
    private static long mClockIndex;

    static TimeClock() => Statics.Register(typeof(TimeClock), Clear);

    /// <returns>The id that ends the timer; ids start at 1.</returns>
    public static long Register(string name, float delta, Action action)
    {
        mList[++mClockIndex] = new TimeClockOne(name, delta, action);
        return mClockIndex;
    }

    public static void Unregister(long index)
    {
        if (mList.Remove(index, out var clock)) clock.DeInit();
    }

    public static void Clear()
    {
        foreach (var clock in mList.Values)
            clock.DeInit();
        mList.Clear();
        mClockIndex = 0;
    }
}
