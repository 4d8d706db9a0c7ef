/*
 * Shows the player's own rank with its experience and daily box, and a browsed rank with its
 * benefits, daily gift and pack. OnInit sets the browsed rank to the player's own and draws both
 * halves; the arrows change only curSelectVipLevel and redraw the second half through ShowBrowsed,
 * which ends in ShowGifts. A VIP data update runs OnInit and so returns to the own rank, while a
 * gift update redraws only the gifts. Claims and purchases are only sent from here; the view
 * follows when the models raise their events.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The player's rank among the patrons, its gifts, and what the ranks around it bring.</summary>
public sealed class VipPanel : BindableBehaviour
{
    private const int LevelText = 1271000;
    private const int LeftText = 1271050;
    private const int PassedText = 1271026;

    private readonly List<VipLine> desList = [];

    private Label vipLevel = null!;
    private Label expPercent = null!;
    private Label leftValue = null!;
    private ImageFillProgressBar expSlider = null!;
    private Button addBtn = null!;
    private Button boxBtn = null!;
    private SceneObject boxRedDot = null!;
    private SceneObject boxRight = null!;
    private SceneObject receiveEff = null!;
    private SetGrayMat boxGray = null!;

    private Button leftArrowBtn = null!;
    private SceneObject leftRedDot = null!;
    private Button rightArrowBtn = null!;
    private SceneObject rightRedDot = null!;
    private Label desVipLevel = null!;
    private ListView desListView = null!;
    private SceneObject noBenefits = null!;

    private GoodsList dailyListView = null!;
    private Button dailyBoxBtn = null!;
    private Label dailyTime = null!;
    private SceneObject dailyLock = null!;
    private Label dailyTips = null!;

    private GoodsList giftListView = null!;
    private Button giftBoxBtn = null!;
    private Image giftPriceIcon = null!;
    private Label giftPrice = null!;
    private SceneObject giftLock = null!;
    private SceneObject hasBuyTips = null!;

    /// <summary>
    /// The browsed rank, not the player's. Row, DailyGift and Pack are worked out from it at each
    /// use, so a change needs ShowBrowsed to become visible.
    /// </summary>
    private int curSelectVipLevel;

    /// <summary>
    /// Null where the table has no row for the browsed rank; DailyGift and Pack are then null too.
    /// </summary>
    private VipTableData? Row => VipModel.GetVipTableDataFromLevel(curSelectVipLevel);

    /// <summary>
    /// The last rank the right arrow reaches: the CheckLevel of the own rank's row, but not less
    /// than the own rank. At rank 3 with CheckLevel 6 the player can browse up to 6.
    /// </summary>
    private static int HighestShown => Math.Max(VipModel.GetVipTableDataFromLevel(VipModel.VipLevel)?.CheckLevel ?? 0, VipModel.VipLevel);

    private Gift_Gift? DailyGift => Row is { } row ? TableDataSystem.GetSingleGift_Gift(row.FreeGift) : null;

    private Gift_Gift? Pack => Row is { } row ? TableDataSystem.GetSingleGift_Gift(row.PreGift) : null;

    /// <summary>Shows the player's own rank.</summary>
    public void OnInit()
    {
        curSelectVipLevel = Math.Max(VipModel.VipLevel, 0);
        OnRefreshVipInfo();
        ShowBrowsed();
    }

    /// <summary>The experience of a rank as a label and a bar show it; both full in the last one.</summary>
    internal static void ShowExp(Label label, ImageFillProgressBar bar)
    {
        // A missing row counts as 0 needed, which gives a full bar instead of a division by zero.
        // With 150 of 200 the bar stands at 0.75, and experience beyond the need is held at 1.
        var needed = VipModel.GetVipTableDataFromLevel(VipModel.VipLevel)?.Exp ?? 0;
        label.Text = $"<color=#FFBE4B>{VipModel.VipExp}</color>/{needed}";
        bar.SetProgressInstant(needed > 0 ? Math.Min((float)VipModel.VipExp / needed, 1) : 1);
    }

    protected override void OnCreated()
    {
        // Both events are static, so each handler added here has its counterpart in OnDestroyed.
        VipModel.Event_VipDataUpdate += OnInit;
        GiftPackModel.Event_GiftGroupUpdate += ShowGifts;
        addBtn.OnClick.AddListener(static () => UISystem.Show<VipBuyExpUI>());
        boxBtn.OnClick.AddListener(static () =>
        {
            // The request goes out only while the box is still unopened; the award panel opens
            // either way.
            if (!VipModel.IsDailyExpBoxRecived) VipModel.DailyExpBoxReq();
            UISystem.Show<VipAwardUI>();
        });
        leftArrowBtn.OnClick.AddListener(() => Browse(-1));
        rightArrowBtn.OnClick.AddListener(() => Browse(1));
        dailyBoxBtn.OnClick.AddListener(() =>
        {
            if (DailyGift is { } gift) NetworkSystem.Send(new GiftBuyReq { GiftId = gift.ID });
        });
        giftBoxBtn.OnClick.AddListener(() =>
        {
            if (Pack is { } pack) UserInfoModel.Buy(new(pack.Price, GiftPriceType.Props, RechargeBuyType.gift, "Vip", giftID: pack.ID), null);
        });
        desListView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<VipTextItem>()!.OnRefreshItemUI(desList[index]);
    }

    protected override void OnDestroyed()
    {
        VipModel.Event_VipDataUpdate -= OnInit;
        GiftPackModel.Event_GiftGroupUpdate -= ShowGifts;
    }

    protected override void OnUpdate()
    {
        if (Countdowns.IsDueFor(dailyTime)) dailyTime.SetText(Countdowns.ToMidnight());
    }

    private void OnRefreshVipInfo()
    {
        // Must come before the first use of a control. ShowBrowsed does not repeat it, so OnInit
        // has to call this method first.
        EnsureCreated();
        vipLevel.Text = TextSystem.Format(LevelText, Math.Max(VipModel.VipLevel, 0));
        ShowExp(expPercent, expSlider);
        leftValue.Text = TextSystem.Format(LeftText, Math.Max((VipModel.GetVipTableDataFromLevel(VipModel.VipLevel)?.Exp ?? 0) - VipModel.VipExp, 0));
        var isTaken = VipModel.IsDailyExpBoxRecived;
        boxRedDot.SetActive(!isTaken);
        receiveEff.SetActive(!isTaken);
        boxRight.SetActive(isTaken);
        boxGray.SetGray(isTaken);
    }

    private void Browse(int step)
    {
        curSelectVipLevel = Math.Clamp(curSelectVipLevel + step, 0, HighestShown);
        ShowBrowsed();
    }

    private void ShowBrowsed()
    {
        desVipLevel.Text = TextSystem.Format(LevelText, curSelectVipLevel);
        desList.Clear();
        // Rank 0 lists no benefits, even if the table has a row for it. The sort is stable, so
        // lines of the same kind keep the order of the table text.
        if (curSelectVipLevel > 0 && Row is { } row) desList.AddRange(VipLine.Of(row).OrderBy(static line => line.Order));
        desListView.Refresh(desList.Count);
        noBenefits.SetActive(desList.Count == 0);
        leftArrowBtn.SceneObject.SetActive(curSelectVipLevel > 0);
        rightArrowBtn.SceneObject.SetActive(curSelectVipLevel < HighestShown);
        // The dots point back to the own rank, where the gift waits. At own rank 3, browsing rank
        // 5 lights the left arrow and browsing rank 1 the right one; on rank 3 itself neither is
        // lit.
        var isGiftWaiting = VipModel.GetIsShowRedDot(VipModel.VipLevel);
        leftRedDot.SetActive(isGiftWaiting && VipModel.VipLevel < curSelectVipLevel);
        rightRedDot.SetActive(isGiftWaiting && VipModel.VipLevel > curSelectVipLevel);
        ShowGifts();
    }

    private void ShowGifts()
    {
        // Negative for a rank already passed, 0 for the own one, positive for one still ahead: at
        // own rank 3, rank 2 gives -1 and rank 5 gives 1.
        var distance = curSelectVipLevel.CompareTo(Math.Max(VipModel.VipLevel, 0));
        // The daily gift can be taken only at the own rank. Once it is gone, the countdown to
        // midnight takes the place of the button.
        var canTake = distance == 0 && DailyGift is { } gift && GiftPackModel.IsLeft(gift);
        dailyListView.Show(DailyGift?.GiftProps ?? []);
        dailyBoxBtn.SceneObject.SetActive(canTake);
        dailyTime.SceneObject.SetActive(distance == 0 && !canTake);
        dailyTips.SceneObject.SetActive(distance < 0);
        dailyTips.Text = TextSystem.Format(PassedText, curSelectVipLevel);
        dailyLock.SetActive(distance > 0);

        giftListView.Show(Pack?.GiftProps ?? []);
        giftLock.SetActive(distance > 0);
        if (Pack is not { } pack) return;
        var canBuy = GiftPackModel.IsLeft(pack);
        // Unlike the daily gift, the pack of a passed rank can still be bought. When none is left,
        // hasBuyTips takes the place of the button.
        giftBoxBtn.SceneObject.SetActive(distance <= 0 && canBuy);
        hasBuyTips.SetActive(distance <= 0 && !canBuy);
        giftPriceIcon.Sprite = SpriteAtlasSystem.GetProps(pack.Price.id);
        giftPrice.Text = UIHelper.GetPriceTxt(pack.Price);
    }
}
