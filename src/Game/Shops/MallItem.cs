/*
 * Draws one ShopOffer in a row of the list and reports a tap on it. The same row may be given
 * other offers later, so Show sets it up anew each time and remembers the offer. The tap handler
 * is added once and reads that field, so it passes on the offer last shown; the purchase is up to
 * the listener.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>An offer in a shop's shelf.</summary>
public sealed class MallItem : ListViewItem
{
    private const int FreeText = 1140612;

    private Button bgBtn = null!;
    private PropsCountItem propsCountItem = null!;
    private Label nameText = null!;
    private SceneObject flag = null!;
    private Label flagText = null!;
    private Label costValue = null!;
    private SceneObject adIcon = null!;
    private Image currencyIcon = null!;
    private SceneObject costIn = null!;
    private SceneObject costOut = null!;
    private SceneObject redDot = null!;
    private ShopOffer? offer;

    /// <summary>The player wants it.</summary>
    internal event Action<ShopOffer>? Event_OnBuy;

    internal void Show(ShopOffer shown)
    {
        offer = shown;
        var data = PropsCountData.GetOne(shown.ProductId, shown.ProductNum);
        // A row used before still holds the data of its last offer, which is given back before the
        // property is overwritten.
        if (propsCountItem.Data is { } old) PropsCountData.Recycle(old);
        propsCountItem.Data = data;
        nameText.Text = data.Name;

        var isPriced = shown.Type == ShopOffer.Kind.Priced;
        // Free offers carry the flag with the free text, priced ones only with a discount text,
        // and videos none.
        flag.SetActive(shown.Type == ShopOffer.Kind.Free || (isPriced && !string.IsNullOrEmpty(shown.Discount)));
        flagText.Text = isPriced ? shown.Discount ?? "" : TextSystem.GetText(FreeText);
        adIcon.SetActive(shown.Type == ShopOffer.Kind.Video);
        currencyIcon.SceneObject.SetActive(isPriced);
        // The colour depends on what the player owns now, so the row must be shown again when that
        // changes.
        costValue.Text = isPriced ? ColorDefine.Amount(shown.Price, GameDataUtil.CheckPropsIsEnough(shown.PriceType, shown.Price)) : TextSystem.GetText(FreeText);
        if (SpriteAtlasSystem.GetProps(shown.PriceType) is { } icon) currencyIcon.Sprite = icon;

        costIn.SetActive(!shown.IsBought);
        costOut.SetActive(shown.IsBought);
        bgBtn.Interactable = !shown.IsBought;
        redDot.SetActive(!shown.IsBought && shown.Type == ShopOffer.Kind.Free);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        bgBtn.KeepsColor = true;
        bgBtn.OnClick.AddListener(() =>
        {
            if (offer != null) Event_OnBuy?.Invoke(offer);
        });
    }
}
