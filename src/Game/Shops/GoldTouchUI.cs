/*
 * Sells touches of the chest, one or ten at a time, for a free turn, tickets (the item CostProps)
 * or diamonds. Refresh draws the page from the models on each showing, on a language change and
 * when diamonds or counts change. Touch checks the payment, locks the buttons' action through
 * canClick and sends the request. The rewards in the reply go to ShowGold, which opens the chest,
 * then closes it and lists the gains.
 */
using System.Globalization;
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;
using Currency = Zelk.Tables.Currency;

namespace GameFramework;

/// <summary>The chest that turns a touch into gold, sometimes into several times as much.</summary>
public sealed class GoldTouchUI : BaseUI
{
    private const int LargeSeries = 10;
    private const int TouchesText = 1140602;
    private const int FreeText = 1140607;
    private const int NoDiamondsText = 1000050;
    /// <summary>
    /// Serves twice: as the rest after a reply and as the time the chest stands open.
    /// </summary>
    private const float RestSeconds = 0.5f;
    /// <summary>
    /// Factors arrive in hundredths, so 250 means 2.5 times.
    /// </summary>
    private const float Percent = 100;

    private SceneObject chestClosed = null!;
    private SceneObject chestOpened = null!;
    private SceneObject closedVFX = null!;
    private SceneObject openVFX = null!;
    private Button btn_OnceTouch = null!;
    private Button btn_TenTouch = null!;
    private Button closeButton = null!;
    private Label text_MinGetGold = null!;
    private Label factorsText = null!;
    private Label text_TouchCount = null!;
    private Label text_FreeCount = null!;
    private SceneObject oncePrice = null!;
    private Label onceCostText = null!;
    private Label tenCostText = null!;
    private Image onceCostIcon = null!;
    private Image tenCostIcon = null!;
    private SceneObject redDot = null!;

    // One request at a time, and a breath after each.
    private bool canClick;

    private static bool IsFree => GoldTouchModel.LeftFreeCount > 0;

    public override void OnCreate()
    {
        btn_OnceTouch.OnClick.AddListener(() => Touch(1));
        btn_TenTouch.OnClick.AddListener(() => Touch(LargeSeries));
        closeButton.OnClick.AddListener(Close);
        UserInfoModel.Event_DiamondChanged += Refresh;
        GoldTouchModel.Event_CountChanged += Refresh;
    }

    public override void OnShow()
    {
        TopBars.Show(gold: true, diamond: true, item: GoldTouchModel.CostProps);
        // Each showing starts unlocked and with the chest closed, however the last one ended.
        canClick = true;
        OpenChest(false);
        Refresh();
    }

    public override void OnHide() => TopBars.Revert();

    public override void OnLanguageChange() => Refresh();

    protected override void OnDestroyed()
    {
        UserInfoModel.Event_DiamondChanged -= Refresh;
        GoldTouchModel.Event_CountChanged -= Refresh;
    }

    private void Refresh()
    {
        redDot.SetActive(RedDotManager.IsValid(RedDotDefine.FreeGold));
        text_MinGetGold.SetText($"{GoldTouchModel.GetOnceMinGetCount()}");
        // The invariant culture keeps a point as the decimal sign. A factor of 250 with a share of
        // 12.5 reads x2.5 and 12.5%.
        factorsText.Text = string.Join("    ", GoldTouchModel.GetFactors().Select(static chance =>
            string.Create(CultureInfo.InvariantCulture, $"<color=#FFBE4B>x{chance.Factor / Percent}</color> {chance.Share:0.#}%")));
        text_TouchCount.Text = TextSystem.Format(TouchesText, GoldTouchModel.TouchCount, GoldTouchModel.MaxTouchCount);
        text_FreeCount.Text = TextSystem.Format(FreeText, GoldTouchModel.LeftFreeCount, GoldTouchModel.MaxFreeCount);
        text_FreeCount.SceneObject.SetActive(IsFree);
        oncePrice.SetActive(!IsFree);
        // Depends on the touches left and not on money: a player who cannot pay may still tap, and
        // Touch then shows why nothing happens.
        btn_OnceTouch.Interactable = IsFree || GoldTouchModel.IsLeft(1);
        btn_TenTouch.Interactable = GoldTouchModel.IsLeft(LargeSeries);
        ShowPrice(onceCostIcon, onceCostText, 1);
        ShowPrice(tenCostIcon, tenCostText, LargeSeries);
    }

    private static void ShowPrice(Image icon, Label label, int times)
    {
        // Tickets count only if they cover the whole series. With 7 tickets, one touch shows 7/1,
        // while ten show the full price in diamonds.
        var tickets = GameDataUtil.GetPropsCountByID(GoldTouchModel.CostProps);
        icon.Sprite = SpriteAtlasSystem.GetProps(tickets >= times ? GoldTouchModel.CostProps : (int)Currency.Diamond);
        if (tickets >= times) label.SetText($"{tickets}/{times}");
        else label.Text = UIHelper.GetPriceTxt(new((int)Currency.Diamond, GoldTouchModel.CostCurrency.value * times));
    }

    /// <summary>
    /// Follows the rule of ShowPrice: all in tickets or all in diamonds, never a mix. The cast
    /// stands before the product, so a large price is multiplied in 64 bits.
    /// </summary>
    private static bool CanPay(int times) => GameDataUtil.GetPropsCountByID(GoldTouchModel.CostProps) >= times
        || UserInfoModel.Diamond >= (long)GoldTouchModel.CostCurrency.value * times;

    private void Touch(int times)
    {
        if (!canClick) return;
        // Only a single touch can be free; ten are paid for even while free ones are left.
        var isFree = times == 1 && IsFree;
        if (!isFree && !CanPay(times))
        {
            TipsUIManager.ShowByTextID(NoDiamondsText);
            return;
        }
        // Locked before sending, so a second tap cannot send another request while the reply is
        // awaited.
        canClick = false;
        NetworkSystem.Send(new CoinDoubleReq { IsFree = isFree, Times = times }, data =>
        {
            // Stands before the check of the reply, because a refusal must unlock the page as
            // well.
            Tweening.After(RestSeconds, () => canClick = true).Unscaled().For(this);
            if (data.IsGranted()) if (data.Message<CoinDoubleResp>().RewardInfo is { Count: > 0 } rewards) ShowGold(rewards);
        });
    }

    private void ShowGold(IEnumerable<CoinDoubleRewardInfo_Proto> rewards)
    {
        var gained = new List<GetPropsTipsData>();
        foreach (var reward in rewards)
        {
            // Rewards are not summed: each keeps its own amount and factor, so a CoinDouble of 300
            // is passed on as 3.
            var gold = GetPropsTipsData.GetOne((int)Currency.Gold, reward.CoinCount);
            (gold.OrginType, gold.ExtraParam) = (OrginType.GoldTouch, reward.CoinDouble / Percent);
            gained.Add(gold);
        }
        OpenChest(true);
        SoundSystem.PlayOneShot("UI_Coin");
        // As long as the rest that Touch began just before, so the chest closes at about the time
        // taps count again.
        Tweening.After(RestSeconds, () =>
        {
            OpenChest(false);
            TipsUIManager.ShowItemTips(gained, true);
        }).Unscaled().For(this);
    }

    private void OpenChest(bool isOpen)
    {
        chestClosed.SetActive(!isOpen);
        chestOpened.SetActive(isOpen);
        closedVFX.SetActive(!isOpen);
        openVFX.SetActive(isOpen);
    }
}
