namespace GameFramework;

/// <summary>A box that equipment is drawn from: when it opens for free again, and how far the sure prize is.</summary>
public sealed class EquipBoxGameData
{
    public const int GoldBox = 1000;
    public const int StoneBox = 2000;

    private const int SurePrizeInterval = 10;

    private float remainTime;

    public EquipBoxGameData(EquipBoxTableData tableData, long beginTime, int openCount)
    {
        TableData = tableData;
        RefreshInevitableGain(openCount);
        if (beginTime != 0) RefreshTime(beginTime);
    }

    /// <summary>The box can be opened for free again.</summary>
    public event Action? Event_OnTimeEnd;

    public int ID => TableData.ID;

    public EquipBoxTableData TableData { get; }

    /// <summary>Openings to the sure prize.</summary>
    public int InevitableGain { get; private set; }

    public int TimerID { get; private set; }

    public bool ExistFreeBox => RemainTime == 0;

    private float RemainTime
    {
        get
        {
            if (remainTime > 0) remainTime = Math.Max(TimerSystem.GetTimerData(TimerID)?.RemainTimeToSecond ?? 0, 0);
            return remainTime;
        }
    }

    public void RefreshInevitableGain(int openCount) => InevitableGain = SurePrizeInterval - openCount % SurePrizeInterval;

    /// <summary>Waits anew after a free opening.</summary>
    /// <param name="beginTime">When that was, on the server's clock.</param>
    public void RefreshTime(long beginTime)
    {
        Close();
        var passed = (TimerSystem.TimestampMillisecond - beginTime) / 1000f;
        remainTime = Math.Max(TableData.Time * TimerSystem.MinuteOfSecond - passed, 0);
        if (remainTime > 0) TimerID = TimerSystem.StartTimerWithTimeInterval(remainTime, _ =>
        {
            RefreshRedDot();
            Event_OnTimeEnd.Raise();
        });
        else Event_OnTimeEnd.Raise();
        RefreshRedDot();
    }

    /// <returns>Whole seconds to the next free opening.</returns>
    public int GetRemainLeft() => (int)RemainTime;

    public void RefreshRedDot()
    {
        if (!UserInfoModel.AreEquipBoxesOpen) return;
        if (ID == GoldBox) RedDotManager.SetValid(RedDotDefine.GAdOpenBtn, GetRemainLeft() < 1, true);
        else if (ID == StoneBox) RedDotManager.SetValid(RedDotDefine.SAdOpenBtn, GetRemainLeft() < 1, true);
    }

    internal void Close()
    {
        if (TimerID != 0) TimerSystem.Close(TimerID);
    }
}
