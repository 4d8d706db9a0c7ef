namespace GameFramework;

/// <summary>Gifts for the time a player stays, one after another each day.</summary>
public sealed class OnlineRewardGameData
{
    private readonly int[] onlineTimes;
    private float remainTimeSecond;
    private int timerID;

    public OnlineRewardGameData(int receivedCount, long onlineTime)
    {
        var row = TableDataSystem.GetConstantRow(Constant.OnlineGifts);
        onlineTimes = row?.IntArray ?? [];
        OnlineRewardDatas = row?.IDCount2DimArray ?? [];
        SetReceivedCount(receivedCount, onlineTime);
    }

    /// <summary>Of each step of the day.</summary>
    public IReadOnlyList<IReadOnlyList<IDCount>> OnlineRewardDatas { get; }

    /// <summary>What comes next.</summary>
    public IReadOnlyList<IDCount> CurRewardData { get; private set; } = [];

    /// <summary>Steps claimed today.</summary>
    public int ReceivedCount { get; private set; }

    public bool CanReceived { get; private set; }

    public bool AllReceived { get; private set; }

    /// <param name="receivedCount">Steps claimed today.</param>
    /// <param name="onlineTime">Milliseconds spent towards the next one.</param>
    public void SetReceivedCount(int receivedCount, long onlineTime)
    {
        Close();
        ReceivedCount = receivedCount;
        AllReceived = receivedCount >= onlineTimes.Length;
        CurRewardData = OnlineRewardDatas.Count == 0 ? [] : OnlineRewardDatas[Math.Min(receivedCount, OnlineRewardDatas.Count - 1)];
        var wait = onlineTimes.Length == 0 ? 0 : onlineTimes[Math.Min(receivedCount, onlineTimes.Length - 1)];
        remainTimeSecond = Math.Max(wait * TimerSystem.MinuteOfSecond - onlineTime / 1000, 0);
        CanReceived = remainTimeSecond == 0;
        if (!CanReceived) timerID = TimerSystem.StartTimerWithTimeInterval(remainTimeSecond, TimerEndCallback);
    }

    /// <returns>Whole seconds until the next gift.</returns>
    public int GetRemainLeft()
    {
        if (TimerSystem.GetTimerData(timerID) is { } timer) remainTimeSecond = timer.RemainTimeToSecond;
        return (int)remainTimeSecond;
    }

    /// <summary>Stops waiting; another record takes its place.</summary>
    internal void Close()
    {
        if (timerID != 0) TimerSystem.Close(timerID);
        timerID = 0;
    }

    private void TimerEndCallback(object? paraml) => (CanReceived, remainTimeSecond, timerID) = (true, 0, 0);
}
