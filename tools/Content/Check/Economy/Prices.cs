using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>
/// What things cost in diamonds where players of a level buy them, at the least: as much, and no more, an offer may say that it is worth.
/// What is marked down proves no price of its own, and what can't be had for any counts nothing.
/// </summary>
public sealed class Prices
{
    private readonly Dictionary<int, double> known = new() { [(int)Currency.Diamond] = 1 };
    private readonly Dictionary<int, PropsCombineTableData> made;
    private readonly (int Coins, int Diamonds)[] purse;

    public Prices(GameContent content, int level)
    {
        purse = [.. content.Rows<Recharge_Add>().Select(row => (row.Price.value, row.Reward)).OrderBy(pack => pack.value)];
        made = content.Rows<PropsCombineTableData>().DistinctBy(static row => row.ObjectId).ToDictionary(static row => row.ObjectId);
        AddServices(content, level);
        // Of offers that grow with the player the last one counts.
        var offers = content.Rows<ShopPickTableData>().Where(row => row is { Price: > 0, ProductNum: > 0 } && row.ShopLevel <= level && string.IsNullOrEmpty(row.Discount))
            .GroupBy(static row => (row.ProductId, row.PriceType)).Select(static rows => rows.MaxBy(static row => row.ShopLevel)!).ToList();
        // In the order of what they are paid with: gold has its price by now.
        foreach (var row in offers)
            if (known.TryGetValue(row.PriceType, out var money))
                Add(row.ProductId, money * row.Price, row.ProductNum);
        foreach (var box in content.Rows<Props_Props>().Where(box => box.DropID > 0 && known.ContainsKey(box.ID)))
            AddShares(box);
        foreach (var row in made.Values.Where(row => known.ContainsKey(row.ComId)))
            Add(row.ObjectId, known[row.ComId] * row.ComNum, row.ObjectNum);
        // What strengthening no longer takes is worth what the shop gives for it.
        foreach (var exchange in offers.Where(static row => TableDataSystem.GetSingleProps_Props(row.PriceType)?.ItemType == ItemType.Stuff))
            Add(exchange.PriceType, Of(exchange.ProductId) * exchange.ProductNum, exchange.Price);
    }

    /// <summary>Gold is worth less from level to level, and so is what it buys.</summary>
    public static IReadOnlyList<Prices> OfAllLevels(GameContent content) => [.. content.Rows<Coin_Double>().Select(touch => new Prices(content, touch.Level))];

    /// <returns>What is in it, for a box that nobody sells.</returns>
    public double Of(int item)
    {
        if (known.TryGetValue(item, out var price)) return price;
        var thing = TableDataSystem.GetSingleProps_Props(item);
        return thing?.SelectedID is { Length: > 0 } choices ? choices.Max(choice => Of(choice.id) * choice.value)
            : thing?.DropID > 0 ? PartsOf(thing).Sum(part => Of(part.Item) * part.Count) : 0;
    }

    /// <returns>The diamonds that a price would buy in the purse.</returns>
    public double Paid(IDIntValue price)
    {
        if (price.id != (int)Currency.Coin) return known.TryGetValue(price.id, out var money) ? money * price.value : double.PositiveInfinity;
        var (coins, diamonds) = purse.LastOrDefault(pack => pack.Coins <= price.value, purse[0]);
        return (double)price.value * diamonds / coins;
    }

    private void Add(int item, double price, double count) => known[item] = Math.Min(price / count, known.GetValueOrDefault(item, double.PositiveInfinity));

    // What is always for sale, outside the shops.
    private void AddServices(GameContent content, int level)
    {
        if (TableDataSystem.GetConstant(Constant.EnergyForDiamonds) is > 0 and var energy)
            Add((int)Currency.ActionPoint, TableDataSystem.GetConstant(Constant.EnergyPrice), energy);
        if (content.Rows<Coin_Double>().LastOrDefault(touch => touch.Level <= level) is { CoinNum: > 0 } touch)
        {
            var ofTouch = TableDataSystem.GetConstantItems(Constant.GoldTouchPrice)[0].value;
            Add(TableDataSystem.GetConstant(Constant.GoldTouchPrice), ofTouch, 1);
            Add((int)Currency.Gold, ofTouch, touch.CoinNum);
        }
        foreach (var row in content.Rows<EquipBoxTableData>())
            Add(row.CostItem.id, row.Cost.count, row.CostItem.count);
        foreach (var row in content.Rows<HeroBoxTableData>())
            Add(row.CostItem.id, row.DiamondCost.value, row.CostItem.value);
        foreach (var (draw, diamonds) in new[] { (Constant.RingDrawPrice, Constant.RingDrawDiamonds), (Constant.RuneDrawPrice, Constant.RuneDrawDiamonds) })
            if ((TableDataSystem.GetConstantItems(draw), TableDataSystem.GetConstantItems(diamonds)) is ([var token, ..], [var price, ..]))
                Add(token.id, price.value, token.value);
        foreach (var row in content.Rows<VipBuyTableData>())
            Add((int)Currency.VIPExp, row.Price.value, row.Exp);
    }

    // Nobody sells a sword alone: it costs its share of the chests that hold swords.
    private void AddShares(Props_Props box)
    {
        var parts = PartsOf(box).ToList();
        var price = known[box.ID] / parts.Sum(part => PiecesOf(part.Item) * part.Count);
        foreach (var (item, _) in parts)
            Add(item, price * PiecesOf(item), 1);
    }

    // How many of the simplest kind it would be made of.
    private double PiecesOf(int item) => made.TryGetValue(item, out var row) ? PiecesOf(row.ComId) * row.ComNum / row.ObjectNum : 1;

    private static IEnumerable<(int Item, double Count)> PartsOf(Props_Props box) => TableDataSystem.GetSingleDrop_NewDrop(box.DropID) is { } drop
        ? drop.Item.Zip(drop.Num, drop.Weight).Select(part => (part.First, (double)part.Second * part.Third / drop.Weight.Sum())) : [];
}
