/*
 * Shows one month card and sells it; MonthCardId decides which card, table rows and offers the
 * panel stands for. OnCreated wires the buttons, listens to the models and fills the daily
 * rewards. The owner calls OnInit when it opens the page, which writes the fixed texts and ends in
 * OnRefreshUI. That redraws from the models, and runs again when the card or the coins change,
 * while OnUpdate renews just the time left. Card and the offers are looked up anew at each use, so
 * a click acts on what holds at that moment.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A month card: what it brings, how long it still runs, and what it costs. Both cards have one of these.</summary>
public sealed class MonthCardPanel : BindableBehaviour
{
    private const int SuperCard = 2000;
    private const int DaysLeftText = 1270003;
    private const int StillRunsText = 1271031;

    // Rows of the offers, counted from the card's own row.
    private const int Week = 0;
    private const int Month = 1;
    /// <summary>
    /// For card 1000 this is row 1002, next to the month's row 1001. The super card never asks for
    /// it.
    /// </summary>
    private const int MonthSale = 2;

    // A card that runs this long needs no other yet.
    private const int EnoughDays = 5;

    private readonly List<PropsRewardItem> propsList = [];
    private SceneObject leftBg = null!;
    private Label leftTime = null!;
    private Label saleValue = null!;
    private Label desText = null!;
    private SceneObject dailyContent = null!;
    private Button dailyBtn = null!;
    private GoodsList weekListView = null!;
    private Button weekBuyBtn = null!;
    private Image weekPriceIcon = null!;
    private Label weekPriceNum = null!;
    private GoodsList monthListView = null!;
    private Button monthBuyBtn = null!;
    private Image monthPriceIcon = null!;
    private Label monthPriceNum = null!;
    private SceneObject saleReason = null!;
    private SceneObject discountBadge = null!;
    private Label discount = null!;

    /// <summary>The card's row.</summary>
    [Authored] public int MonthCardId { get; set; } = 1000;

    private bool IsSuper => MonthCardId == SuperCard;

    private CardProtocol? Card => IsSuper ? MonthCardModel.superMonthCard : MonthCardModel.monthCard;

    private MonthBuyTableData? WeekOffer => TableDataSystem.GetSingleMonthBuyTableData(MonthCardId + Week);

    /// <summary>The cheaper one while the player holds what it asks for.</summary>
    private MonthBuyTableData? MonthOffer => !IsSuper && TableDataSystem.GetSingleMonthBuyTableData(MonthCardId + MonthSale) is { } sale
        && GameDataUtil.CheckPropsIsEnough(sale.OnSaleNum.id, sale.OnSaleNum.value) ? sale : TableDataSystem.GetSingleMonthBuyTableData(MonthCardId + Month);

    public void OnInit()
    {
        // The refresh below walks propsList, which OnCreated fills, so creation has to come first.
        EnsureCreated();
        if (TableDataSystem.GetSingleMonthCardTableData(MonthCardId) is not { } row) return;
        saleValue.SetText($"{row.SaleValue}%");
        // The table parts its points with a bar: "A|B" becomes two lines, each with its own
        // bullet.
        desText.Text = "• " + TextSystem.GetText(row.Des).Replace("|", "\n• ");
        OnRefreshUI();
    }

    public void OnRefreshUI()
    {
        var isActive = Card is { } card && card.ExpiredTimeMs > TimerSystem.TimestampMillisecond;
        // The order decides: a reward already taken counts as received even when the card has run
        // out, and only a running card with its reward untaken shows the daily button.
        var status = Card == null ? ReceiveAwardStatus.Init
            : Card.ReceiveReward ? ReceiveAwardStatus.Received
            : isActive ? ReceiveAwardStatus.CanReceive
            : ReceiveAwardStatus.Unlock;
        dailyBtn.SceneObject.SetActive(status == ReceiveAwardStatus.CanReceive);
        foreach (var icon in propsList)
        {
            // Slots beyond the card's goods never got any data.
            if (icon.Data is not { } reward) continue;
            reward.status = status;
            icon.Refresh();
        }
        ShowOffer(WeekOffer, weekListView, weekPriceIcon, weekPriceNum);
        ShowOffer(MonthOffer, monthListView, monthPriceIcon, monthPriceNum);
        // The badge follows the discount text of the offer in force, not its row number, so an
        // offer without that text shows none.
        var isSale = !string.IsNullOrEmpty(MonthOffer?.Discount);
        discountBadge.SetActive(isSale);
        saleReason.SetActive(isSale);
        if (isSale) discount.Text = MonthOffer!.Discount!;
        ShowTimeLeft();
    }

    protected override void OnCreated()
    {
        MonthCardModel.Event_MonthCardDataUpdate += OnRefreshUI;
        // What the player holds decides between the sale and the plain month, so the offer may
        // change here.
        UserInfoModel.Event_CoinChanged += OnRefreshUI;
        weekBuyBtn.OnClick.AddListener(() => Buy(WeekOffer, "MonthCard-Week"));
        monthBuyBtn.OnClick.AddListener(() => Buy(MonthOffer, MonthOffer?.ID == MonthCardId + MonthSale ? "MonthCard-MonthSale" : "MonthCard-Month"));
        dailyBtn.OnClick.AddListener(() =>
        {
            if (Card is { } card) MonthCardModel.OnCardFreeRewardRequest(card.CardTypeId);
        });
        dailyContent.GetComponentsInTree(propsList, includeInactive: true);
        var goods = TableDataSystem.GetSingleMonthCardTableData(MonthCardId)?.FreeGoods ?? [];
        for (var i = 0; i < propsList.Count; i++)
        {
            // Spare slots are hidden; goods beyond the last slot aren't shown.
            propsList[i].SceneObject.SetActive(i < goods.Length);
            if (i < goods.Length) propsList[i].Data = new PropsRewardData(goods[i].id, goods[i].value);
        }
    }

    protected override void OnDestroyed()
    {
        // The models' events are static and would go on calling a destroyed panel.
        MonthCardModel.Event_MonthCardDataUpdate -= OnRefreshUI;
        UserInfoModel.Event_CoinChanged -= OnRefreshUI;
    }

    protected override void OnUpdate()
    {
        if (Countdowns.IsDue) ShowTimeLeft();
    }

    private void ShowTimeLeft()
    {
        // No card counts as expired at 0, which makes this negative and hides the time.
        var seconds = ((Card?.ExpiredTimeMs ?? 0) - TimerSystem.TimestampMillisecond) / 1000;
        leftBg.SetActive(seconds >= 1);
        if (seconds < 1) return;
        // Above one day a begun day counts as whole: 129600 seconds are 129600 / 86400 + 1 = 2
        // days. From one day down, the clock is shown.
        if (seconds > TimeUtil.DayToSecond) leftTime.Text = TextSystem.Format(DaysLeftText, seconds / TimeUtil.DayToSecond + 1);
        else leftTime.SetText(TimeUtil.SecondsToHMSTimeText(seconds, false));
    }

    private static void ShowOffer(MonthBuyTableData? offer, GoodsList goods, Image priceIcon, Label price)
    {
        // Without a row, the list and price stay as they were.
        if (offer == null) return;
        goods.Show(offer.BuyGoods);
        priceIcon.Sprite = SpriteAtlasSystem.GetProps(offer.Price.id);
        price.Text = UIHelper.GetCoinNumberTxt(offer.Price.value);
    }

    private void Buy(MonthBuyTableData? offer, string source)
    {
        // Only the plain card is held back: with 5 days left the player gets a tip, with 4 the
        // purchase goes on.
        if (!IsSuper && MonthCardModel.MonthCardLastDays >= EnoughDays) TipsUIManager.ShowByTextID(StillRunsText);
        else if (offer != null) UserInfoModel.Buy(new(offer.Price, GiftPriceType.Props, RechargeBuyType.card, source, giftID: offer.ID), null);
    }
}
