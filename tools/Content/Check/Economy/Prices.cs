using System.Globalization;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>What things cost in diamonds where players buy them: as much, and no more, an offer may say that it is worth.</summary>
public sealed class Prices
{
    private readonly Dictionary<int, double> known = new() { [(int)Currency.Diamond] = 1 };
    private readonly (int Coins, int Diamonds)[] purse;

    public Prices(GameContent content)
    {
        purse = [.. content.Rows<Recharge_Add>().Select(row => (row.Price.value, row.Reward)).OrderBy(pack => pack.value)];
        if (content.Rows<ConstValueTableData>().FirstOrDefault(row => row.ID == (int)Constant.EnergyForDiamonds) is { IntValue: > 0 } energy)
            known[(int)Currency.ActionPoint] = (double)TableDataSystem.GetConstant(Constant.EnergyPrice) / energy.IntValue;
        if (content.Rows<Coin_Double>().FirstOrDefault() is { CoinNum: > 0 } touch)
        {
            var ofTouch = TableDataSystem.GetConstantItems(Constant.GoldTouchPrice)[0].value;
            known[TableDataSystem.GetConstant(Constant.GoldTouchPrice)] = ofTouch;
            known[(int)Currency.Gold] = (double)ofTouch / touch.CoinNum;
        }
        foreach (var row in content.Rows<EquipBoxTableData>())
            known[row.CostItem.id] = (double)row.Cost.count / row.CostItem.count;
        foreach (var row in content.Rows<HeroBoxTableData>())
            known[row.CostItem.id] = (double)row.DiamondCost.value / row.CostItem.value;
        // In the order of what they are paid with: gold has its price by now.
        foreach (var row in content.Rows<ShopPickTableData>().Where(static row => row is { Price: > 0, ProductNum: > 0 }))
            if (known.TryGetValue(row.PriceType, out var money))
                known.TryAdd(row.ProductId, money * row.Price / (1 + Discount(row)) / row.ProductNum);
    }

    /// <returns>Null when there is something that no shop sells.</returns>
    public double? Of(IEnumerable<(int Item, long Count)> goods)
    {
        var sum = 0.0;
        foreach (var (item, count) in goods)
        {
            if (!known.TryGetValue(item, out var price)) return null;
            sum += price * count;
        }
        return sum;
    }

    /// <returns>The diamonds that a price would buy in the purse.</returns>
    public double Paid(IDIntValue price)
    {
        if (price.id != (int)Currency.Coin) return Of([(price.id, price.value)]) ?? double.PositiveInfinity;
        var (coins, diamonds) = purse.LastOrDefault(pack => pack.Coins <= price.value, purse[0]);
        return (double)price.value * diamonds / coins;
    }

    // Such as "-20%": what is cheaper today is worth as much as on any other day.
    private static double Discount(ShopPickTableData row) =>
        double.TryParse(row.Discount?.TrimEnd('%'), CultureInfo.InvariantCulture, out var percent) ? percent / 100 : 0;
}
