/*
 * Turns a change of tab into a change of screen. A toggle that goes on runs its listener, which
 * returns at once if activeToggleButton already names that tab; otherwise it records the tab, goes
 * back to this bar and opens the screen. To mark a tab without opening anything, set the field
 * before IsOn; to open one, leave the field alone, as JumpTo does.
 */
namespace GameFramework;

/// <summary>The bar of tabs that stays open below every screen of the lobby and says which of them fills the middle.</summary>
public sealed partial class MainUI : BaseUI
{
    private ToggleButtonGroup bottomButtonGroup = null!;
    private ToggleButton worldButton = null!;
    private ToggleButton helpButton = null!;
    private ToggleButton equipButton = null!;
    private ToggleButton homeButton = null!;
    private ToggleButton fairylandButton = null!;
    private ToggleButton? activeToggleButton;

    public override void OnCreate()
    {
        AddTab(worldButton, LobbyWay.World, ModuleName.Strengthen, RedDotDefine.WorldMap);
        AddTab(helpButton, LobbyWay.Call, ModuleName.Call, RedDotDefine.Call);
        AddTab(equipButton, LobbyWay.Equip, ModuleName.Equip, RedDotDefine.Equip);
        AddTab(fairylandButton, LobbyWay.Secret, ModuleName.Secret, RedDotDefine.Fairyland);
        homeButton.onValueChanged.AddListener(OnHomeToggleValueChanged);
        RedDotManager.Register(RedDotDefine.Home, homeButton.SceneObject, false);
        CreateVideo();
    }

    public override void OnShow()
    {
        // Set first, or the tab's own switch would open the lobby a second time.
        activeToggleButton = homeButton;
        homeButton.IsOn = true;
        UISystem.Show<HomeUI>();
    }

    public void ToHomeUI() => JumpTo(homeButton);

    public void ToEquipUI() => JumpTo(equipButton);

    public void ToCallUI() => JumpTo(helpButton);

    public void ToWorldUI() => JumpTo(worldButton);

    public void ToSecretUI() => JumpTo(fairylandButton);

    /// <summary>Marks the feature's tab as chosen without opening its screen.</summary>
    public void InitSelectToggle(ModuleName module)
    {
        // For Equip the field becomes equipButton first, so its listener finds itself active and
        // returns. A module without a case here marks the home tab.
        activeToggleButton = module switch
        {
            ModuleName.Equip => equipButton,
            ModuleName.Secret => fairylandButton,
            ModuleName.Call => helpButton,
            ModuleName.Strengthen => worldButton,
            _ => homeButton,
        };
        activeToggleButton.IsOn = true;
    }

    private void AddTab(ToggleButton toggle, LobbyWay way, ModuleName gate, string badge)
    {
        // Read once, while the bar is created: a feature must have added its way by then for its
        // tab to show.
        toggle.SceneObject.SetActive(LobbyWays.Has(way));
        toggle.onValueChanged.AddListener(isOn =>
        {
            if (!isOn || toggle == activeToggleButton) return;
            if (ModuleUnlockSystem.IsModuleLockedAndTips(gate))
            {
                // The tapped tab is already on, so the former one is lit again. The field still
                // names it, so its listener returns and the screen stays.
                if (activeToggleButton != null) activeToggleButton.IsOn = true;
                return;
            }
            activeToggleButton = toggle;
            UISystem.BackwardTo(this);
            UISystem.Show<PlayerInfoPropsUI>()?.SetPropsOrActionPointVisible(false, 0).MoveUp();
            UISystem.Show<PlayerInfoHeadUI>()?.SaveCurrentStatus().SetExpSliderVisible(false);
            LobbyWays.Open(way);
        });
        RedDotManager.Register(badge, toggle.SceneObject, false);
    }

    private void OnHomeToggleValueChanged(bool isOn)
    {
        if (!isOn || activeToggleButton == homeButton) return;
        activeToggleButton = homeButton;
        UISystem.BackwardTo(this);
        UISystem.Show<HomeUI>();
    }

    private void JumpTo(ToggleButton tab)
    {
        // With every tab off, setting IsOn is a real change, even for a tab that was lit. Jumping
        // to the one in activeToggleButton still opens nothing.
        bottomButtonGroup.SetAllTogglesOff(false);
        tab.IsOn = true;
    }
}
