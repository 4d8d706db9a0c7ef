/*
 * Decides from a player's level and stage progress whether a requirement named in a table is
 * fulfilled.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Stages;

/// <summary>What tables ask of a player before something opens.</summary>
internal static class Conditions
{
    /// <summary>
    /// For a passed chapter the parameter is the ID of a sub-stage row. Types not listed count as
    /// unmet, so whatever needs them stays closed.
    /// </summary>
    public static bool IsMet(Player player, ConditionType type, int parameter) => type switch
    {
        ConditionType.ConditionStart => true,
        ConditionType.PlayerLv1004 => player.State.Profile.Level >= parameter,
        ConditionType.PassNormalChapter1021 =>
            TableDataSystem.GetSingleMainStageTableData(parameter) is { } row && StageFeature.IsCompleted(player, row),
        _ => false,
    };
}
