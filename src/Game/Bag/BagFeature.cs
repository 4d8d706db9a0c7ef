/*
 * Ties the bag's lobby way and module jump to showing BagUI, and declares its module and badge.
 */
namespace GameFramework;

/// <summary>The bag.</summary>
internal sealed class BagFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.Bag, static () => UISystem.Show<BagUI>());
        Serves(ModuleName.Bag);
        Badges(RedDotDefine.Bag);
        Jump(ModuleName.Bag, static () => UISystem.Show<BagUI>());
    }
}
