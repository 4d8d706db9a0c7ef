using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The heroes.</summary>
internal sealed class HeroesFeature : GameFeature
{
    public override void Register() => OnPush<HeroInfoNotify>(HeroModel.Init, isAwaited: true);
}
