/*
 * Sets the worth of the goods in an offer against what is paid for it and reports offers that give
 * less than they promise. Funds, Cards and Packs each gather the goods of one kind of offer, and
 * Compare judges the ratio. A card and its offers belong together when their IDs divided by 1000
 * give the same whole number, as 2001 and 2005 do; its free goods count once for each day of
 * TimeContinue.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Offers are worth what they say: no fund, card or pack promises more in return than it gives, or costs more than its goods do elsewhere.</summary>
public sealed class ReturnRule : IRule
{
    /// <summary>
    /// In percent. Promises below this, even 0, are raised to it, so nothing may cost more than its
    /// goods.
    /// </summary>
    private const int PaidInFull = 100;

    // The offers of a card follow its own number.
    private const int NumbersOfCard = 1000;

    public IEnumerable<Finding> Check(GameContent content)
    {
        // Each part takes the lowest ratio over these, so a promise has to hold at the level where
        // the offer is worth least.
        var levels = Prices.OfAllLevels(content);
        return [.. Funds(content, levels), .. Cards(content, levels), .. Packs(content, levels)];
    }

    /// <summary>
    /// A fund may have its rewards in steps, in days or in both; whatever bears its group counts,
    /// together with the reward for opening it. They are put in a list because they are summed
    /// again for each level.
    /// </summary>
    private static IEnumerable<Finding> Funds(GameContent content, IReadOnlyList<Prices> levels) =>
        from fund in content.Rows<FundCollectionTableData>()
        let steps = content.Rows<AdventureFundTableData>().Where(step => step.FundType == fund.FundGroup).SelectMany(static step => step.UnlockReward)
        let days = content.Rows<SignFundTableData>().Where(day => day.FundGroup == fund.FundGroup).SelectMany(static day => day.UnlockReward)
        let rewards = steps.Concat(days).Append(fund.OpenReward).ToList()
        from finding in Compare(fund, nameof(fund.OfferNum), fund.OfferNum, levels.Min(prices => rewards.Sum(reward => prices.Of(reward.id) * reward.count) / prices.Paid(fund.Price)))
        select finding;

    // One label stands over the week and the month.
    private static IEnumerable<Finding> Cards(GameContent content, IReadOnlyList<Prices> levels) =>
        from card in content.Rows<MonthCardTableData>()
        from offer in content.Rows<MonthBuyTableData>().Where(offer => offer.ID / NumbersOfCard == card.ID / NumbersOfCard)
        from finding in Compare(card, nameof(card.SaleValue), card.SaleValue, levels.Min(prices =>
            (Worth(prices, offer.BuyGoods) + Worth(prices, card.FreeGoods) * offer.TimeContinue) / prices.Paid(offer.Price)))
        select finding;

    /// <summary>
    /// Packs without a price are left out, as their worth is measured by what is paid.
    /// </summary>
    private static IEnumerable<Finding> Packs(GameContent content, IReadOnlyList<Prices> levels) =>
        from pack in content.Rows<Gift_Gift>()
        where pack.Price.value > 0
        from finding in Compare(pack, nameof(pack.Double_Value), pack.Double_Value, levels.Min(prices => Worth(prices, pack.GiftProps) / prices.Paid(pack.Price)))
        select finding;

    private static double Worth(Prices prices, IEnumerable<IDIntValue> goods) => goods.Sum(entry => prices.Of(entry.id) * entry.value);

    private static IEnumerable<Finding> Compare(TableDataBase row, string column, int promised, double real)
    {
        // A ratio of 2.5 is 250%: enough for a promise of 200, too little for 300. Rounding down
        // keeps 299.6% from being shown as the 300% that it misses.
        if (real * 100 < Math.Max(promised, PaidInFull))
            yield return new Finding(row.GetType().Name, row.ID, column, $"promises {Math.Max(promised, PaidInFull)}%, but gives {Math.Floor(real * 100)}%");
    }
}
