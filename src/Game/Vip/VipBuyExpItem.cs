/*
 * Shows one row of the points on sale and buys it in two steps: a click opens a confirmation, and
 * only its callback reaches Buy, which checks again what may have changed before it sends the
 * request.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>An amount of patron points on sale.</summary>
public sealed class VipBuyExpItem : ListViewItem
{
    private const int NoPurchasesText = 1271028;

    private Button buyBtn = null!;
    private Label expNum = null!;
    private Label costNum = null!;
    private Image costIcon = null!;
    private VipBuyTableData? vipBuyTableData;

    public void OnRefreshItemUI(VipBuyTableData row)
    {
        vipBuyTableData = row;
        expNum.SetText($"x{row.Exp}");
        costNum.Text = UIHelper.GetPriceTxt(row.Price);
        costIcon.Sprite = SpriteAtlasSystem.GetProps(row.Price.id);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        buyBtn.OnClick.AddListener(() =>
        {
            // Does nothing until a row was set. The callback keeps this row, even if the item is
            // given another meanwhile.
            if (vipBuyTableData is { } row)
                UISystem.Show<ConfirmBuyPropsUI>()?.SetDisplayInfo((int)Currency.VIPExp, row.Exp, row.Price.value, (CurrencyType)row.Price.id, () => Buy(row));
        });
    }

    private static void Buy(VipBuyTableData row)
    {
        // The price is checked first, so a player short of both money and purchases hears about
        // the money.
        if (!GameDataUtil.CheckPropsIsEnough(row.Price.id, row.Price.value)) TipsUIManager.ShowPropsNotEnoughTips(row.Price.id);
        else if (VipBuyExpUI.Left < 1) TipsUIManager.ShowByTextID(NoPurchasesText);
        else VipModel.VipExpBuyReq(row.ID);
    }
}
