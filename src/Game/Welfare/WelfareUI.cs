/*
 * Holds four gift pages behind a group of toggles. OnCreate ties each toggle to ChangePage, and
 * OnShow starts on the stage gifts; a caller may then choose another page with ToToggleType. That
 * method only turns a toggle on, and the toggle's event runs ChangePage, which sets the header and
 * the top bar and calls Init of the page's panel. The panels can take this call again and again.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The gifts for playing: for stages, for each day, cheap packs, and thanks for purchases.</summary>
public sealed class WelfareUI : BaseUI
{
    private Label welfareTitle = null!;
    private Label descText = null!;
    private Button closeButton = null!;
    private DaliyGiftPanel daliyGiftPanel = null!;
    private DaliySignPanel daliySignPanel = null!;
    private DwardGivePresent dwardGivePresent = null!;
    private SuperValuePanel superValuePanel = null!;
    private ToggleButton daliyPrivilegeToggle = null!;
    private ToggleButton daliySignToggle = null!;
    private ToggleButton vevozGiveToggle = null!;
    private ToggleButton superPrivilegeToggle = null!;
    private ToggleButtonGroup toggleGroup = null!;
    /// <summary>
    /// Kept by ChangePage so that OnLanguageChange knows which page to draw again.
    /// </summary>
    private OperateType curOperateType;

    public enum OperateType
    {
        eVevozGive = 0,
        eDaliySign = 1,
        eDaliyPrivilege = 2,
        eDaliyGive = 3,
        eSuperPrivilege = 4,
    }

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        // Only pages with a toggle may stand here: eDaliyGive has none, and ToggleOf would give
        // null for it.
        foreach (var page in (OperateType[])[OperateType.eVevozGive, OperateType.eDaliySign, OperateType.eDaliyPrivilege, OperateType.eSuperPrivilege])
            ToggleOf(page)!.onValueChanged.AddListener(isOn =>
            {
                // A toggle also reports being turned off, and the page that is left must not be
                // opened again.
                if (isOn) ChangePage(page);
            });
        RedDotManager.Register(RedDotDefine.PresentGift, vevozGiveToggle.SceneObject, false);
        RedDotManager.Register(RedDotDefine.DaliySign, daliySignToggle.SceneObject, false);
        RedDotManager.Register(RedDotDefine.SuperValue, superPrivilegeToggle.SceneObject, false);
    }

    public override void OnShow()
    {
        TopBars.Show();
        ToToggleType(OperateType.eVevozGive);
    }

    /// <summary>
    /// Takes back what OnShow and ChangePage did to the top bars.
    /// </summary>
    public override void OnHide() => TopBars.Revert();

    /// <summary>
    /// Opening the current page again sets its header and rows in the new language.
    /// </summary>
    public override void OnLanguageChange() => ChangePage(curOperateType);

    public void ToDaliyPrivile() => ToToggleType(OperateType.eDaliyPrivilege);

    /// <summary>Chooses a page, right after the panel was shown.</summary>
    public void ToToggleType(OperateType type)
    {
        // Turns all toggles off first, so that turning one on is a change even if it was on
        // already. Otherwise a panel opened for the second time might not run ChangePage. A type
        // without a toggle leaves all of them off.
        toggleGroup.SetAllTogglesOff(false);
        if (ToggleOf(type) is { } toggle) toggle.IsOn = true;
    }

    public void ChangePage(OperateType type)
    {
        curOperateType = type;
        // The coin bar is asked for only on the page of packs; each change of page sets it anew.
        TopBars.Set(coin: type == OperateType.eDaliyPrivilege);
        switch (type)
        {
            case OperateType.eVevozGive:
                SetHeader(1140001, 1140000);
                dwardGivePresent.Init();
                break;
            case OperateType.eDaliySign:
                SetHeader(1140203, 1140202);
                daliySignPanel.Init();
                break;
            case OperateType.eDaliyPrivilege:
                SetHeader(1140300, 1140309);
                daliyGiftPanel.Init();
                break;
            case OperateType.eSuperPrivilege:
                SetHeader(1140400, 1140405);
                superValuePanel.Init();
                break;
        }
    }

    private void SetHeader(int title, int description)
    {
        TextSystem.SetText(welfareTitle, title);
        descText.Text = TextSystem.Format(description, 0);
    }

    private ToggleButton? ToggleOf(OperateType type) => type switch
    {
        OperateType.eVevozGive => vevozGiveToggle,
        OperateType.eDaliySign => daliySignToggle,
        OperateType.eDaliyPrivilege => daliyPrivilegeToggle,
        OperateType.eSuperPrivilege => superPrivilegeToggle,
        _ => null,
    };
}
