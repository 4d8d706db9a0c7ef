/*
 * Writes the heroes' joint power and attributes, then each hero's ownership, levels, stars and
 * values, as text lines.
 */
using GameFramework;

namespace Zelk.Client.Tests;

internal sealed class HeroState : IFeatureState
{
    public IEnumerable<string> Describe() =>
    [
        $"heroes {HeroModel.BattlePower} {PlayerState.Describe(HeroModel.GetAllAttrs())}",
        .. HeroModel.HeroGameDataList.Select(hero => $"hero {hero.ID} {hero.HadOwned} {hero.Level} {hero.StarLevel} {hero.UpStarCount} {hero.Attack} {hero.HP} {hero.BaseAttack}"),
    ];
}
