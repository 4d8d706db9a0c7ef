/*
 * Compares the price of each labelled offer with what the same goods cost otherwise. Shop offers
 * are measured by Prices, month offers by the last row with a lower ID and the same TimeContinue.
 * Without such a row the comparison is with 0, so a labelled offer that costs anything is
 * reported.
 */
using System.Globalization;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>What is marked down costs so much more elsewhere.</summary>
public sealed class DiscountRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content)
    {
        // Elsewhere takes the lowest result of these, so a discount has to hold at every level.
        var levels = Prices.OfAllLevels(content);
        return
        [
            .. from row in content.Rows<ShopPickTableData>()
               from finding in Compare(row, row.Discount, row.Price, Elsewhere(row.ProductId, row.ProductNum, new() { id = row.PriceType, value = row.Price }))
               select finding,
            .. from row in content.Rows<ShopWarTableData>()
               from finding in Compare(row, row.Discount, row.Price, Elsewhere(row.ProductId, row.ProductNum, new() { id = row.PriceType, value = row.Price }))
               select finding,
            .. from row in content.Rows<MonthBuyTableData>()
               let plain = content.Rows<MonthBuyTableData>().LastOrDefault(other => other.ID < row.ID && other.TimeContinue == row.TimeContinue)
               from finding in Compare(row, row.Discount, row.Price.value, plain?.Price.value ?? 0)
               select finding,
        ];

        // In the money of the offer.
        double Elsewhere(int product, int count, IDIntValue price) => levels.Min(prices => prices.Of(product) * count / prices.Paid(price) * price.value);
    }

    private static IEnumerable<Finding> Compare(TableDataBase row, string? label, double paid, double elsewhere)
    {
        // The sign belongs to the label: "-30%" gives -30, so goods that cost 100 elsewhere may
        // cost about 70 here. A label that is no number is reported, an empty one passes.
        if (!string.IsNullOrEmpty(label) && !(double.TryParse(label.TrimEnd('%'), CultureInfo.InvariantCulture, out var percent) && paid <= elsewhere * (1 + percent / 100)))
            yield return new Finding(row.GetType().Name, row.ID, "Discount", $"says {label}, but doesn't cost so much more elsewhere");
    }
}
