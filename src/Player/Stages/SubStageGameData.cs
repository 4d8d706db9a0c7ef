using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A part of a stage that is played at one go: its rooms, and what it has dropped so far.</summary>
/// <param name="place">The row of the easiest difficulty, by which all three are known.</param>
/// <param name="tableData">The row of its own difficulty, which says what it pays.</param>
public sealed class SubStageGameData(DifficultyLevel difficultyLevel, MainStageTableData place, MainStageTableData tableData)
{
    private const int UnlimitedCount = -1;

    private readonly List<MainStageChapterTableData> chapterDataList = [];

    // By the server's count, which is the only one.
    private readonly Dictionary<int, long> rewardReceivedInfoDict = tableData.DropItem.Select(entry => entry.id).Distinct().ToDictionary(id => id, _ => 0L);

    // In the battle under way, which the server counts at its end. What its first room has paid may stand in both after a broken line: then
    // less drops, and never more than is paid.
    private readonly Dictionary<int, long> droppedDict = [];

    public DifficultyLevel DifficultyLevel { get; } = difficultyLevel;

    public int ID => place.ID;

    /// <summary>The row of its own difficulty.</summary>
    public int RowID => tableData.ID;

    public int StageID => tableData.StageID;

    public int SubStageID => tableData.SubStageID;

    /// <summary>The prizes of the wheel that a video turns.</summary>
    public IReadOnlyList<IDIntValue> AdTurn => tableData.AdTurn;

    /// <summary>What drops here, and how much of it ever.</summary>
    public IReadOnlyList<IDIntValue> DropItem => tableData.DropItem;

    public int ChapterCount => chapterDataList.Count;

    public int LastChapterTableDataID => chapterDataList.Count == 0 ? 0 : chapterDataList[^1].ID;

    public int LastChapterID => chapterDataList.Count == 0 ? 0 : chapterDataList[^1].ChapterID;

    /// <summary>The player has not come this far.</summary>
    public bool IsLocked => MainStageModel.GetUnlockedSubStageGameData(DifficultyLevel) is not { } unlocked || IsAfter(unlocked);

    public void AddChapter(MainStageChapterTableData chapter) => chapterDataList.Add(chapter);

    public int GetChapterTableID(int index) => chapterDataList[index].ID;

    public int GetChapterID(int index) => chapterDataList[index].ChapterID;

    public int GetChapterExp(int index) => chapterDataList[index].Exp;

    public IDIntValue[] GetAttributes(int index) => chapterDataList[index].Attributes;

    public IDIntValue[] GetMapAttributes(int index) => chapterDataList[index].MapAttributes;

    public string[] GetRoomAssetNames(int index) => chapterDataList[index].RoomAssetNames;

    /// <returns>The number of chapters when there is none of that id.</returns>
    public int GetChapterIndex(int chapterID)
    {
        var index = chapterDataList.FindIndex(chapter => chapter.ChapterID == chapterID);
        if (index >= 0) return index;
        Debug.LogError("未找到章节ID：" + chapterID);
        return ChapterCount;
    }

    /// <summary>In all difficulties together, without the battle under way.</summary>
    public long ReceivedCount(int id) => rewardReceivedInfoDict.GetValueOrDefault(id);

    /// <returns>How many more can drop in the battle under way; 0 for what doesn't drop here.</returns>
    public int LeftDropItemCount(int id)
    {
        foreach (var entry in DropItem)
            if (entry.id == id)
                return entry.value == UnlimitedCount ? int.MaxValue : (int)Math.Max(entry.value - ReceivedCount(id) - droppedDict.GetValueOrDefault(id), 0);
        return 0;
    }

    /// <returns>How much of the limited drops was received, from 0 to 1, and how many kinds there are.</returns>
    public (float Progress, int Count) GetDropInfo()
    {
        var (sum, limited) = (0f, 0);
        foreach (var entry in DropItem)
        {
            if (entry.value == UnlimitedCount) continue;
            limited++;
            sum += (float)ReceivedCount(entry.id) / entry.value;
        }
        return (limited == 0 ? 1 : sum / limited, DropItem.Count);
    }

    /// <param name="gathered">By a battle that goes on.</param>
    public void BeginBattle(IEnumerable<ItemProtocol> gathered)
    {
        droppedDict.Clear();
        foreach (var item in gathered)
            AddReward(item);
    }

    /// <summary>Something dropped in the battle under way.</summary>
    public void AddDropItemInfo(int id, long count) => droppedDict[id] = droppedDict.GetValueOrDefault(id) + count;

    public void AddReward(ItemProtocol reward) => AddDropItemInfo(reward.ItemId, reward.ItemCount);

    /// <summary>Takes over the server's totals.</summary>
    public void SetRewardReceivedInfo(IEnumerable<ItemProtocol> rewards)
    {
        foreach (var reward in rewards)
            if (rewardReceivedInfoDict.ContainsKey(reward.ItemId))
                rewardReceivedInfoDict[reward.ItemId] = reward.ItemCount;
    }

    public bool IsAfter(SubStageGameData other) => (StageID, SubStageID).CompareTo((other.StageID, other.SubStageID)) > 0;
}
