/*
 * Shows the packs of one gift group that can be had now, one at a time with arrows between them,
 * and starts their purchase. ShowFirst takes the list from GiftPackModel and goes back to the
 * first pack; Step moves the index; both end in ShowGift, which draws everything from the current
 * pack. Purchases leave this state alone: the list is taken anew when GiftPackModel raises its
 * update event. Callers should come in through Open, which checks the lock and the empty case.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Packs that open with the player's stages, one at a time.</summary>
public sealed class ChapterGiftPackUI : BaseUI
{
    private const int GiftPackGroupId = 5000;
    private const int NothingText = 1140628;
    private const int MoneyText = 1130018;
    private const int FreeText = 1300007;
    private const int FirstText = 1080514;

    // A pack that can be had only once says so.
    private const int OnceType = 5;

    private List<Gift_Gift> displayGiftPackTableDataList = [];
    private Button closeButton = null!;
    private Label giftName = null!;

    // Lies on its badge, its parent.
    private Label saleValue = null!;
    private GoodsList giftListView = null!;
    private Button leftArrowBtn = null!;
    private Button rightArrowBtn = null!;
    private Button adBuyBtn = null!;
    private Button propsBuyBtn = null!;
    private Button feeBuyBtn = null!;
    private SceneObject onceTips = null!;
    private Label oldPrice = null!;
    private Label propsPrice = null!;
    private Label feePrice = null!;
    private Image propsIcon = null!;
    private SceneObject redDot = null!;
    private int curIndex;

    /// <summary>
    /// Null when the list is empty, as index 0 is not below a count of 0; users of it check for
    /// that.
    /// </summary>
    private Gift_Gift? Gift => curIndex < displayGiftPackTableDataList.Count ? displayGiftPackTableDataList[curIndex] : null;

    /// <summary>Opens the packs, or says that there are none at the moment.</summary>
    public static void Open()
    {
        if (ModuleUnlockSystem.IsModuleLockedAndTips(ModuleName.DailySelect)) return;
        if (GiftPackModel.GetCurGiftsConfig(GiftPackGroupId).Count == 0) TipsUIManager.ShowByTextID(NothingText);
        else UISystem.Show<ChapterGiftPackUI>();
    }

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        leftArrowBtn.OnClick.AddListener(() => Step(-1));
        rightArrowBtn.OnClick.AddListener(() => Step(1));
        adBuyBtn.OnClick.AddListener(() => Buy(GiftPriceType.Ad));
        // One button serves both prices, so the kind is looked up at the time of the tap, not when
        // the listener is added.
        propsBuyBtn.OnClick.AddListener(() => Buy(Gift?.Price_Type == (int)GiftPriceType.Free ? GiftPriceType.Free : GiftPriceType.Props));
        feeBuyBtn.OnClick.AddListener(BuyForMoney);
        GiftPackModel.Event_GiftGroupUpdate += ShowFirst;
    }

    public override void OnShow()
    {
        TopBars.Show(diamond: true, coin: true);
        ShowFirst();
    }

    public override void OnHide() => TopBars.Revert();

    /// <summary>
    /// The counterpart of the subscription in OnCreate; hiding alone doesn't end it.
    /// </summary>
    protected override void OnDestroyed() => GiftPackModel.Event_GiftGroupUpdate -= ShowFirst;

    private void ShowFirst()
    {
        // The new list may be shorter than the old one, so an index kept from before could point
        // past its end.
        curIndex = 0;
        displayGiftPackTableDataList = GiftPackModel.GetCurGiftsConfig(GiftPackGroupId);
        if (displayGiftPackTableDataList.Count > 0) ShowGift();
        else if (UISystem.IsOpen<ChapterGiftPackUI>()) Close();
    }

    // All that is listed can still be bought: what is sold leaves the list with the push that says so.
    private void Step(int direction)
    {
        // Stops at both ends instead of going round: with three packs, index 2 and a step of 1
        // stay at 2. The list must not be empty, since Clamp throws when its upper bound is -1.
        curIndex = Math.Clamp(curIndex + direction, 0, displayGiftPackTableDataList.Count - 1);
        ShowGift();
    }

    private void ShowGift()
    {
        if (Gift is not { } gift) return;
        var type = (GiftPriceType)gift.Price_Type;
        giftName.Text = TextSystem.GetText(gift.NameTextID);
        // The badge is the label's parent, so switching the parent hides the picture and the
        // number together.
        saleValue.SceneObject.Parent!.SetActive(gift.Double_Value > 0);
        saleValue.Text = $"{gift.Double_Value}%";
        giftListView.Show(gift.GiftProps);
        leftArrowBtn.SceneObject.SetActive(curIndex > 0);
        rightArrowBtn.SceneObject.SetActive(curIndex < displayGiftPackTableDataList.Count - 1);
        // The crossed price belongs to packs sold for money, and only if the table gives one of at
        // least 1.
        oldPrice.SceneObject.SetActive(gift.False_Price >= 1 && type == GiftPriceType.Fee);
        oldPrice.Text = TextSystem.Format(MoneyText, gift.False_Price);
        feePrice.Text = TextSystem.Format(MoneyText, gift.Price.value);
        // Kinds other than Props get the free text too, but of those only Free shows the button it
        // stands on.
        propsPrice.Text = type == GiftPriceType.Props ? UIHelper.GetPriceTxt(gift.Price) : TextSystem.GetText(FreeText);
        propsIcon.SceneObject.SetActive(type == GiftPriceType.Props);
        // Without a picture for the price the old one stays; it is seen only for Props, by the
        // line before.
        if (SpriteAtlasSystem.GetProps(gift.Price.id) is { } icon) propsIcon.Sprite = icon;
        redDot.SetActive(type == GiftPriceType.Free && RedDotManager.IsValid(RedDotDefine.ChapterGiftBtn));
        onceTips.SetActive(gift.GiftType == OnceType);
        // The three conditions exclude each other, so a pack shows one way to buy at most.
        propsBuyBtn.SceneObject.SetActive(type is GiftPriceType.Props or GiftPriceType.Free);
        feeBuyBtn.SceneObject.SetActive(type == GiftPriceType.Fee);
        adBuyBtn.SceneObject.SetActive(type == GiftPriceType.Ad);
    }

    private void Buy(GiftPriceType type)
    {
        // The pack's ID serves as gift ID, as ad ID and in the name of the purchase. No callback
        // is given, as the result shows through the group update.
        if (Gift is { } gift)
            UserInfoModel.Buy(new(gift.Price, type, RechargeBuyType.gift, $"ChapterGift{gift.ID}", giftID: gift.ID, adID: gift.ID), null);
    }

    private void BuyForMoney()
    {
        if (Gift is not { } gift) return;
        // No unlocked stage counts as 0, which keeps packs with a stage condition shut.
        var stage = MainStageModel.GetUnlockedStageGameData(DifficultyLevel.Normal)?.StageID ?? 0;
        // The number must be below the unlocked stage: a pack with 5 is refused while stage 5 is
        // the one unlocked, and can be bought from 6 on. Other unlock types, and a condition
        // without a table row, go straight to the request.
        if (gift.Unlock_Type == (int)ConditionType.PassNormalChapter1021 && gift.Unlock_Num.value >= stage
            && TableDataSystem.GetSingleTaskConditionTableData(gift.Unlock_Type) is { } condition)
            TipsUIManager.Show(TextSystem.Format(condition.DescTextID, gift.Unlock_Num.value) + TextSystem.GetText(FirstText));
        else
            NetworkSystem.Send(new RechargeReq { RechargeId = gift.Gift_Recharge });
    }
}
