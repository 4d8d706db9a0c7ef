using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A box of the world map: the keys it holds, and when the next one comes.</summary>
public sealed class PatrolBoxGameData(PatrolBoxTableData row)
{
    private float remainTime;

    /// <summary>A key has come, and there is room for more.</summary>
    public event Action? Event_OnUpdatePatrolBox;

    public PatrolBoxTableData TableData => row;

    public string Name => TextSystem.GetText(row.NameTextID);

    /// <summary>What it asks for before it opens; none when it is always open.</summary>
    public Func<string>? ConditionTextFunc => row.OpenConditionType == 0 ? null : DescribeCondition;

    public bool IsActive { get; private set; }

    public int KeyCount { get; private set; }

    public int MaxKeyCount { get; private set; }

    /// <summary>Towards opening.</summary>
    public int Progress { get; private set; }

    /// <summary>Seconds for a key.</summary>
    public float TotalRefreshTime => row.Time * TimerSystem.MinuteOfSecond;

    public WeightRandomIDCount WeightRandomIDCount => TableDataSystem.GetDropWeightRandom(row.DropID);

    /// <summary>0 while no key is coming.</summary>
    public int TimerID { get; private set; }

    /// <returns>Whole seconds until the next key.</returns>
    public int GetRemainLeft()
    {
        if (TimerSystem.GetTimerData(TimerID) is { } timer) remainTime = timer.RemainTimeToSecond;
        return (int)remainTime;
    }

    internal void Take(PatrolTreasureChest chest)
    {
        (IsActive, KeyCount, MaxKeyCount, Progress) = (chest.IsActive, chest.KeyCount, chest.KeyMaxCount, chest.Progress);
        SetTime(chest.ActiveLeftTime);
    }

    /// <summary>Stops waiting; another record takes its place.</summary>
    internal void Close()
    {
        if (TimerID != 0) TimerSystem.Close(TimerID);
        TimerID = 0;
    }

    private void SetTime(long activeLeftTime)
    {
        remainTime = activeLeftTime / 1000f;
        if (activeLeftTime > 0 && TimerID == 0) TimerID = TimerSystem.StartTimerWithTimeInterval(remainTime, OnKeyCome);
    }

    private void OnKeyCome(object? parameter)
    {
        KeyCount++;
        (TimerID, remainTime) = (0, 0);
        if (KeyCount < MaxKeyCount) Event_OnUpdatePatrolBox.Raise();
    }

    private string DescribeCondition()
    {
        var (type, number) = (row.OpenConditionType, row.OpenConditionNum);
        var text = TableDataSystem.GetSingleTaskConditionTableData(type) is { } condition ? condition.NameTextID : 0;
        var parameter = type == (int)ConditionType.PassNormalChapter1021 && TableDataSystem.GetSingleMainStageChapterTableData(number) is { } room
            ? $"{room.StageID}-{room.SubStageID}"
            : number.ToString();
        return $"({TextSystem.Format(text, parameter, 0)})";
    }
}
