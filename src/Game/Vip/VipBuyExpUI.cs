/*
 * Lists the rows of the VIP buy table and shows the player's rank, experience and purchases left
 * for the day. OnCreate wires the buttons, the row filler and the model's event; after that OnShow
 * and each VIP data update run OnRefreshUI, which draws everything anew from the tables and
 * VipModel.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Patron points for diamonds, a few times a day.</summary>
public sealed class VipBuyExpUI : BaseUI
{
    private Button closeButton = null!;
    private Button emptyBtn = null!;
    private ListView buyListView = null!;
    private ImageFillProgressBar expSlider = null!;
    private Label expPercent = null!;
    private Label vipLevel = null!;
    private Label leftCount = null!;

    /// <summary>How often the player may still buy today.</summary>
    public static int Left => Math.Max(TableDataSystem.GetConstant(Constant.PatronPointPurchases) - VipModel.VipExpBuyNum, 0);

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        emptyBtn.OnClick.AddListener(Close);
        buyListView.Event_OnRefreshScrollViewItem += static (row, index) =>
            row.GetComponent<VipBuyExpItem>()!.OnRefreshItemUI(TableDataSystem.GetAllVipBuyTableData()[index]);
        VipModel.Event_VipDataUpdate += OnRefreshUI;
    }

    public override void OnShow() => OnRefreshUI();

    /// <summary>
    /// The event belongs to the static model and outlives the panel. Without this it would hold on
    /// to the destroyed panel and go on refreshing it.
    /// </summary>
    protected override void OnDestroyed() => VipModel.Event_VipDataUpdate -= OnRefreshUI;

    private void OnRefreshUI()
    {
        buyListView.Refresh(TableDataSystem.GetAllVipBuyTableData().Count);
        vipLevel.Text = TextSystem.Format(1271000, Math.Max(VipModel.VipLevel, 0));
        VipPanel.ShowExp(expPercent, expSlider);
        leftCount.Text = TextSystem.Format(1271042, Left);
    }
}
