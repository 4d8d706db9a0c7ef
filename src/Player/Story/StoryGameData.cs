namespace GameFramework;

/// <summary>A dialogue: lines that are spoken one after another, once.</summary>
public sealed class StoryGameData(int groupID, List<StoryTableData> tableDataList)
{
    public int groupID { get; } = groupID;

    /// <summary>The current line.</summary>
    public int index { get; set; }

    public List<StoryTableData> tableDataList { get; } = tableDataList;

    public bool IsFinish => index >= tableDataList.Count;

    public StoryTableData? Current => IsFinish ? null : tableDataList[index];

    public StoryTableData? Next()
    {
        index++;
        return Current;
    }

    public void Finish() => index = tableDataList.Count;
}
