using Common.Util;
using GameFramework;

namespace Zelk.Battle.Tests;

/// <summary>The scenes of a stage, for rooms that the test names.</summary>
internal sealed class SampleStage(int stage) : GameModeBase
{
    public override IDIntValue[]? GetMonsterAttributes() => null;

    public override IDIntValue[]? GetMapAttributes(int chapterIndex) => null;

    public override string[] GetRoomAssetNames(int chapterIndex) => [];

    public override int GetChapterCount() => 1000;

    public override string GetSceneName(RoomSize size, string sizeStr) => $"Map{stage:D2}_{sizeStr}";

    public override int GetStageId() => stage;
}
