/*
 * Runs two shops of the same build, each with its own shelf, offers and refresh count in the
 * player's state. Fill draws a new shelf from the offer table for Prepare, BeginDay and the two
 * refresh handlers, and RemoveOne thins out what is too much. Both buy handlers go through Sell,
 * which checks, charges and marks the offer. The state keeps little more than offer ids, so prices
 * and products are read from the tables at each purchase.
 */
using Com.Zelk.Protocol;
using Google.Protobuf.Collections;
using Zelk.Server.Features.Profile;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Shops;

/// <summary>The shop of the day and that of the endless night: a few offers each, all anew at midnight, and earlier for a video.</summary>
internal sealed class Mall : Feature
{
    // Every day brings gold, and what it buys is to keep up with that.
    private const int LeastForGold = 3;

    // How many offers of each kind lie on the shelves: free ones, ones for a video, ones with a price.
    private static readonly (ShopOfferKind Kind, int Count)[] shelves = [(ShopOfferKind.Free, 1), (ShopOfferKind.Video, 2), (ShopOfferKind.Priced, 6)];

    /// <summary>
    /// A query, not a list: each walk through it reads the table rows again.
    /// </summary>
    private static IEnumerable<ShopOffer> DailyOffers => TableDataSystem.GetAllShopPickTableData().Select(static row =>
        new ShopOffer(row.ID, (ShopOfferKind)row.ShopType, new(row.ProductId, row.ProductNum), new(row.PriceType, row.Price), row.ShopLevel));

    private static IEnumerable<ShopOffer> WarOffers => TableDataSystem.GetAllShopWarTableData().Select(static row =>
        new ShopOffer(row.ID, (ShopOfferKind)row.ShopType, new(row.ProductId, row.ProductNum), new(row.PriceType, row.Price), row.ShopLevel));

    public override void Prepare(Player player)
    {
        var (day, war) = (player.State<ShopItemsResp>(), player.State<ShopWarItemsResp>());
        // A shelf that is still valid stays as it is, so what was bought stays bought when the
        // player is prepared again on the same day.
        if (IsOutdated(day.ShopItems, DailyOffers))
        {
            Fill(player, day.ShopItems, DailyOffers);
            day.LeftRefreshCount = Most;
        }
        if (IsOutdated(war.ShopItems, WarOffers))
        {
            Fill(player, war.ShopItems, WarOffers);
            war.LeftRefreshCount = Most;
        }
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        Fill(player, player.State<ShopItemsResp>().ShopItems, DailyOffers);
        Fill(player, player.State<ShopWarItemsResp>().ShopItems, WarOffers);
        player.State<ShopItemsResp>().LeftRefreshCount = player.State<ShopWarItemsResp>().LeftRefreshCount = Most;
    }

    [Answers(GameProtocolNumber.CmdShopItemsReq)]
    public static Answer Show(Player player) => Answer.With(player.State<ShopItemsResp>());

    [Answers(GameProtocolNumber.CmdShopWarItemsReq)]
    public static Answer ShowWar(Player player) => Answer.With(player.State<ShopWarItemsResp>());

    [Answers(GameProtocolNumber.CmdShopRefreshReq, ModuleName.DailySelect)]
    public static Answer Refresh(Player player)
    {
        var shop = player.State<ShopItemsResp>();
        if (shop.LeftRefreshCount <= 0)
            return ErrorCode.ShopBuyCountNotEnough;
        // Filling makes new entries with Status 0, so an offer bought before the refresh can be
        // bought again if it is drawn once more.
        shop.LeftRefreshCount--;
        Fill(player, shop.ShopItems, DailyOffers);
        return Answer.With(new ShopRefreshResp { LeftRefreshCount = shop.LeftRefreshCount, ShopItems = { shop.ShopItems } });
    }

    [Answers(GameProtocolNumber.CmdShopWarRefreshReq, ModuleName.DailySelect)]
    public static Answer RefreshWar(Player player)
    {
        var shop = player.State<ShopWarItemsResp>();
        if (shop.LeftRefreshCount <= 0)
            return ErrorCode.ShopBuyCountNotEnough;
        shop.LeftRefreshCount--;
        Fill(player, shop.ShopItems, WarOffers);
        return Answer.With(new ShopWarRefreshResp { LeftRefreshCount = shop.LeftRefreshCount, ShopItems = { shop.ShopItems } });
    }

    [Answers(GameProtocolNumber.CmdShopBuyReq, ModuleName.DailySelect)]
    public static Answer Buy(Player player, ShopBuyReq request)
    {
        // The item is meant for the reply only when there was no refusal; for an unknown id it is
        // null.
        var refusal = Sell(player, player.State<ShopItemsResp>().ShopItems, DailyOffers, request.BuyId, out var bought);
        return refusal != ErrorCode.NoError ? refusal : Answer.With(new ShopBuyResp { ShopItem = bought });
    }

