/*
 * Draws one slot of a shop grid and starts its purchase. Fill walks the slots of a grid and calls
 * one of the two Show methods, which remembers the row and draws it. OnBuyBtn then goes by the
 * remembered row: money packs go to PaymentSystem, diamond packs to UserInfoModel.Buy. Slots are
 * used again for other rows, so each Show must set everything the other one changes.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A pack of star coins for money, or of diamonds for star coins.</summary>
public sealed class RechargeItem : BindableBehaviour
{
    private const int FactorText = 1130075;
    private const int MoneyText = 1130018;

    // The first purchase brings twice as much.
    private const int FirstFactor = 2;

    private Image coinIcon = null!;
    private Image awardIcon = null!;
    private Label coinNumTxt = null!;
    private SceneObject sale = null!;
    private Label saleTxt = null!;
    private Button buyBtn = null!;
    private Image priceIcon = null!;
    private Label priceTxt = null!;
    /// <summary>
    /// At most one of config and diamondConfig is set, and both are null until the first Show;
    /// OnBuyBtn relies on that.
    /// </summary>
    private RechargeTableData? config;
    private Recharge_Add? diamondConfig;

    /// <param name="place">The row's place, from 1; its picture goes by that.</param>
    public void Show(Recharge_Add row, int place)
    {
        (config, diamondConfig) = (null, row);
        // The answer is negated: true from isFirstRecharge counts here as a first purchase already
        // made.
        var isFirst = !RechargeModel.isFirstRecharge(row.ID);
        sale.SetActive(isFirst);
        saleTxt.Text = TextSystem.Format(FactorText, FirstFactor);
        coinIcon.Sprite = SpriteAtlasSystem.GetDiamondBuyIcon(place);
        priceIcon.SceneObject.SetActive(true);
        priceIcon.Sprite = SpriteAtlasSystem.GetProps(row.Price.id);
        awardIcon.Sprite = SpriteAtlasSystem.GetProps((int)Currency.Diamond);
        priceTxt.Text = UIHelper.GetCoinNumberTxt(row.Price.value);
        // A Reward of 60 with a FirstAdd of 60 reads "60+60" the first time, the second part in
        // colour, and "60" after that.
        coinNumTxt.Text = isFirst ? $"{row.Reward}<color=#FFBE4B>+{row.FirstAdd}</color>" : row.Reward.ToString();
    }

    public void Show(RechargeTableData row)
    {
        (config, diamondConfig) = (row, null);
        sale.SetActive(false);
        coinIcon.Sprite = SpriteAtlasSystem.GetRechargeIcon(row.ID);
        priceIcon.SceneObject.SetActive(false);
        awardIcon.Sprite = SpriteAtlasSystem.GetProps((int)Currency.Coin);
        // N0 groups the digits and drops decimals, so 1500000 reads 1,500,000 where commas group.
        priceTxt.Text = LoginModel.AccountPlatform == AccountPlatform.Pelvix ? $"{row.PriceIRR:N0} IRR" : TextSystem.Format(MoneyText, row.PriceUS);
        coinNumTxt.Text = row.Coin.ToString();
    }

    public void OnBuyBtn()
    {
        // A click before any Show does nothing, as both rows are null.
        if (config != null) PaymentSystem.StartPurchase(config);
        else if (diamondConfig != null)
            UserInfoModel.Buy(new(diamondConfig.Price, GiftPriceType.Props, RechargeBuyType.direct, "RechargeCoin", giftID: diamondConfig.ID), null);
    }

    /// <summary>Fills the places under an object, as many as there are; those left over are hidden.</summary>
    internal static void Fill<T>(SceneObject grid, IReadOnlyList<T> rows, Action<RechargeItem, T, int> show)
    {
        // With 6 slots and 4 rows, the first four get places 1 to 4 and the last two are hidden;
        // rows beyond the last slot are not drawn.
        for (var i = 0; i < grid.Transform.Children.Count; i++)
        {
            var slot = grid.Transform.Children[i].SceneObject;
            slot.SetActive(i < rows.Count);
            // A slot that gets a row must carry a RechargeItem.
            if (i < rows.Count) show(slot.GetComponent<RechargeItem>()!, rows[i], i + 1);
        }
    }

    /// <summary>
    /// Added once; the click reads the row of that moment, so a new Show needs no new listener.
    /// </summary>
    protected override void OnCreated() => buyBtn.OnClick.AddListener(OnBuyBtn);
}
