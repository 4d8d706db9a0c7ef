/*
 * Seeds the world map with made-up progress and patrol boxes when MAP_STAGE is set and no stage is
 * unlocked yet; MAP_FLY also asks for the flight to the new stage.
 */
using System.Reflection;
using Com.Zelk.Protocol;

namespace GameFramework;

internal static class TempLook
{
    public static void Fill()
    {
        if (Environment.GetEnvironmentVariable("MAP_STAGE") is not { } stage || MainStageModel.UnlockedStageID != 0) return;
        for (var mode = 1; mode <= 3; mode++)
            typeof(MainStageModel).GetMethod("TakeProgress", BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.Public)!
                .Invoke(null, [new CurrentChapterResp { Mode = mode, Stage = int.Parse(stage), SubStage = 2 }]);
        // The remainders mix the states: ID 4 gives an inactive box with 1 key, ID 6 an active one
        // with none.
        PatrolBoxModel.Initialize([.. TableDataSystem.GetAllPatrolBoxTableData().Select(static row => new PatrolTreasureChest
        {
            Id = row.ID, IsActive = row.ID % 5 != 4, KeyCount = row.ID % 3, KeyMaxCount = row.Storage, ActiveLeftTime = 2_000_000,
        })]);
        WorldMapUI.ShouldPlayUnlockAnimation = Environment.GetEnvironmentVariable("MAP_FLY") != null;
    }
}
