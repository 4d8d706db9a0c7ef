/*
 * Shows two grids of packs, filled through RechargeItem, with a toggle for each. The money packs
 * are filled once, on creation. The diamond packs are filled again whenever the coins or the first
 * purchase records change, from creation until destruction, even while the window is hidden.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>Star coins for money, and diamonds for star coins.</summary>
public sealed class CoinUI : BaseUI
{
    private Button closeBtn = null!;
    private ToggleButton toggleDiamond = null!;
    private ToggleButton toggleRecharge = null!;
    private SceneObject diamondGrid = null!;
    private SceneObject rechargeGrid = null!;

    public override void OnCreate()
    {
        RechargeModel.Event_OnRefreshDiamondRecharge += FillDiamonds;
        UserInfoModel.Event_CoinChanged += FillDiamonds;
        closeBtn.OnClick.AddListener(Close);
        FillDiamonds();
        RechargeItem.Fill(rechargeGrid, TableDataSystem.GetAllRechargeTableData(), static (item, row, _) => item.Show(row));
    }

    public override void OnShow()
    {
        // Saves the state of the bars, which Revert in OnHide brings back; the two calls must stay
        // paired.
        TopBars.Show(diamond: true, coin: true);
        // Each showing starts on the diamonds, so a caller who wants the star coins calls
        // SelectRechargeToggle after Show.
        SelectRechargeToggle(false);
    }

    public override void OnHide() => TopBars.Revert();

    /// <param name="isRechargeToggle">Turns to the star coins instead of the diamonds.</param>
    public void SelectRechargeToggle(bool isRechargeToggle) => (isRechargeToggle ? toggleRecharge : toggleDiamond).IsOn = true;

    protected override void OnDestroyed()
    {
        RechargeModel.Event_OnRefreshDiamondRecharge -= FillDiamonds;
        UserInfoModel.Event_CoinChanged -= FillDiamonds;
    }

    private void FillDiamonds() => RechargeItem.Fill(diamondGrid, TableDataSystem.GetAllRecharge_Add(), static (item, row, place) => item.Show(row, place));
}
