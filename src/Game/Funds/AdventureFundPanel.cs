/*
 * Init shows a toggle for each fund the player's level allows and chooses the first. Choose stores
 * the index, redraws the page and scrolls to the first step with something to claim. Fund, Steps
 * and IsBought are worked out from that index and FundModel whenever they are read, so a redraw
 * needs no copying of data. Fund and coin events also run Refresh, which redraws without asking
 * for a new scroll position.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using FundType = Zelk.Tables.FundType;

namespace GameFramework;

/// <summary>The funds that pay out with the player's progress: a ladder of steps each, one side free and one for buyers.</summary>
public sealed class AdventureFundPanel : BindableBehaviour
{
    private const int ClaimAllText = 1130037;
    private const int ReturnText = 1130029;

    private Label adventureGetText = null!;
    private Label adventureReturnText = null!;
    private Label adventureOpenTips = null!;
    private SceneObject adventureValidFlag = null!;
    private ListView listView = null!;
    private Button operateButton = null!;
    private Label operateButtonText = null!;
    private SceneObject prop = null!;
    private Label operatePriceTxt = null!;
    private Image operatePriceIcon = null!;
    private ToggleButton fundToggle1 = null!;
    private ToggleButton fundToggle2 = null!;
    private ToggleButton fundToggle3 = null!;
    private ToggleButton fundToggle4 = null!;
    private ToggleButton fundToggle5 = null!;
    private SceneObject advReddot1 = null!;
    private SceneObject advReddot2 = null!;
    private ToggleButton[] toggles = [];
    private FundCollectionTableData[] funds = [];
    private int chosen;

    /// <summary>
    /// Null when the table has no row for the chosen index. Steps is then empty and IsBought false,
    /// so callers needn't test for it first.
    /// </summary>
    private FundCollectionTableData? Fund => chosen < funds.Length ? funds[chosen] : null;

    private IReadOnlyList<AdventureFundGameData> Steps => Fund is { } fund ? FundModel.AdventureFundGameDataDic.GetValueOrDefault(fund.FundGroup) ?? [] : [];

    private bool IsBought => Fund is { } fund && FundModel.AdventureFundBuyStatusDic.GetValueOrDefault(fund.FundGroup);

    public void Init()
    {
        // OnCreated fills toggles and funds. Without it the array would still be empty and
        // toggles[0] below would throw.
        EnsureCreated();
        for (var i = 0; i < toggles.Length; i++)
        {
            // With 3 funds in the table the fourth and fifth toggles stay hidden, whatever the
            // level.
            toggles[i].SceneObject.SetActive(i < funds.Length && UserInfoModel.Level >= funds[i].Level);
            if (i >= funds.Length) continue;
            var labels = new List<Label>();
            // Inactive labels get the name too, so it is right when they are turned on later.
            toggles[i].SceneObject.GetComponentsInTree(labels, includeInactive: true);
            foreach (var label in labels)
                TextSystem.SetText(label, funds[i].NameTextID);
        }
        toggles[0].IsOn = true;
        // The toggle's listener skips a fund that is chosen already, and chosen starts at 0, so
        // the first opening is filled by this direct call.
        Choose(0);
    }

    protected override void OnCreated()
    {
        funds = [.. TableDataSystem.GetAllFundCollectionTableData().Where(static row => row.FundType == FundType.eAdventureFund)];
        toggles = [fundToggle1, fundToggle2, fundToggle3, fundToggle4, fundToggle5];
        for (var i = 0; i < toggles.Length; i++)
        {
            // A copy for each turn: the handlers would otherwise share the loop variable and see
            // its final value, 5.
            var fund = i;
            toggles[i].onValueChanged.AddListener(isOn =>
            {
                if (isOn && fund != chosen) Choose(fund);
            });
        }
        // Fund can't be null here, because rows come only from a Refresh that found a fund with
        // steps.
        listView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<AdventureFundItem>()!.Init(Fund!.ID, Steps[index], index, Steps.Count);
        operateButton.OnClick.AddListener(() =>
        {
            if (Fund is { } fund) FundOffer.Operate(fund, IsBought, "AdvFund");
        });
        FundModel.Event_UpdateAdventureFund += Refresh;
        UserInfoModel.Event_CoinChanged += Refresh;
    }

    protected override void OnDestroyed()
    {
        // The events are static and would keep calling a destroyed panel.
        FundModel.Event_UpdateAdventureFund -= Refresh;
        UserInfoModel.Event_CoinChanged -= Refresh;
    }

    private void Choose(int fund)
    {
        chosen = fund;
        Refresh();
        var ready = Steps.ToList().FindIndex(AdventureFundItem.IsReady);
        // FindIndex gives -1 when nothing is ready, which becomes 0, the top of the ladder.
        listView.MoveToTargetPosition(Math.Max(ready, 0), true);
    }

    private void Refresh()
    {
        // Only the first two funds have a red dot. Both are updated before the return below, so
        // they stay right even without a chosen fund.
        advReddot1.SetActive(FundModel.GetAdvRedDotState(0));
        advReddot2.SetActive(FundModel.GetAdvRedDotState(1));
        if (Fund is not { } fund) return;
        listView.Refresh(Steps.Count);
        adventureValidFlag.SetActive(IsBought);
        prop.SetActive(!IsBought);
        operateButtonText.SceneObject.SetActive(IsBought);
        // Before the purchase the button buys and can be pressed; afterwards it claims everything,
        // so it needs something ready in the chosen fund.
        operateButton.Interactable = !IsBought || FundModel.GetAdvRedDotState(chosen);
        TextSystem.SetText(operateButtonText, ClaimAllText);
        operatePriceIcon.Sprite = SpriteAtlasSystem.GetProps(fund.Price.id);
        operatePriceTxt.Text = UIHelper.GetCoinNumberTxt(fund.Price.value);
        adventureGetText.SetText($"{fund.OpenReward.count}");
        adventureReturnText.Text = TextSystem.Format(ReturnText, $"{fund.OfferNum}%");
        // Adds up the diamonds of the whole ladder, claimed or not. A step whose first reward
        // isn't diamonds counts as 0.
        adventureOpenTips.SetText($"{Steps.Sum(static step => FundOffer.DiamondsIn(step.TableData.UnlockReward))}");
    }
}
