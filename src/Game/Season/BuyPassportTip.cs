/*
 * Presents the offer to unlock the season and sends the purchase. Init fills two reward lists from
 * the tables and then refreshes the views, whose row handlers read those lists by index. The price
 * is looked up at each use; without one the rewards are still shown, but Buy does nothing.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What unlocking the season brings: some things at once, and a third reward on each level.</summary>
public sealed class BuyPassportTip : BindableBehaviour
{
    private readonly List<PropsRewardData> nowList = [];
    private readonly List<PropsRewardData> lastList = [];
    private Button offerMask = null!;
    private Button buyBtn = null!;
    private ListView nowView = null!;
    private ListView lastView = null!;
    private Label priceTxt = null!;
    private Image priceIcon = null!;

    /// <summary>
    /// The constant's first entry, or null if the row is missing or its array is empty.
    /// </summary>
    private static IDIntValue? Price => TableDataSystem.GetConstantRow(Constant.SeasonPassPrice)?.IDValueArray is [var price, ..] ? price : null;

    public void Init()
    {
        SceneObject.SetActive(true);
        // OnCreated adds the row handlers, so it must have run before the views are refreshed.
        EnsureCreated();
        nowList.Clear();
        lastList.Clear();
        foreach (var gift in TableDataSystem.GetConstantItems(Constant.SeasonPassGifts))
            nowList.Add(new(gift.id, gift.value));
        // The first row is left out, and equal items are merged: 10 and 20 of one id become a
        // single entry of 30, at the place where the id first came up.
        foreach (var row in TableDataSystem.GetCurPassportRewardTableData().Skip(1))
            if (lastList.Find(reward => reward.id == row.RewardBP.id) is { } known) known.count += row.RewardBP.value;
            else lastList.Add(new(row.RewardBP.id, row.RewardBP.value));
        nowView.Refresh(nowList.Count);
        lastView.Refresh(lastList.Count);
        if (Price is not { } price) return;
        priceIcon.Sprite = SpriteAtlasSystem.GetProps(price.id);
        priceTxt.Text = UIHelper.GetCoinNumberTxt(price.value);
    }

    protected override void OnCreated()
    {
        offerMask.OnClick.AddListener(() => SceneObject.SetActive(false));
        buyBtn.OnClick.AddListener(Buy);
        nowView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<PropsRewardItem>()!.Data = nowList[index];
        lastView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<PropsRewardItem>()!.Data = lastList[index];
    }

    private void Buy()
    {
        if (Price is not { } price) return;
        UserInfoModel.Buy(new(price, GiftPriceType.Props, RechargeBuyType.passport, "SeasonPass"), null);
        // With too few coins the offer stays open.
        if (UserInfoModel.Coin >= price.value) SceneObject.SetActive(false);
    }
}
