/*
 * Gathers offers from the tables and from the server's shops, then buys them with bare test
 * clients instead of the game's panels. Offers turns the different kinds into one record with
 * request, price, goods and limit, so that BuyOut and TryWithoutMoney can treat them alike. Both
 * compare the player's Wealth before and after a request. The remaining tests look at which
 * shelves the server shows to a player who has grown.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Google.Protobuf;
using Zelk.Server.Tests;
using Zelk.Tables;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Game.Tests.Shops;

/// <summary>Buys what the tables offer from a real server: each is paid once and granted once, and what is limited is refused after that.</summary>
public sealed class OfferTests : PlayTest
{
    private const int Diamond = 2;
    private const int StarCoin = 25;
    private const int Experience = 4;
    private const int PatronExperience = 23;
    private const int TalentPoint = 24;
    /// <summary>
    /// Experience comes in multiples of this as well, so changing it also changes how far the grown
    /// players get.
    /// </summary>
    private const int Rich = 100_000;

    /// <summary>
    /// The price of offers for which no payment is expected here: gifts with a Price_Type other
    /// than 1 and shop rows with a ShopType other than 3.
    /// </summary>
    private static readonly IDIntValue nothing = new();

    /// <param name="Times">How often it can be had; 0 for any number.</param>
    /// <param name="IsAlone">It isn't sold to somebody who has others of its kind.</param>
    private sealed record Offer(string Name, IMessage Request, IDIntValue Price, IReadOnlyList<IDIntValue> Goods, int Times, bool IsAlone = false);

    [Fact]
    public void Every_offer_is_paid_once_granted_once_and_refused_when_it_is_used_up() => Play(BuyEverything);

    [Fact]
    public void Who_can_t_pay_gets_nothing() => Play(TryWithoutMoney);

    [Fact]
    public void Offers_grow_with_the_player() => Play(async () =>
    {
        var player = await TestClient.Playing(Server.Address, "|||grown|b|");
        // A new player must be shown rows of shop level 0 and no others.
        Assert.All(Rows((await player.Ask<ShopItemsResp>(GameProtocolNumber.CmdShopItemsReq)).ShopItems), static row => Assert.Equal(0, row.ShopLevel));
        await player.Gain((Experience, 10 * Rich));
        // A shown row must be the highest of its kind. If the same product for the same currency
        // exists at shop levels 0, 1 and 2, only the row of level 2 passes.
        Assert.All(Rows((await player.Ask<ShopRefreshResp>(new ShopRefreshReq())).ShopItems), static row => Assert.DoesNotContain(TableDataSystem.GetAllShopPickTableData(), other =>
            (other.ShopType, other.ProductId, other.PriceType) == (row.ShopType, row.ProductId, row.PriceType) && other.ShopLevel > row.ShopLevel));
    });

    [Fact]
    public void Every_shelf_of_a_grown_player_takes_gold_and_what_is_left_over() => Play(async () =>
    {
        // Ten players give ten separate sets of shelves, and the rule has to hold for each of
        // them.
        for (var i = 0; i < 10; i++)
        {
            var player = await TestClient.Playing(Server.Address, $"|||shelf{i}|b|");
            await player.Gain((Experience, 10 * Rich));
            var prices = Rows((await player.Ask<ShopRefreshResp>(new ShopRefreshReq())).ShopItems).Where(static row => row.ShopType == 3).Select(static row => row.PriceType).ToList();
            // Among the rows of ShopType 3, at least three must cost gold and at least one must
            // cost an item of type Stuff.
            Assert.True(prices.Count(static price => price == (int)Currency.Gold) >= 3);
            Assert.Contains(prices, static price => TableDataSystem.GetSingleProps_Props(price)?.ItemType == Zelk.Tables.ItemType.Stuff);
        }
    });

    // The game's main thread would wait for itself.
    private static void Play(Func<Task> test)
    {
        // The offers and the rows are looked up in these tables, so they are loaded before the
        // test's task begins.
        TableDataSystem.LoadAllTableData();
        Task.Run(test).GetAwaiter().GetResult();
    }

    private async Task BuyEverything()
    {
        var player = await RichPlayer("rich");
        // Offers that get along share one player. Those marked as alone get a new player each,
        // named after the offer, so that no earlier purchase shuts them out.
        var offers = (await Offers(player)).ToLookup(static offer => offer.IsAlone);
        foreach (var offer in offers[false])
            await BuyOut(player, offer);
        foreach (var offer in offers[true])
            await BuyOut(await RichPlayer(offer.Name), offer);
    }

    private async Task<TestClient> RichPlayer(string name)
    {
        var player = await TestClient.Playing(Server.Address, $"|||{name}|b|");
        await player.Gain((Experience, 12_000), (Diamond, Rich), (StarCoin, Rich), (TalentPoint, Rich), (PatronExperience, 4 * Rich));
        // Where a card's OnSaleNum is above 0, the player gets that amount of its item too, so
        // that no card fails for want of it.
        foreach (var sale in TableDataSystem.GetAllMonthBuyTableData())
            if (sale.OnSaleNum.value > 0) await player.Gain((sale.OnSaleNum.id, sale.OnSaleNum.value));
        return player;
    }

    /// <summary>
    /// Buys an offer as often as its limit allows and checks the balance each time, then makes sure
    /// that one more try is refused and changes nothing.
    /// </summary>
    private static async Task BuyOut(TestClient player, Offer offer)
    {
        // A limit of 3 means three purchases and a refused fourth. An offer without a limit has
        // Times 0 and is bought once.
        for (var time = 0; time < Math.Max(offer.Times, 1); time++)
        {
            var before = await Wealth(player);
            // The name is on both sides only so that a failure tells which offer it was.
            Assert.Equal((offer.Name, ErrorCode.NoError), (offer.Name, await player.Code(offer.Request)));
            var after = await Wealth(player);
            // Goods and price go into one list without repeats, so an item that is both won and
            // spent is judged once, by its balance.
            foreach (var item in offer.Goods.Append(offer.Price).Select(static goods => goods.id).Distinct().Where(Counts))
            {
                // The same item may be listed twice among the goods, so the amounts are added up.
                // A pack that costs 50 of an item and gives 60 of it must leave 10 more.
                var gained = offer.Goods.Where(goods => goods.id == item).Sum(static goods => (long)goods.value);
                var paid = offer.Price.id == item ? offer.Price.value : 0;
                Assert.Equal((offer.Name, item, gained - paid), (offer.Name, item, after.GetValueOrDefault(item) - before.GetValueOrDefault(item)));
            }
        }
        if (offer.Times == 0) return;
        var last = await Wealth(player);
        Assert.NotEqual((offer.Name, ErrorCode.NoError), (offer.Name, await player.Code(offer.Request)));
        Assert.Equal(last, await Wealth(player));
    }

    private async Task TryWithoutMoney()
    {
        var player = await TestClient.Playing(Server.Address, "|||poor|b|");
        await player.Gain((Experience, 12_000));
        // Levels may bring diamonds, so this player isn't quite penniless. The amount can be read
        // once because no refused offer may change it.
        var diamonds = (await Wealth(player)).GetValueOrDefault(Diamond);
        foreach (var offer in await Offers(player))
        {
            // Skips what the player could get after all: free offers, those within the diamonds at
            // hand, and those for gold, which isn't measured here. With 50 diamonds, a price of 50
            // is skipped and one of 51 is tried.
            if (offer.Price.value == 0 || (offer.Price.id == Diamond && offer.Price.value <= diamonds) || offer.Price.id == (int)Currency.Gold) continue;
            var before = await Wealth(player);
            Assert.NotEqual((offer.Name, ErrorCode.NoError), (offer.Name, await player.Code(offer.Request)));
            Assert.Equal(before, await Wealth(player));
        }
    }

    private static IEnumerable<ShopPickTableData> Rows(IEnumerable<ShopItem> shown) => shown.Select(static item => TableDataSystem.GetSingleShopPickTableData(item.Id)!);

    /// <summary>
    /// Lists what this player should be able to buy, with the price and goods that the tables
    /// promise.
    /// </summary>
    private static async Task<List<Offer>> Offers(TestClient player)
    {
        var rank = TableDataSystem.GetAllVipTableData().First(row => row.Level == player.Pushed<UpdateVipNotify>().Level);
        // Gifts tied to another rank are left out. At rank 3, the FreeGift of rank 2 is out but
        // its PreGift stays, while both gifts of rank 4 are out.
        var otherRanks = TableDataSystem.GetAllVipTableData().Where(row => row != rank).SelectMany(row => row.Level < rank.Level ? (int[])[row.FreeGift] : [row.FreeGift, row.PreGift]).ToHashSet();
        // First recharge packs list no goods, so only their price is checked. Cards with an ID
        // below 2000 are sold once and alone. Diamond packs include FirstAdd, which holds because
        // BuyOut buys an offer without a limit a single time.
        List<Offer> offers =
        [
            // Bought together, the packs of a day close each other.
            .. TableDataSystem.GetAllGift_Gift().Where(row => row.Gift_Team != 0 && !otherRanks.Contains(row.ID) && (row.Unlock_Type == 0 || row.Unlock_Num.value == 1))
                .Select(static row => new Offer(
                    $"gift {row.ID}", new GiftBuyReq { GiftId = row.ID }, row.Price_Type == 1 ? row.Price : nothing, row.GiftProps, row.Buy_Limit, row.Exclude != 0)),
            .. TableDataSystem.GetAllFundCollectionTableData().Select(static row =>
                new Offer($"fund {row.ID}", new FundBuyReq { Groupid = row.ID }, row.Price, [new(row.OpenReward.id, row.OpenReward.count)], 1)),
            .. TableDataSystem.GetAllFirst_Gift().Select(static row =>
                new Offer($"first {row.ID}", new FirstRechargeBuyReq { GiftId = row.ID }, row.Price, [], 1)),
            .. TableDataSystem.GetAllMonthBuyTableData().Select(static row =>
                new Offer($"card {row.ID}", new CardBuyReq { CardTypeId = row.ID }, row.Price, row.BuyGoods, row.ID < 2000 ? 1 : 0, row.ID < 2000)),
            .. TableDataSystem.GetAllRecharge_Add().Select(static row =>
                new Offer($"diamonds {row.ID}", new DirectBuyReq { DirectId = row.ID }, row.Price, [new(Diamond, row.Reward + row.FirstAdd)], 0)),
        ];
        // The shelves depend on the player, so the server is asked what is on them; the tables
        // then give the price and the product.
        foreach (var item in (await player.Ask<ShopItemsResp>(GameProtocolNumber.CmdShopItemsReq)).ShopItems)
        {
            var row = TableDataSystem.GetSingleShopPickTableData(item.Id)!;
            offers.Add(new($"shop {item.Id}", new ShopBuyReq { BuyId = item.Id }, row.ShopType == 3 ? new(row.PriceType, row.Price) : nothing, [new(row.ProductId, row.ProductNum)], 1));
        }
        foreach (var item in (await player.Ask<ShopWarItemsResp>(GameProtocolNumber.CmdShopWarItemsReq)).ShopItems)
        {
            var row = TableDataSystem.GetSingleShopWarTableData(item.Id)!;
            offers.Add(new($"night shop {item.Id}", new ShopWarBuyReq { BuyId = item.Id }, row.ShopType == 3 ? new(row.PriceType, row.Price) : nothing, [new(row.ProductId, row.ProductNum)], 1));
        }
        return offers;
    }

    // Equipment counts by the piece, and what is used at once is not kept.
    private static bool Counts(int item) => item is > 0 and not ((int)Currency.ActionPoint or (int)Currency.PlayerExp or (int)Currency.VIPExp)
        && TableDataSystem.GetSingleProps_Props(item)?.ItemType is not (null or Zelk.Tables.ItemType.Equip);

    /// <summary>
    /// Adds up what the player holds, by item, from the bag and the pushed messages. An item
    /// missing from the result is read as 0 by the callers.
    /// </summary>
    private static async Task<SortedDictionary<int, long>> Wealth(TestClient player)
    {
        var bag = await player.Bag();
        var wealth = new SortedDictionary<int, long>();
        foreach (var (item, count) in bag.Stuffs.Select(static entry => (entry.ItemId, entry.Count))
            .Concat(bag.Gems.Select(static entry => (entry.ItemId, entry.Count))).Concat(bag.Boxes.Select(static entry => (entry.ItemId, entry.Count))))
            wealth[item] = count;
        // Pushed counts are totals and replace what is there, so the messages must be read in
        // their order for the last one to win. Lanterns are the exception and are added one at a
        // time.
        foreach (var push in player.Pushes)
            switch (push)
            {
                case UserDataNotify user:
                    foreach (var entry in user.CurrencyInfo) wealth[entry.CurrencyId] = entry.Count;
                    break;
                case CurrencyUpdateNotify changed:
                    foreach (var entry in changed.CurrencyInfoList) wealth[entry.CurrencyId] = entry.Count;
                    break;
                case SelectBoxUpdateNotify choice:
                    wealth[choice.SelectBox.ItemId] = choice.SelectBox.ItemCount;
                    break;
                // A lantern becomes a gift to share.
                case RedPackAddNotify added:
                    foreach (var lantern in added.RedInfos.Select(static gift => TableDataSystem.GetSingleGiftBoxTableData(gift.ConfigId)!.Item))
                        wealth[lantern] = wealth.GetValueOrDefault(lantern) + 1;
                    break;
            }
        return wealth;
    }
}
