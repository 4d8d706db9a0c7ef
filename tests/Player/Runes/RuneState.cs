/*
 * Writes the runes' power and attributes, the slot levels of each weapon group, the general runes
 * and the prizes to draw as text lines, in the order the model holds them.
 */
using GameFramework;

namespace Zelk.Client.Tests;

internal sealed class RuneState : IFeatureState
{
    public IEnumerable<string> Describe() =>
    [
        $"runes {RunesModel.BattlePower} {PlayerState.Describe(RunesModel.AllAttrDataDic)}",
        .. RunesModel.WeaponRuneGameDatas.Values.Select(group => $"weapon runes {group.TotalLevel} {string.Join(' ', group.GrowGameDatas.Values.Select(slot => slot.Level))}"),
        .. RunesModel.GeneralRuneGameData.Values.Select(rune => $"rune {rune.Group} {rune.Level}"),
        .. RunesModel.AwardPool.Select(prize => $"prize {prize.TableData.ID} {prize.Quality}"),
    ];
}
