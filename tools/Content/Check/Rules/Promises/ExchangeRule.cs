using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>What a shop takes in exchange costs more diamonds than what it gives, so that nobody makes a trade of it.</summary>
public sealed class ExchangeRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content)
    {
        var offers = content.Rows<ShopPickTableData>().Where(static row => row.Price > 0).ToList();
        foreach (var exchange in offers.Where(static row => TableDataSystem.GetSingleProps_Props(row.PriceType)?.ItemType == ItemType.Stuff))
        {
            var prices = new Prices(content, exchange.ShopLevel);
            // What is marked down today can be bought today.
            if (offers.Exists(offer => offer.PriceType == (int)Currency.Diamond && offer.ProductId == exchange.PriceType
                && (double)offer.Price / offer.ProductNum * exchange.Price <= prices.Of(exchange.ProductId) * exchange.ProductNum))
                yield return new Finding(nameof(ShopPickTableData), exchange.ID, nameof(exchange.Price), "costs fewer diamonds than what it is exchanged for");
        }
    }
}
