using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Offers are worth what they say: no fund, card or pack promises more in return than it gives.</summary>
public sealed class ReturnRule : IRule
{
    private const int DaysOfMonth = 30;

    // The offers of a month for the cards: the sale is for holders of a letter.
    private const int MonthOffer = 1;

    public IEnumerable<Finding> Check(GameContent content)
    {
        var prices = new Prices(content);
        foreach (var fund in content.Rows<FundCollectionTableData>())
        {
            var steps = content.Rows<AdventureFundTableData>().Where(step => step.FundType == fund.FundGroup).SelectMany(static step => step.UnlockReward);
            var days = content.Rows<SignFundTableData>().Where(day => day.FundGroup == fund.FundGroup).SelectMany(static day => day.UnlockReward);
            var goods = steps.Concat(days).Append(fund.OpenReward).Select(static reward => (reward.id, (long)reward.count));
            if (Compare(fund, nameof(fund.OfferNum), fund.OfferNum, prices.Of(goods), prices.Paid(fund.Price)) is { } finding) yield return finding;
        }
        foreach (var card in content.Rows<MonthCardTableData>())
        {
            if (content.Rows<MonthBuyTableData>().FirstOrDefault(offer => offer.ID == card.ID + MonthOffer) is not { } offer) continue;
            var goods = offer.BuyGoods.Select(static entry => (entry.id, (long)entry.value)).Concat(card.FreeGoods.Select(static entry => (entry.id, (long)entry.value * DaysOfMonth)));
            if (Compare(card, nameof(card.SaleValue), card.SaleValue, prices.Of(goods), prices.Paid(offer.Price)) is { } finding) yield return finding;
        }
        foreach (var pack in content.Rows<Gift_Gift>().Where(static pack => pack.Double_Value > 0))
            if (Compare(pack, nameof(pack.Double_Value), pack.Double_Value, prices.Of(pack.GiftProps.Select(static entry => (entry.id, (long)entry.value))), prices.Paid(pack.Price)) is { } finding)
                yield return finding;
    }

    private static Finding? Compare(TableDataBase row, string column, int promised, double? worth, double paid) =>
        worth / paid * 100 is { } real && real < promised ? new Finding(row.GetType().Name, row.ID, column, $"promises {promised}%, but gives {Math.Floor(real)}%") : null;
}
