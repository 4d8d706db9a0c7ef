/*
 * Ties the heroes to the rest of the game: the server's HeroInfoNotify fills HeroModel, a won hero
 * is welcomed through LobbyPopups, and jumps by module or condition open the matching screen.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The heroes.</summary>
internal sealed class HeroesFeature : GameFeature
{
    static HeroesFeature() => Statics.Register(typeof(HeroesFeature), static () => { }, static () => HeroModel.Event_OnHeroWon += LobbyPopups.Welcome);

    public override void Register()
    {
        OnPush<HeroInfoNotify>(HeroModel.Init, isAwaited: true);
        Serves(ModuleName.Hero, ModuleName.HeroUpgrade, ModuleName.HeroUpStar);
        Badges(RedDotDefine.HeroLevelUpBtn);
        Jump(ModuleName.Hero, static () => UISystem.Show<HeroUI>());
        Jump(ConditionType.HeroLvUp1005, static _ => UISystem.Show<HeroUI>(), ModuleName.Hero);
        Jump(ConditionType.HeroBreakCount1067, static _ => UISystem.Show<HeroUI>(), ModuleName.Hero);
        // Star conditions lead straight to the stars, the two above to the hero list.
        Jump(ConditionType.HeroStarUpCount1073, static _ => HeroGrowUI.ShowStars(), ModuleName.HeroUpStar);
    }
}
