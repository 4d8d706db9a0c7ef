/*
 * Holds the two rune pages and shows one of them at a time. ShowPage decides which from the state
 * of the general toggle, and it runs on show, on a toggle change and on a language change. The
 * static methods open the screen and then switch the toggle they need.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The runes: those of weapons on one page, the general ones on the other.</summary>
public sealed class RunesUI : BaseUI
{
    private ToggleButton weaponToggle = null!;
    private ToggleButton generalToggle = null!;
    private RunesGeneralPanel runesGeneralPanel = null!;
    private RunesWeaponPanel runesWeaponPanel = null!;
    private Button closeButton = null!;
    private Label titleName = null!;

    /// <summary>
    /// When Show returns null, nothing is switched.
    /// </summary>
    public static void ShowWeaponRunes() => UISystem.Show<RunesUI>()?.weaponToggle.IsOn = true;

    public static void ShowGeneralRunes() => UISystem.Show<RunesUI>()?.generalToggle.IsOn = true;

    public override void OnCreate()
    {
        weaponToggle.onValueChanged.AddListener(_ => ShowPage());
        generalToggle.onValueChanged.AddListener(_ => ShowPage());
        closeButton.OnClick.AddListener(Close);
        RedDotManager.Register(RedDotDefine.RunesUIToggleBtn, weaponToggle.SceneObject, false);
        RedDotManager.Register(RedDotDefine.RunesUIGeneralToggleBtn, generalToggle.SceneObject, false);
        ModuleUnlockSystem.ModuleUnlockedEvent += module =>
        {
            // OnShow looks at the lock only once, so an unlock while the screen is open has to
            // bring the toggle out here.
            if (module == ModuleName.UniversalRune) generalToggle.SceneObject.SetActive(true);
        };
    }

    public override void OnShow()
    {
        TopBars.ShowMoney();
        generalToggle.SceneObject.SetActive(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.UniversalRune));
        ShowPage();
    }

    public override void OnHide()
    {
        TopBars.Revert();
    }

    public override void OnLanguageChange() => ShowPage();

    private void ShowPage()
    {
        if (!SceneObject.IsActive) return;
        // A toggle can be on and yet hidden while its module is locked; then the weapon page is
        // shown.
        var isGeneral = generalToggle.IsOn && generalToggle.SceneObject.IsActive;
        // The pages are switched before they are filled, because RunesWeaponPanel.Refresh does
        // nothing while its panel is inactive.
        runesWeaponPanel.SceneObject.SetActive(!isGeneral);
        runesGeneralPanel.SceneObject.SetActive(isGeneral);
        TextSystem.SetText(titleName, isGeneral ? 1110001 : 1110000);
        if (isGeneral) runesGeneralPanel.Init();
        else runesWeaponPanel.Refresh();
    }
}
