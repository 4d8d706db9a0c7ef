using GameFramework;

namespace Zelk.Battle.Tests;

/// <summary>The scenes of a stage, for rooms that the test names.</summary>
/// <param name="stage">Its number.</param>
/// <param name="monsterAttributes">How much stronger its foes are.</param>
internal sealed class SampleStage(int stage, params IDIntValue[] monsterAttributes) : GameModeBase
{
    public override IDIntValue[]? GetMonsterAttributes() => monsterAttributes;

    public override IDIntValue[]? GetMapAttributes(int chapterIndex) => null;

    public override string[] GetRoomAssetNames(int chapterIndex) => [];

    public override int GetChapterCount() => 1000;

    public override string GetSceneName(RoomSize size, string sizeStr) => $"Map{stage:D2}_{sizeStr}";

    public override int GetStageId() => stage;
}
