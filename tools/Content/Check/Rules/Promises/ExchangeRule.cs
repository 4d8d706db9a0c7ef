using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>What a shop takes in exchange costs more diamonds than what it gives, so that nobody makes a trade of it.</summary>
public sealed class ExchangeRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content)
    {
        var prices = new Prices(content);
        foreach (var offer in content.Rows<ShopPickTableData>())
            if (TableDataSystem.GetSingleProps_Props(offer.PriceType)?.ItemType == ItemType.Stuff && !(prices.Of([(offer.PriceType, offer.Price)]) > prices.Of([(offer.ProductId, offer.ProductNum)])))
                yield return new Finding(nameof(ShopPickTableData), offer.ID, nameof(offer.Price), "costs fewer diamonds than what it is exchanged for");
    }
}