    [Answers(GameProtocolNumber.CmdShopWarBuyReq, ModuleName.DailySelect)]
    public static Answer BuyWar(Player player, ShopWarBuyReq request)
    {
        var refusal = Sell(player, player.State<ShopWarItemsResp>().ShopItems, WarOffers, request.BuyId, out var bought);
        return refusal != ErrorCode.NoError ? refusal : Answer.With(new ShopWarBuyResp { ShopItem = bought });
    }

    private static int Most => TableDataSystem.GetConstant(Constant.ShopRefreshes);

    /// <summary>
    /// One shown id that has left the table makes the whole shelf outdated. Rows that are merely
    /// new don't; they wait for the next filling.
    /// </summary>
    private static bool IsOutdated(RepeatedField<ShopItem> shown, IEnumerable<ShopOffer> offers) =>
        shown.Count == 0 || shown.Any(item => offers.All(offer => offer.Id != item.Id));

    private static void Fill(Player player, RepeatedField<ShopItem> shown, IEnumerable<ShopOffer> offers)
    {
        shown.Clear();
        // A new player may not have a profile yet.
        var level = player.State<ProfileState>().Profile?.Level ?? 0;
        foreach (var (kind, count) in shelves)
        {
            // What grows with the player takes the place of what it was before.
            var left = offers.Where(offer => offer.Kind == kind && offer.Level <= level)
                .GroupBy(static offer => (offer.Product.Item, offer.Price.Item)).Select(static same => same.MaxBy(static offer => offer.Level)!).ToList();
            // Chance removes offers until the shelf fits. When there are too few, the shelf simply
            // stays shorter.
            while (left.Count > count)
                RemoveOne(player, left);
            shown.AddRange(left.Select(static offer => new ShopItem { Id = offer.Id }));
        }
    }

    // Whoever has only one kind of money still finds something: the last offers for it stay.
    private static void RemoveOne(Player player, List<ShopOffer> offers)
    {
        var kinds = offers.CountBy(KindOf).ToDictionary();
        // With 5 offers for gold, 3 for diamonds and 1 for things, the first two kinds may lose
        // one and the last may not. Up to 5 priced offers can be protected (3, 1 and 1), so the
        // priced shelf must hold at least 5; with fewer, spare could be empty and the index would
        // fail.
        var spare = offers.FindAll(offer => kinds[KindOf(offer)] > (KindOf(offer) == MoneyKind.Gold ? LeastForGold : 1));
        offers.Remove(spare[player.Random.Next(spare.Count)]);
    }

    // Nobody pays for a free offer or a video, whatever money their rows name.
    private static MoneyKind KindOf(ShopOffer offer) => offer.Kind != ShopOfferKind.Priced ? MoneyKind.None : (Currency)offer.Price.Item switch
    {
        Currency.Gold => MoneyKind.Gold,
        Currency.Diamond => MoneyKind.Diamonds,
        _ => MoneyKind.Things,
    };

    private static ErrorCode Sell(Player player, RepeatedField<ShopItem> shown, IEnumerable<ShopOffer> offers, int id, out ShopItem bought)
    {
        bought = shown.FirstOrDefault(item => item.Id == id)!;
        // The offer must lie on this player's shelf and still be in the table; being in the table
        // alone isn't enough.
        if (bought == null || offers.FirstOrDefault(offer => offer.Id == id) is not { } offer)
            return ErrorCode.ShopBuyIdError;
        if (bought.Status != 0)
            return ErrorCode.ShopBuyItemStatusError;
        // Only priced offers are charged. Payment comes before the mark, so a player who can't pay
        // finds the offer still open.
        if (offer.Kind == ShopOfferKind.Priced && !player.TryPay(out var shortage, offer.Price))
            return shortage;
        // Any Status but 0 means sold, and it lasts until the shelf is filled anew.
        bought.Status = 1;
        player.GainAndShow(offer.Product);
        return ErrorCode.NoError;
    }

    /// <summary>
    /// The numbers are those of the ShopType column, which is cast to this type, so they must match
    /// the tables.
    /// </summary>
    private enum ShopOfferKind
    {
        Free = 1,
        Video = 2,
        Priced = 3,
    }

    private enum MoneyKind
    {
        None,
        Gold,
        Diamonds,
        Things,
    }

    /// <param name="Level">Of the player from which on it may lie on the shelves.</param>
    private sealed record ShopOffer(int Id, ShopOfferKind Kind, Goods Product, Goods Price, int Level);
}
