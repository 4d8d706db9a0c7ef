/*
 * Sells up to three packs, one per tab, and hands out their rewards by day. The field tier picks
 * the tab, the pack ID and the picture, and Refresh draws everything from the pack it points to.
 * Buying and claiming send requests for that tier; refused ones are handled in ShowRefusal, while
 * FirstRechargeModel's change event brings the new state and calls Refresh. Tabs appear as earlier
 * packs are bought or turn out not to be offered.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Graphics;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Packs that are bought once and unpacked day by day. Each opens the next.</summary>
public sealed class FirstRechargeUI : BaseUI
{
    private const int FirstTabText = 1918000;
    private const int PriceText = 1130019;
    private const int PageSize = 3;

    private Button closeButton = null!;
    private Button mask = null!;
    private Label bigRewardText = null!;
    private Image titleImage = null!;
    private ListView cellListView = null!;
    private Button lastPageButton = null!;
    private Button nextPageButton = null!;
    private Button buyButton = null!;
    private Label rechagetText = null!;
    private Image rechargePropIcon = null!;
    private Label rechargePropTxt = null!;
    private Button receiveBtn = null!;
    private ToggleButton firstChargeToggle1 = null!;
    private ToggleButton firstChargeToggle2 = null!;
    private ToggleButton firstChargeToggle3 = null!;
    private ToggleButton[] toggles = [];
    private readonly List<Label> captions = [];
    /// <summary>
    /// Index from 0 into the toggles, FirstRechargeIDs and bgImages; FirstRechargeIDs needs an
    /// entry for each toggle.
    /// </summary>
    private int tier;
    /// <summary>
    /// The day, from 0, that the list was last moved to.
    /// </summary>
    private int curItemIndex;

    /// <summary>The picture of each tier.</summary>
    [Authored] private Sprite[] bgImages = [];

    private FirstRechageGameData? Pack => PackOf(tier);

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        mask.OnClick.AddListener(Close);
        lastPageButton.OnClick.AddListener(() => Page(-PageSize));
        nextPageButton.OnClick.AddListener(() => Page(PageSize));
        buyButton.OnClick.AddListener(Buy);
        receiveBtn.OnClick.AddListener(ReceiveAll);
        toggles = [firstChargeToggle1, firstChargeToggle2, firstChargeToggle3];
        for (var i = 0; i < toggles.Length; i++)
        {
            // A copy for each turn of the loop: the listeners would otherwise share i and all see
            // 3 once it has ended.
            var chosen = i;
            toggles[i].onValueChanged.AddListener(isOn =>
            {
                // Skips the toggle that goes off and a tab already shown, which would jump back to
                // the first day.
                if (isOn && chosen != tier) ShowTier(chosen);
            });
        }
        cellListView.Event_OnCreateScrollViewItem += cell => cell.GetComponent<FirstChargeItemCell>()!.Event_OnclickCallback += Receive;
        // Rows exist only after Refresh has found a pack, so Pack is set here.
        cellListView.Event_OnRefreshScrollViewItem += (cell, index) => cell.GetComponent<FirstChargeItemCell>()!.InitCell(Pack!.DayOfRewardDatas[index], index);
        // Both events stay subscribed while the screen is hidden, until OnDestroyed.
        FirstRechargeModel.Event_Changed += Refresh;
        UserInfoModel.Event_CoinChanged += Refresh;
    }

    public override void OnShow()
    {
        TopBars.Show(diamond: true, coin: true);
        toggles[0].IsOn = true;
        // Called outright because the toggle's listener does nothing when tier is already 0, as on
        // the first opening.
        ShowTier(0);
    }

    public override void OnHide() => TopBars.Revert();

    public override void OnLanguageChange() => Refresh();

    protected override void OnDestroyed()
    {
        FirstRechargeModel.Event_Changed -= Refresh;
        UserInfoModel.Event_CoinChanged -= Refresh;
    }

    /// <summary>
    /// Null if the model has no data for the pack; IsBought and IsOffered then answer false.
    /// </summary>
    private static FirstRechageGameData? PackOf(int tier) => FirstRechargeModel.FirstRechageGameDatas.GetValueOrDefault(FirstRechargeModel.FirstRechargeIDs[tier]);

    private static bool IsBought(int tier) => PackOf(tier)?.IsUnlock ?? false;

    private static bool IsOffered(int tier) => PackOf(tier)?.IsOffered ?? false;

    // What was bought, and what isn't offered, opens the next.
    private static bool IsOpen(int tier) => IsBought(tier) || (IsOffered(tier) && Enumerable.Range(0, tier).All(static former => IsBought(former) || !IsOffered(former)));

    private void ShowTier(int chosen)
    {
        (tier, curItemIndex) = (chosen, 0);
        Refresh();
        cellListView.MoveToTargetPosition(0, true);
    }

    private void Refresh()
    {
        // Without data the screen keeps what it showed before.
        if (Pack is not { } pack) return;
        var price = pack.TableData.Price;
        receiveBtn.SceneObject.SetActive(ReadyDays(pack).Any());
        buyButton.SceneObject.SetActive(!pack.IsUnlock);
        rechagetText.Text = TextSystem.Format(PriceText, price.value);
        rechagetText.SceneObject.SetActive(!pack.IsUnlock);
        rechargePropTxt.Text = UIHelper.GetCoinNumberTxt(price.value);
        rechargePropIcon.Sprite = SpriteAtlasSystem.GetProps(price.id);
        TextSystem.SetText(bigRewardText, pack.TableData.RewardTextID);
        // A tier without a picture of its own keeps the last one.
        if (tier < bgImages.Length) titleImage.Sprite = bgImages[tier];
        ShowTabs();
        // Arrows are needed only if the days don't fit on one page: 3 days show none, 4 do.
        var hasPages = pack.DayOfRewardDatas.Count > PageSize;
        lastPageButton.SceneObject.SetActive(hasPages);
        nextPageButton.SceneObject.SetActive(hasPages);
        cellListView.Refresh(pack.DayOfRewardDatas.Count, true);
    }

    // Nothing to choose from before the first purchase. The tabs count what is there.
    private void ShowTabs()
    {
        // Counts visible tabs apart from i, so captions have no gaps: if the second pack isn't
        // offered, the third gets FirstTabText + 1, not + 2.
        var shown = 0;
        for (var i = 0; i < toggles.Length; i++)
        {
            // The first tab waits for its own purchase. Until then no tab shows if the others are
            // offered, as each of them needs the ones before it bought or not offered.
            var isShown = i == 0 ? IsBought(0) : IsOpen(i);
            toggles[i].SceneObject.SetActive(isShown);
            if (!isShown) continue;
            // One list is reused for all toggles, so the captions of the one before must go first.
            captions.Clear();
            toggles[i].SceneObject.GetComponentsInTree(captions, includeInactive: true);
            foreach (var caption in captions)
                TextSystem.SetText(caption, FirstTabText + shown);
            shown++;
        }
    }

    private void Page(int days)
    {
        if (Pack is not { } pack) return;
        // Held within the days: with 7 of them the steps forward go 0, 3, 6 and stay at 6, and
        // back through 3 to 0.
        curItemIndex = Math.Clamp(curItemIndex + days, 0, pack.DayOfRewardDatas.Count - 1);
        cellListView.MoveToTargetPosition(curItemIndex, true);
    }

    /// <summary>
    /// Gives day numbers from 1, as the request and DayCount use them, hence the -1 for the list.
    /// </summary>
    private static IEnumerable<int> ReadyDays(FirstRechageGameData pack) =>
        Enumerable.Range(1, pack.DayOfRewardDatas.Count).Where(day => pack.DayOfRewardDatas[day - 1].ReceiveAwardStatus == ReceiveAwardStatus.CanReceive);

    private void Receive(FirstChargeItemCell cell)
    {
        // The cell reports every tap, so the state is checked here; a day that isn't ready gets a
        // tip and no request.
        if (cell.GameData?.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive) Receive([cell.DayCount]);
        else TipsUIManager.ShowTipsByCodeType((int)ErrorCode.DayAwardHadReceive);
    }

    private void ReceiveAll()
    {
        // Sends all ready days in one request, and none at all if there are no such days.
        if (Pack is { } pack && ReadyDays(pack).ToList() is { Count: > 0 } days) Receive(days);
    }

    private void Receive(IReadOnlyList<int> days) =>
        NetworkSystem.Send(new FirstRechargeGiftPackReq { GiftId = FirstRechargeModel.FirstRechargeIDs[tier], DayId = { days } }, ShowRefusal);

    private void Buy()
    {
        // Paid with props, not money; a pack without data can't be bought.
        if (Pack?.TableData is { } row)
            UserInfoModel.Buy(new(row.Price, GiftPriceType.Props, RechargeBuyType.firstRecharge, "FirstRecharge", giftID: row.ID), ShowRefusal);
    }

    // What succeeds comes back as a push.
    private static void ShowRefusal(NetworkGameData data)
    {
        data.IsGranted();
    }
}
