using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Offers are worth what they say: no fund, card or pack promises more in return than it gives, or costs more than its goods do elsewhere.</summary>
public sealed class ReturnRule : IRule
{
    private const int PaidInFull = 100;

    // The offers of a card follow its own number.
    private const int NumbersOfCard = 1000;

    public IEnumerable<Finding> Check(GameContent content)
    {
        var prices = new Prices(content);
        return [.. Funds(content, prices), .. Cards(content, prices), .. Packs(content, prices)];
    }

    private static IEnumerable<Finding> Funds(GameContent content, Prices prices) =>
        from fund in content.Rows<FundCollectionTableData>()
        let steps = content.Rows<AdventureFundTableData>().Where(step => step.FundType == fund.FundGroup).SelectMany(static step => step.UnlockReward)
        let days = content.Rows<SignFundTableData>().Where(day => day.FundGroup == fund.FundGroup).SelectMany(static day => day.UnlockReward)
        let worth = steps.Concat(days).Append(fund.OpenReward).Sum(reward => prices.Of(reward.id) * reward.count)
        from finding in Compare(fund, nameof(fund.OfferNum), fund.OfferNum, worth / prices.Paid(fund.Price))
        select finding;

    // One label stands over the week and the month.
    private static IEnumerable<Finding> Cards(GameContent content, Prices prices) =>
        from card in content.Rows<MonthCardTableData>()
        let worthOfDay = card.FreeGoods.Sum(entry => prices.Of(entry.id) * entry.value)
        let least = content.Rows<MonthBuyTableData>().Where(offer => offer.ID / NumbersOfCard == card.ID / NumbersOfCard)
            .Min(offer => (offer.BuyGoods.Sum(entry => prices.Of(entry.id) * entry.value) + worthOfDay * offer.TimeContinue) / prices.Paid(offer.Price))
        from finding in Compare(card, nameof(card.SaleValue), card.SaleValue, least)
        select finding;

    private static IEnumerable<Finding> Packs(GameContent content, Prices prices) =>
        from pack in content.Rows<Gift_Gift>()
        where pack.Price.value > 0
        from finding in Compare(pack, nameof(pack.Double_Value), pack.Double_Value, pack.GiftProps.Sum(entry => prices.Of(entry.id) * entry.value) / prices.Paid(pack.Price))
        select finding;

    private static IEnumerable<Finding> Compare(TableDataBase row, string column, int promised, double real)
    {
        if (real * 100 < Math.Max(promised, PaidInFull))
            yield return new Finding(row.GetType().Name, row.ID, column, $"promises {Math.Max(promised, PaidInFull)}%, but gives {Math.Floor(real * 100)}%");
    }
}
