/*
 * Init redraws the whole page from FundModel and serves both as the entry point and as the handler
 * for fund and coin changes. OnCreated subscribes it and connects the rows and the button, which
 * buys the fund or claims everything ready, depending on the purchase. The panel keeps no fund
 * data of its own.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The fund that pays out a reward a day.</summary>
public sealed class SignFundPanel : BindableBehaviour
{
    private const int ClaimAllText = 1130037;

    private SceneObject signValidFlag = null!;
    private Label signGetText = null!;
    private Label allNumberTxt = null!;
    private ListView listView = null!;
    private Button operateButton = null!;
    private Label operateButtonText = null!;
    private SceneObject prop = null!;
    private Label operatePriceTxt = null!;
    private Image operatePriceIcon = null!;

    /// <summary>
    /// Looked up at each use, since the group comes from FundModel; null when the table has no such
    /// row.
    /// </summary>
    private static FundCollectionTableData? Row => TableDataSystem.GetSingleFundCollectionTableData(FundModel.SignFundGroupID);

    public void Init()
    {
        // Makes sure that the row callback is in place before the list is refreshed.
        EnsureCreated();
        var isBought = FundModel.SignFundBuyStatus;
        listView.Refresh(FundModel.SignFundGameDataDic.Count);
        signValidFlag.SetActive(isBought);
        prop.SetActive(!isBought);
        operateButtonText.SceneObject.SetActive(isBought);
        // Buying can be pressed; claiming only while the model reports something ready.
        operateButton.Interactable = !isBought || FundModel.SignRedDotState;
        TextSystem.SetText(operateButtonText, ClaimAllText);
        allNumberTxt.SetText($"{FundModel.SignFundGameDataDic.Values.Sum(static day => FundOffer.DiamondsIn(day.TableData.UnlockReward))}");
        // Without a row the price, its icon and the amount keep their last content. What was set
        // above doesn't need the row.
        if (Row is not { } row) return;
        signGetText.SetText($"{row.OpenReward.count}");
        operatePriceTxt.Text = UIHelper.GetCoinNumberTxt(row.Price.value);
        operatePriceIcon.Sprite = SpriteAtlasSystem.GetProps(row.Price.id);
    }

    protected override void OnCreated()
    {
        FundModel.Event_UpdateSignFund += Init;
        UserInfoModel.Event_CoinChanged += Init;
        // The index is a position in the dictionary's order, not the number of the day.
        listView.Event_OnRefreshScrollViewItem += static (row, index) => row.GetComponent<SignFundItem>()!.Init(FundModel.SignFundGameDataDic.GetAt(index).Value);
        operateButton.OnClick.AddListener(static () =>
        {
            if (Row is { } row) FundOffer.Operate(row, FundModel.SignFundBuyStatus, "SignFund");
        });
    }

    protected override void OnDestroyed()
    {
        // Static events would otherwise go on calling Init on a destroyed panel.
        FundModel.Event_UpdateSignFund -= Init;
        UserInfoModel.Event_CoinChanged -= Init;
    }
}
