/*
 * Two toggles switch between the daily fund and the progress funds, and turning one on runs Init
 * of its panel, so a page is filled from the model each time it is chosen. The badges listen to
 * FundModel from OnCreate to OnDestroyed and so stay up to date while the window is hidden.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The funds: one that pays out day by day, and those that pay out with the player's progress.</summary>
public sealed class FundUI : BaseUI
{
    private Button closeButton = null!;
    private ToggleButton toggleSign = null!;
    private ToggleButton toggleAdventure = null!;
    private SignFundPanel signFundPanel = null!;
    private AdventureFundPanel adventureFundPanel = null!;
    private SceneObject signRedDot = null!;
    private SceneObject advRedDot = null!;

    public override void OnCreate()
    {
        FundModel.Event_UpdateSignFund += RefreshBadges;
        FundModel.Event_UpdateAdventureFund += RefreshBadges;
        closeButton.OnClick.AddListener(Close);
        toggleSign.onValueChanged.AddListener(isOn =>
        {
            if (isOn) signFundPanel.Init();
        });
        toggleAdventure.onValueChanged.AddListener(isOn =>
        {
            if (isOn) adventureFundPanel.Init();
        });
    }

    public override void OnShow()
    {
        TopBars.Show(diamond: true, coin: true);
        RefreshBadges();
        // Showing the window needn't change a toggle, and then no listener would run, so the
        // current page is filled directly.
        if (toggleSign.IsOn) signFundPanel.Init();
        else adventureFundPanel.Init();
    }

    public override void OnHide() => TopBars.Revert();

    /// <summary>
    /// Only the toggle is set; its listener fills the page.
    /// </summary>
    public void Choose(bool isSign) => (isSign ? toggleSign : toggleAdventure).IsOn = true;

    protected override void OnDestroyed()
    {
        FundModel.Event_UpdateSignFund -= RefreshBadges;
        FundModel.Event_UpdateAdventureFund -= RefreshBadges;
    }

    private void RefreshBadges()
    {
        // A locked module shows no badge, even if the model reports something to claim.
        signRedDot.SetActive(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.SignFund) && FundModel.SignRedDotState);
        advRedDot.SetActive(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.AdventureFund) && FundModel.AdvRedDotState);
    }
}
