/*
 * Runs one shop page; IsWar picks which of two sets of data, requests and events in MallModel it
 * uses. OnInit draws what the model holds and asks the server. When an answer, a renewal or a
 * purchase ends, the model's event calls OnRefreshUI, which rebuilds the offers and the list. A
 * tap on a row comes back through MallItem to Buy, which sends at once, after a video or after a
 * confirmation. OnUpdate keeps the countdown and asks again when the day changes.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>One of the two shops: its offers until midnight, and new ones earlier for a video.</summary>
public sealed class MallPage : BindableBehaviour
{
    private const int TimeText = 1140610;
    private const int RefreshText = 1140611;

    /// <summary>
    /// Row i of the list shows entry i, so this must be filled before the list is refreshed.
    /// </summary>
    private readonly List<ShopOffer> offers = [];
    private ListView listView = null!;
    private Button refreshBtn = null!;
    private Label refreshText = null!;
    private Label refreshTime = null!;
    /// <summary>
    /// The end of the day for which the offers were last requested.
    /// </summary>
    private long endOfDay;

    /// <summary>The shop of the endless night instead of that of the day.</summary>
    [Authored] public bool IsWar { get; set; }

    private static int TotalCount => TableDataSystem.GetConstant(Constant.ShopRefreshes);

    private int LeftCount => IsWar ? MallModel.warLeftRefreshCount : MallModel.dailySelectLeftRefreshCount;

    private string Source => IsWar ? "War" : "DailySelect";

    /// <summary>Asks the server what there is, and shows what was there until the answer comes.</summary>
    public void OnInit()
    {
        // Stored with each request, or OnUpdate would see a changed day at every check and ask
        // again and again.
        endOfDay = TimerSystem.EndOfDayTimestampSecond;
        OnRefreshUI();
        if (IsWar) MallModel.RequestWar();
        else MallModel.RequestDailySelect();
    }

    public void OnRefreshUI()
    {
        // The list's handlers are added in OnCreated, so that has to run before the first refresh.
        EnsureCreated();
        offers.Clear();
        // Items for which the conversion gives null are left out, so there may be fewer rows than
        // entries in the model.
        foreach (var item in (IsWar ? MallModel.WarDataDict : MallModel.DailySelectDataDict).Values)
            if ((IsWar ? ShopOffer.OfWar(item) : ShopOffer.OfDay(item)) is { } offer)
                offers.Add(offer);
        listView.Refresh(offers.Count);
        ShowRefreshes();
        refreshBtn.Interactable = LeftCount > 0;
    }

    protected override void OnCreated()
    {
        // Attached when a row is created and not when it is refreshed; otherwise handlers would
        // pile up and one tap would buy several times.
        listView.Event_OnCreateScrollViewItem += row => row.GetComponent<MallItem>()!.Event_OnBuy += Buy;
        listView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<MallItem>()!.Show(offers[index]);
        refreshBtn.OnClick.AddListener(() => MovieModel.StartMoviePlay(isWatched =>
        {
            if (!isWatched) return;
            if (IsWar) MallModel.RefreshWar();
            else MallModel.RefreshDailySelect();
        }, source: Source));
        UserInfoModel.Event_CurrencyChanged += OnCurrencyChanged;
        BagModel.Event_OnPropsCountChanged += OnPropsCountChanged;
        // The events are chosen once, while other methods read IsWar on each call. It must be set
        // before creation and not change afterwards.
        if (IsWar)
        {
            MallModel.Event_WarRequestEnd += OnRefreshUI;
            MallModel.Event_WarRefreshRequestEnd += OnRefreshUI;
            MallModel.Event_WarBuyRequestEnd += OnRefreshUI;
        }
        else
        {
            MallModel.Event_DailySelectRequestEnd += OnRefreshUI;
            MallModel.Event_DailySelectRefreshRequestEnd += OnRefreshUI;
            MallModel.Event_DailySelectBuyRequestEnd += OnRefreshUI;
        }
    }

    protected override void OnDestroyed()
    {
        UserInfoModel.Event_CurrencyChanged -= OnCurrencyChanged;
        BagModel.Event_OnPropsCountChanged -= OnPropsCountChanged;
        // Both sets are removed without asking IsWar, as removing a handler that was never added
        // does nothing.
        MallModel.Event_WarRequestEnd -= OnRefreshUI;
        MallModel.Event_WarRefreshRequestEnd -= OnRefreshUI;
        MallModel.Event_WarBuyRequestEnd -= OnRefreshUI;
        MallModel.Event_DailySelectRequestEnd -= OnRefreshUI;
        MallModel.Event_DailySelectRefreshRequestEnd -= OnRefreshUI;
        MallModel.Event_DailySelectBuyRequestEnd -= OnRefreshUI;
    }

    protected override void OnUpdate()
    {
        if (!Countdowns.IsDueFor(refreshTime)) return;
        // After midnight the model's end of day differs from the stored one. OnInit stores the new
        // value, so one request goes out for each new day.
        if (endOfDay != TimerSystem.EndOfDayTimestampSecond) OnInit();
        refreshTime.SetText($"{TextSystem.GetText(TimeText)} {Countdowns.ToMidnight()}");
        ShowRefreshes();
    }

    private void OnCurrencyChanged(Currency currency) => ShowPrices();

    private void OnPropsCountChanged(long instanceID, int tableID, long remainCount) => ShowPrices();

    // More money is bought without leaving the shop, and what else pays comes out of chests.
    private void ShowPrices()
    {
        // The offers stay as they are; the rows are drawn again only because their prices are
        // coloured by what the player owns. A hidden page skips the work.
        if (SceneObject.IsActiveInTree) listView.Refresh(offers.Count);
    }

    /// <summary>
    /// With 2 renewals left and a rest of 75 seconds the time is shown; with no renewal left, or no
    /// rest, the count is.
    /// </summary>
    private void ShowRefreshes() => refreshText.Text = LeftCount > 0 && MovieModel.RestSeconds is > 0 and var rest
        ? TimeUtil.SecondsToHMSTimeText(rest, false)
        : TextSystem.Format(RefreshText, LeftCount, TotalCount);

    // The offer as it was shown: the shop may be filled anew while the player is asked.
    private void Buy(ShopOffer offer)
    {
        switch (offer.Type)
        {
            case ShopOffer.Kind.Free:
                Send(offer);
                break;
            case ShopOffer.Kind.Video:
                MovieModel.StartMoviePlay(isWatched =>
                {
                    if (isWatched) Send(offer);
                }, source: Source + "-MallItem");
                break;
            case ShopOffer.Kind.Priced:
                UISystem.Show<ConfirmBuyPropsUI>()?.SetDisplayInfo(offer.ProductId, offer.ProductNum, offer.Price, (CurrencyType)offer.PriceType, () =>
                {
                    // Checked only once the player agrees, since the amount owned may have changed
                    // while the question stood open. Too little brings a tip and no request.
                    if (GameDataUtil.CheckPropsIsEnough(offer.PriceType, offer.Price)) Send(offer);
                    else TipsUIManager.ShowPropsNotEnoughTips(offer.PriceType);
                });
                break;
        }
    }

    private void Send(ShopOffer offer)
    {
        // Nothing is marked as bought here; the row changes when the model's buy event leads to
        // OnRefreshUI.
        if (IsWar) MallModel.BuyWar(offer.ID);
        else MallModel.BuyDailySelect(offer.ID);
    }
}
