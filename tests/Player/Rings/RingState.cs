/*
 * Writes the rings' joint power and attributes, the round of the ring box with its prizes left,
 * and each ring's state as text lines.
 */
using GameFramework;

namespace Zelk.Client.Tests;

internal sealed class RingState : IFeatureState
{
    public IEnumerable<string> Describe() =>
    [
        $"rings {MagicRingModel.BattlePower} {PlayerState.Describe(MagicRingModel.GetAllAttrs())} round {MagicRingModel.RingBoxGameData.CurRound} left {MagicRingModel.RingBoxGameData.RemainAwardCount}",
        .. MagicRingModel.AllGameDataList.Select(ring => $"ring {ring.ID} {ring.IsActive} {ring.Level} {ring.BreakExp} {ring.StarLevel} {ring.BattlePower}"),
    ];
}
