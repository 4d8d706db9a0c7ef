/*
 * Answers from MainStageModel and BattleModel at each call and stores nothing, so a change of
 * sub-stage shows at once. Whatever needs the sub-stage throws while none is played.
 */
namespace GameFramework;

/// <summary>The rooms of the sub-stage that is played.</summary>
public sealed class GameModeMainStage : GameModeBase
{
    private static SubStageGameData SubStage => MainStageModel.CurrentSubStageGameData ?? throw new InvalidOperationException("No sub-stage is played");

    public override DifficultyLevel Difficulty => BattleModel.DifficultyLevel;

    /// <summary>
    /// Follows the current room, so ChapterIndex must be set before this is asked.
    /// </summary>
    public override IDIntValue[]? GetMonsterAttributes() => SubStage.GetAttributes(BattleManager.RoomGenerate.ChapterIndex);

    /// <summary>
    /// The first room, index 0, has no map attributes.
    /// </summary>
    public override IDIntValue[]? GetMapAttributes(int chapterIndex) => chapterIndex < 1 ? null : SubStage.GetMapAttributes(chapterIndex);

    public override string[] GetRoomAssetNames(int chapterIndex) => SubStage.GetRoomAssetNames(chapterIndex);

    public override int GetChapterCount() => SubStage.ChapterCount;

    /// <summary>
    /// Stage 3 with "S" gives "Map03_S".
    /// </summary>
    public override string GetSceneName(RoomSize size, string sizeStr) => $"Map{GetStageId():D2}_{sizeStr}";

    public override int GetStageId() => MainStageModel.CurrentStageID;
}
