/*
 * Shows the packs of two groups in one list and offers the last pack as a bundle of the others.
 * Refresh rebuilds giftPackDatas, which the row handlers, the bundle button and CanBuy all read.
 * Taps on a row or on the bundle end in Buy, which refreshes after a granted answer; the model's
 * gift update refreshes as well. Init may run each time the page opens, since isInit lets the
 * handlers be added only once.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The packs of the day, and the last of them: all together for less.</summary>
public sealed class DaliyGiftPanel : BindableBehaviour
{
    private const int ADGiftPackGroupID = 1000;
    private const int GiftPackGroupID = 1001;

    private List<GiftPackData> giftPackDatas = [];
    private ListView giftListView = null!;
    private SceneObject buyAllTrans = null!;
    private Button buyAllBtn = null!;
    private Label oldCost = null!;
    private Label newCost = null!;
    private Image newCostIcon = null!;
    private bool isInit;

    public void Init()
    {
        EnsureCreated();
        if (!isInit)
        {
            isInit = true;
            GiftPackModel.Event_GiftGroupUpdate += Refresh;
            buyAllBtn.OnClick.AddListener(() =>
            {
                if (giftPackDatas is [.., var bundle]) Buy(bundle);
            });
            giftListView.Event_OnCreateScrollViewItem += row => row.GetComponent<DaliyGiftItem>()!.Event_OnBuyGiftPack += pack =>
            {
                // Tested again at the tap, because the row shows only what was true when it was
                // last drawn.
                if (CanBuy(pack)) Buy(pack);
            };
            giftListView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<DaliyGiftItem>()!.Init(giftPackDatas[index], CanBuy(giftPackDatas[index]));
        }
        Refresh();
    }

    public void Refresh()
    {
        // The order matters: the last entry is taken as the bundle. With 1 pack in the first group
        // and 4 in the second, the list shows 4 rows and the fifth pack goes to the button.
        giftPackDatas = [.. GiftPackModel.GetPacks(ADGiftPackGroupID), .. GiftPackModel.GetPacks(GiftPackGroupID)];
        giftListView.Refresh(Math.Max(giftPackDatas.Count - 1, 0));
        buyAllTrans.SetActive(giftPackDatas.Count > 0);
        if (giftPackDatas is not [.., var bundle]) return;
        // With two packs at 30 and 50 and a bundle at 60, all paid in props, the old cost reads
        // 80.
        oldCost.SetText($"{AllGiftPriceValuebyType(giftPackDatas, (int)GiftPriceType.Props)}");
        newCostIcon.Sprite = SpriteAtlasSystem.GetProps(bundle.TableData.Price.id);
        newCost.Text = UIHelper.GetCoinNumberTxt(bundle.TableData.Price.value);
        // One pack paid in props that can no longer be bought closes the bundle, and the bundle
        // counts itself here. Packs paid in another way are passed over.
        buyAllBtn.Interactable = giftPackDatas.TrueForAll(static pack => pack.TableData.Price_Type != (int)GiftPriceType.Props || pack.CanBuy);
    }

    /// <returns>What the packs cost that are paid in one way, without the bundle at the end.</returns>
    public static int AllGiftPriceValuebyType(IReadOnlyList<GiftPackData> packs, int type) =>
        packs.SkipLast(1).Where(pack => pack.TableData.Price_Type == type).Sum(static pack => pack.TableData.Price.value);

    protected override void OnDestroyed() => GiftPackModel.Event_GiftGroupUpdate -= Refresh;

    // The bundle closes what it holds.
    private bool CanBuy(GiftPackData pack) =>
        pack.CanBuy && !giftPackDatas.Exists(other => other != pack && other.Group == pack.Group && other.TableData.Exclude == 1 && other.IsBuy);

    private void Buy(GiftPackData pack)
    {
        var row = pack.TableData;
        UserInfoModel.Buy(new(row.Price, (GiftPriceType)row.Price_Type, RechargeBuyType.gift, "DaliyGift", row.Gift_Recharge, row.ID, pack.ID), data =>
        {
            if (data.IsGranted()) Refresh();
        });
    }
}
