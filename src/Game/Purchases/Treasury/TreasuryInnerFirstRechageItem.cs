/*
 * Leads from one button to the first-recharge screen and keeps its red dot current, both when the
 * treasury row is refreshed and whenever FirstRechargeModel raises its change event, until the
 * view is destroyed.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The way to the first recharge.</summary>
public sealed class TreasuryInnerFirstRechageItem : TreasuryInnerBaseItem
{
    private Button operateButton = null!;
    private SceneObject redDot = null!;

    public override void RefreshItem(Treasury_Treasury tableData) => RefreshRedDot();

    protected override void OnCreate()
    {
        LeadTo(operateButton, ModuleName.VevozFirstRecharge, static () => UISystem.Show<FirstRechargeUI>());
        FirstRechargeModel.Event_Changed += RefreshRedDot;
    }

    protected override void OnDestroyed() => FirstRechargeModel.Event_Changed -= RefreshRedDot;

    private void RefreshRedDot()
    {
        // While the module is locked, the dot is left as it stands.
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.VevozFirstRecharge)) redDot.SetActive(RedDotManager.IsValid(RedDotDefine.FirstRecharge));
    }
}
