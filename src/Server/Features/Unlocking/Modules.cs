using Com.Zelk.Protocol;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Unlocking;

/// <summary>What opens with the player's level and stages, by the rule that the client follows when it shows it.</summary>
internal static class Modules
{
    private const int EitherCondition = 1;

    /// <summary>Whether the player may use it; what has no row is always open.</summary>
    public static bool IsOpen(Player player, ModuleName module)
    {
        if (TableDataSystem.GetSingleModuleUnlockTableData((int)module) is not { } row)
            return true;
        var hasLevel = player.Profile.Level >= row.UnlockLevel;
        return row.UnlockType == EitherCondition
            ? hasLevel || IsReached(player, row.UnlockChapter)
            : hasLevel && IsReached(player, row.UnlockChapter);
    }

    // A room counts as reached as soon as its sub-stage is open.
    private static bool IsReached(Player player, int chapter) => chapter == 0
        || (TableDataSystem.GetSingleMainStageChapterTableData(chapter) is { } row
            && StageFeature.IsOpen(player, (BattleMode)row.Mode, row.StageID, row.SubStageID));
}
