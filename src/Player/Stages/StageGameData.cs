/*
 * Holds the sub-stages of one stage twice: in a list, where position is the order of the
 * AddSubStage calls, and in a dictionary for lookup by SubStageID. An unknown id gives null, while
 * an index outside the list throws.
 */
namespace GameFramework;

/// <summary>A stage of the main mode in one difficulty.</summary>
public sealed class StageGameData(DifficultyLevel difficultyLevel, int stageID, MainStageTableData tableData)
{
    private readonly List<SubStageGameData> subStageDataList = [];
    private readonly Dictionary<int, SubStageGameData> subStageDataDict = [];

    public int StageID { get; } = stageID;

    public DifficultyLevel DifficultyLevel { get; } = difficultyLevel;

    public string Name => TextSystem.GetText(tableData.StageName);

    public string Desc => TextSystem.GetText(tableData.StageDesc);

    public IReadOnlyList<SubStageGameData> SubStageDataList => subStageDataList;

    public int SubStageCount => subStageDataList.Count;

    public SubStageGameData? GetSubStageByID(int subStageID) => subStageDataDict.GetValueOrDefault(subStageID);

    public SubStageGameData GetSubStageByIndex(int index) => subStageDataList[index];

    public void AddSubStage(SubStageGameData subStage)
    {
        // Add throws on a repeated SubStageID before the list is touched, so both collections keep
        // the same entries.
        subStageDataDict.Add(subStage.SubStageID, subStage);
        subStageDataList.Add(subStage);
    }
}
