using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>
/// What it costs to raise all that follows the player's level: a hero, six pieces of equipment, the weapon runes. What every
/// player is to keep up from a later step on is added here.
/// </summary>
public sealed class Strengthening(GameContent content)
{
    private readonly int hero = content.Rows<Hero_Hero>().First(row => row.UnlockType == HeroUnlockType.eFree).GrowID;

    /// <summary>What it takes to leave a level.</summary>
    public Materials CostOf(int level) => Materials.Sum(
    [
        .. from row in content.Rows<Hero_Grow>()
           where row.Type == hero && row.Level == level
           select Materials.Of(row.CostProp.id, row.CostProp.count) + Gold(row.CostCoin),
        .. from row in content.Rows<Equip_Upgrade>()
           where row.Level == level
           select Materials.Of(row.CardCost, row.CardNum) + Gold(row.CoinCost),
        .. from row in content.Rows<RunesWeaponGrowupCostTableData>()
           where row.NeedLevel == level
           select Gold(row.CostCoin),
    ]);

    private static Materials Gold(int count) => Materials.Of((int)Currency.Gold, count);
}
