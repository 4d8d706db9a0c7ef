/*
 * Leads from its buttons to the funds and shows, for the sign fund and the adventure fund, a
 * bought mark and a red dot. Each of these two has its own refresh, run by RefreshItem and by its
 * own FundModel event. The subscriptions last from OnCreate to OnDestroyed.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The ways to the funds.</summary>
public sealed class TreasuryInnerFundItem : TreasuryInnerBaseItem
{
    private Button signFundButton = null!;
    private Button adventureFundButton = null!;
    private Button expeditionButton = null!;
    private SceneObject hadBuySignFundObj = null!;
    private SceneObject hadBuyAdventureFundObj = null!;
    private SceneObject signRedDot = null!;
    private SceneObject advRedDot = null!;

    public override void RefreshItem(Treasury_Treasury tableData)
    {
        RefreshSign();
        RefreshAdventure();
    }

    protected override void OnCreate()
    {
        // Both funds share FundUI, and isSign picks the one to show. If no screen comes back, the
        // choice is skipped.
        LeadTo(signFundButton, ModuleName.SignFund, static () => UISystem.Show<FundUI>()?.Choose(isSign: true));
        LeadTo(adventureFundButton, ModuleName.AdventureFund, static () => UISystem.Show<FundUI>()?.Choose(isSign: false));
        LeadTo(expeditionButton, ModuleName.HellFund, static () => { });
        FundModel.Event_UpdateSignFund += RefreshSign;
        FundModel.Event_UpdateAdventureFund += RefreshAdventure;
    }

    protected override void OnDestroyed()
    {
        FundModel.Event_UpdateSignFund -= RefreshSign;
        FundModel.Event_UpdateAdventureFund -= RefreshAdventure;
    }

    private void RefreshSign()
    {
        // The mark follows the purchase even while the module is locked; the dot is touched after
        // the unlock check.
        hadBuySignFundObj.SetActive(FundModel.SignFundBuyStatus);
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.SignFund)) signRedDot.SetActive(FundModel.SignRedDotState);
    }

    private void RefreshAdventure()
    {
        // One true value is enough: of two funds with one bought, the mark shows.
        hadBuyAdventureFundObj.SetActive(FundModel.AdventureFundBuyStatusDic.ContainsValue(true));
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.AdventureFund)) advRedDot.SetActive(FundModel.AdvRedDotState);
    }
}
