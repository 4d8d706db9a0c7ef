/*
 * Switches between three pages, one panel each, with the toggles as tabs. Both ways of opening go
 * through Open, which puts up the top bar that OnHide takes back, and then ShowPage. A tap on a
 * tab reaches ShowPage through the listener made in Lead, which first asks whether the module is
 * unlocked. ShowPage keeps the current page, the toggles, the panels and the top bar in step.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The pages of the privileges.</summary>
public enum PrivilegeDisplayIndex
{
    Vip = 1,
    MonthCard = 2,
    SuperMonthCard = 3,
}

/// <summary>The ranks of patrons and the two month cards.</summary>
public sealed class PrivilegeUI : BaseUI
{
    private Button closeButton = null!;
    private ToggleButton toggleVip = null!;
    private ToggleButton toggleMonthCard = null!;
    private ToggleButton toggleSuperMonthCard = null!;
    private VipPanel vipPanel = null!;
    private MonthCardPanel monthCardPanel = null!;
    private MonthCardPanel superMonthCardPanel = null!;
    /// <summary>
    /// Pages count from 1, so the initial 0 matches none of them.
    /// </summary>
    private PrivilegeDisplayIndex curPrivilegeIndex;

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.Vip, toggleVip.SceneObject, false);
        RedDotManager.Register(RedDotDefine.MonthCard, toggleMonthCard.SceneObject, false);
        RedDotManager.Register(RedDotDefine.SuperMonthCard, toggleSuperMonthCard.SceneObject, false);
        closeButton.OnClick.AddListener(Close);
        Lead(toggleVip, PrivilegeDisplayIndex.Vip, ModuleName.VIP);
        Lead(toggleMonthCard, PrivilegeDisplayIndex.MonthCard, ModuleName.MonthCard);
        Lead(toggleSuperMonthCard, PrivilegeDisplayIndex.SuperMonthCard, ModuleName.SuperMonthCard);
    }

    public override void OnShow() => Open(PrivilegeDisplayIndex.MonthCard);

    /// <summary>
    /// The first item must be the page to open; null there throws.
    /// </summary>
    public override void OnShow(System.Runtime.CompilerServices.ITuple param) => Open((PrivilegeDisplayIndex)param[0]!);

    public override void OnHide() => TopBars.Revert();

    private void Open(PrivilegeDisplayIndex page)
    {
        TopBars.Show(diamond: page == PrivilegeDisplayIndex.Vip, coin: true);
        ShowPage(page);
    }

    private void Lead(ToggleButton toggle, PrivilegeDisplayIndex page, ModuleName module) => toggle.onValueChanged.AddListener(isOn =>
    {
        // Toggles also report being switched off, and ShowPage switches one on itself. Neither may
        // open a page again.
        if (!isOn || page == curPrivilegeIndex) return;
        // A page that is still locked says why, and the one before stays.
        ShowPage(ModuleUnlockSystem.IsModuleUnlockAndTips(module) ? page : curPrivilegeIndex);
    });

    private void ShowPage(PrivilegeDisplayIndex page)
    {
        // Set before the toggle is, since its listener compares with this and would otherwise call
        // back into ShowPage. After a tap on a locked tab this is the old page, whose toggle is
        // thereby switched on again.
        curPrivilegeIndex = page;
        (page switch
        {
            PrivilegeDisplayIndex.Vip => toggleVip,
            PrivilegeDisplayIndex.SuperMonthCard => toggleSuperMonthCard,
            _ => toggleMonthCard,
        }).IsOn = true;
        vipPanel.SceneObject.SetActive(page == PrivilegeDisplayIndex.Vip);
        monthCardPanel.SceneObject.SetActive(page == PrivilegeDisplayIndex.MonthCard);
        superMonthCardPanel.SceneObject.SetActive(page == PrivilegeDisplayIndex.SuperMonthCard);
        TopBars.Set(diamond: page == PrivilegeDisplayIndex.Vip, coin: true);
        // The panel is filled after it was made active, and anew at each visit.
        if (page == PrivilegeDisplayIndex.Vip) vipPanel.OnInit();
        else (page == PrivilegeDisplayIndex.MonthCard ? monthCardPanel : superMonthCardPanel).OnInit();
    }
}
