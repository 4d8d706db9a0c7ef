/*
 * Keeps the offers and remaining refreshes of two shops as the server last sent them. Requests and
 * refreshes replace a shop's whole list, while a purchase replaces the one offer that was bought.
 * Each successful reply updates the state first and raises its event last, so listeners read the
 * new values. A failed reply changes nothing and raises no event. The daily offers also drive a
 * badge, and loading them starts a timer that asks again after the day's end.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The offers of the day's shop and of the shop of the endless night. The server chooses them and counts the refreshes.</summary>
public static class MallModel
{
    /// <summary>
    /// The ShopType of the row whose offer decides the badge.
    /// </summary>
    private const int Free = 1;
    /// <summary>
    /// Added to the end of the day, so that a clock up to a minute ahead still asks after the
    /// server's day has changed.
    /// </summary>
    private const long PatienceMs = 60_000;

    private static int newDayTimer;

    static MallModel() => Statics.Register(typeof(MallModel), static () =>
    {
        // A timer left running would request offers after the account's state was cleared.
        TimerSystem.Close(newDayTimer);
        DailySelectDataDict.Clear();
        WarDataDict.Clear();
        (dailySelectLeftRefreshCount, warLeftRefreshCount) = (0, 0);
    }, static () =>
    {
        ModuleUnlockSystem.ModuleUnlockedEvent += OnModuleUnlockedEvent;
        // A general badge refresh asks the server instead of judging the stored offers; the badge
        // follows when the reply reaches Fill.
        RedDotManager.Event_Refresh += static () =>
        {
            RequestDailySelect();
            RequestWar();
        };
    }, isOfAccount: true);

    public static event Action? Event_DailySelectRequestEnd;

    public static event Action? Event_DailySelectRefreshRequestEnd;

    public static event Action? Event_DailySelectBuyRequestEnd;

    public static event Action? Event_WarRequestEnd;

    public static event Action? Event_WarRefreshRequestEnd;

    public static event Action? Event_WarBuyRequestEnd;

    /// <summary>By row, in the server's order.</summary>
    public static OrderedDictionary<int, ShopItem> DailySelectDataDict { get; } = [];

    /// <inheritdoc cref="DailySelectDataDict"/>
    public static OrderedDictionary<int, ShopItem> WarDataDict { get; } = [];

    public static int dailySelectLeftRefreshCount { get; private set; }

    public static int warLeftRefreshCount { get; private set; }

    public static void RequestDailySelect() => NetworkSystem.Send(new ShopItemsReq(), static data =>
    {
        if (!data.isSucceed) return;
        var reply = data.Message<ShopItemsResp>();
        dailySelectLeftRefreshCount = reply.LeftRefreshCount;
        Fill(DailySelectDataDict, reply.ShopItems);
        // The timer's own request comes through here too, so each day's reply can start the wait
        // for the next.
        AwaitNewDay();
        Event_DailySelectRequestEnd.Raise();
    });

    public static void RefreshDailySelect() => NetworkSystem.Send(new ShopRefreshReq(), static data =>
    {
        if (!data.isSucceed) return;
        var reply = data.Message<ShopRefreshResp>();
        dailySelectLeftRefreshCount = reply.LeftRefreshCount;
        Fill(DailySelectDataDict, reply.ShopItems);
        Event_DailySelectRefreshRequestEnd.Raise();
    });

    public static void BuyDailySelect(int id) => NetworkSystem.Send(new ShopBuyReq { BuyId = id }, static data =>
    {
        if (!data.isSucceed) return;
        var bought = data.Message<ShopBuyResp>().ShopItem;
        // Setting an existing key keeps its place in the ordered dictionary, so the bought offer
        // does not move in the list. The badge is then judged by the new status.
        DailySelectDataDict[bought.Id] = bought;
        RefreshRedDot();
        Event_DailySelectBuyRequestEnd.Raise();
    });

    public static void RequestWar() => NetworkSystem.Send(new ShopWarItemsReq(), static data =>
    {
        if (!data.isSucceed) return;
        var reply = data.Message<ShopWarItemsResp>();
        warLeftRefreshCount = reply.LeftRefreshCount;
        Fill(WarDataDict, reply.ShopItems);
        Event_WarRequestEnd.Raise();
    });

    public static void RefreshWar() => NetworkSystem.Send(new ShopWarRefreshReq(), static data =>
    {
        if (!data.isSucceed) return;
        var reply = data.Message<ShopWarRefreshResp>();
        warLeftRefreshCount = reply.LeftRefreshCount;
        Fill(WarDataDict, reply.ShopItems);
        Event_WarRefreshRequestEnd.Raise();
    });

    public static void BuyWar(int id) => NetworkSystem.Send(new ShopWarBuyReq { BuyId = id }, static data =>
    {
        if (!data.isSucceed) return;
        var bought = data.Message<ShopWarBuyResp>().ShopItem;
        // No badge refresh is needed here, since the badge reads the daily offers alone.
        WarDataDict[bought.Id] = bought;
        Event_WarBuyRequestEnd.Raise();
    });

    /// <summary>Lights the badge while a free offer waits; a day without one leaves it as it is.</summary>
    public static void RefreshRedDot()
    {
        // Both features must be open. The unlock handler reacts to either, so the badge is judged
        // when the second one opens, whichever that is.
        if (!ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Call) || !ModuleUnlockSystem.IsModuleUnlocked(ModuleName.DailySelect)) return;
        foreach (var (id, offer) in DailySelectDataDict)
        {
            // The first free offer in the server's order decides, and the loop ends there. Status
            // 0 lights the badge, any other value puts it out.
            if (TableDataSystem.GetSingleShopPickTableData(id) is not { ShopType: Free }) continue;
            RedDotManager.SetValid(RedDotDefine.DaySelectShop, offer.Status == 0, false);
            return;
        }
    }

    public static void OnModuleUnlockedEvent(ModuleName type)
    {
        if (type is ModuleName.Call or ModuleName.DailySelect) RefreshRedDot();
    }

    // New offers are not pushed. This clock may be a little ahead of the server's.
    private static void AwaitNewDay()
    {
        // Several requests in one day share one timer; without this test each reply would add
        // another.
        if (TimerSystem.GetTimerStatus(newDayTimer) == TimerStatus.Closed)
            newDayTimer = TimerSystem.StartTimerWithTimestamp(TimerSystem.EndOfDayTimestampMillsecond + PatienceMs, static _ => RequestDailySelect());
    }

    private static void Fill(OrderedDictionary<int, ShopItem> offers, IEnumerable<ShopItem> sent)
    {
        // Emptying first drops offers that are no longer sent and lets the new order hold, because
        // a key that stayed would keep its old place. Should an id come twice, the later offer
        // takes the earlier one's place.
        offers.Clear();
        foreach (var offer in sent)
            offers[offer.Id] = offer;
        // Runs for both shops, though a new list of the other shop cannot change the result.
        RefreshRedDot();
    }
}
