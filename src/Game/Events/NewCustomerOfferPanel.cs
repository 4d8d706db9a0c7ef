/*
 * Lists the packs of one gift group under a countdown to its closing. Init reads the group afresh,
 * sorts the packs and refills the list; OnUpdate calls it again when the time runs out, so that
 * the rows are redrawn as closed.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>Packs for newcomers.</summary>
public sealed class NewCustomerOfferPanel : BindableBehaviour
{
    private const int GiftPackGroupID = 4000;

    private ListView offerListView = null!;
    private Label offerDownTime = null!;
    private ActivityCountdown countdown = null!;
    private List<GiftPackData> giftPackDatas = [];
    private bool isOpen;

    public void Init()
    {
        EnsureCreated();
        // Without a known group the time is 0, which counts as ended.
        countdown.Start(GiftPackModel.GiftGroupDict.GetValueOrDefault(GiftPackGroupID)?.CloseTimeMs ?? 0);
        isOpen = !countdown.HasEnded;
        // A pack that can be bought goes before one that can't, whatever their counts; among
        // equals the higher BuyCount leads.
        giftPackDatas = [.. GiftPackModel.GetPacks(GiftPackGroupID).OrderByDescending(static pack => pack.CanBuy).ThenByDescending(static pack => pack.BuyCount)];
        offerListView.Refresh(giftPackDatas.Count);
    }

    /// <summary>
    /// Init uses the countdown and the handlers made here, so this has to run before the list is
    /// first filled.
    /// </summary>
    protected override void OnCreated()
    {
        countdown = new(offerDownTime);
        offerListView.Event_OnCreateScrollViewItem += row => row.GetComponent<OfferGiftItem>()!.Event_OnBuyGiftPack += Buy;
        offerListView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<OfferGiftItem>()!.Init(giftPackDatas[index], isOpen);
    }

    protected override void OnUpdate()
    {
        countdown.Update();
        // Init then sets isOpen to false, which keeps this from refilling the list on each update.
        if (isOpen && countdown.HasEnded) Init();
    }

    private static void Buy(GiftPackData pack) =>
        UserInfoModel.Buy(new(pack.TableData.Price, GiftPriceType.Props, RechargeBuyType.gift, "SevenDayActivity", giftID: pack.ID), static data => data.IsGranted());
}
