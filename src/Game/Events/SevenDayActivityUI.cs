/*
 * Switches between four event pages by tabs and redraws the open one when its data changes. Bind
 * ties a tab to its module gate, to the method that fills its page and to the currencies in the
 * top bar, and a tab that turns on has to pass the gate before anything is filled. OnShow and
 * OnLanguageChange send the active tab through the same path again. Model events go through
 * Refresh, which reaches a page only while it is active.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>What awaits a player in their first seven days.</summary>
public sealed class SevenDayActivityUI : BaseUI
{
    private Button closeButton = null!;
    private ToggleButtonGroup eventTabs = null!;
    private ToggleButton sevenLoginToggle = null!;
    private ToggleButton sevenGoalToggle = null!;
    private ToggleButton zeroGiftToggle = null!;
    private ToggleButton newPrivilegeToggle = null!;
    private SevenLoginPanel sevenLoginPanel = null!;
    private SevenGoalPanel sevenGoalPanel = null!;
    private ZeroGiftPanel zeroGiftPanel = null!;
    private NewCustomerOfferPanel newCustomerOfferPanel = null!;
    private ToggleButton? lastToggleButton;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        Bind(sevenLoginToggle, ModuleName.SevenLogin, sevenLoginPanel.Init);
        Bind(sevenGoalToggle, ModuleName.SevenGoal, sevenGoalPanel.Init);
        Bind(zeroGiftToggle, ModuleName.ZeroGiftPack, zeroGiftPanel.Init, diamond: true);
        Bind(newPrivilegeToggle, ModuleName.NewCustomerOffer, newCustomerOfferPanel.Init, coin: true);
        // These events are static and outlive the screen, so each handler added here has to be
        // removed in OnDestroyed, or a destroyed screen would still be called.
        ActivityModel.Event_OnGetSevenLogin += RefreshLogin;
        ActivityModel.Event_OnGetSevenGoal += RefreshGoals;
        ActivityModel.Event_OnGetZeroGift += RefreshZeroGifts;
        GiftPackModel.Event_GiftGroupUpdate += RefreshOffers;
        RedDotManager.Register(RedDotDefine.SevenLogin, sevenLoginToggle.SceneObject, false);
        RedDotManager.Register(RedDotDefine.SevenGoal, sevenGoalToggle.SceneObject, false);
    }

    public override void OnShow()
    {
        TopBars.Show();
        // The tab is on already, so its handlers are called directly to run the gate, the top bar
        // and the fill again.
        eventTabs.GetFirstActiveToggle()?.onValueChanged.Invoke(true);
    }

    public override void OnHide() => TopBars.Revert();

    public override void OnLanguageChange() => eventTabs.GetFirstActiveToggle()?.onValueChanged.Invoke(true);

    protected override void OnDestroyed()
    {
        ActivityModel.Event_OnGetSevenLogin -= RefreshLogin;
        ActivityModel.Event_OnGetSevenGoal -= RefreshGoals;
        ActivityModel.Event_OnGetZeroGift -= RefreshZeroGifts;
        GiftPackModel.Event_GiftGroupUpdate -= RefreshOffers;
    }

    private void Bind(ToggleButton toggle, ModuleName gate, Action show, bool diamond = false, bool coin = false) => toggle.onValueChanged.AddListener(isOn =>
    {
        if (!isOn) return;
        if (ModuleUnlockSystem.IsModuleLockedAndTips(gate))
        {
            // A locked tab hands the selection back to the last one that passed its gate. Before
            // any has passed there is none to go back to.
            if (lastToggleButton != null) lastToggleButton.IsOn = true;
            return;
        }
        // Stored only behind the gate, so a locked tab never becomes the one to return to.
        lastToggleButton = toggle;
        TopBars.Set(diamond: diamond, coin: coin);
        show();
    });

    private void RefreshLogin() => Refresh(sevenLoginPanel, sevenLoginPanel.Init);

    /// <summary>
    /// New goal data runs the page's Refresh, while a press on its tab runs Init; the other three
    /// pages use Init for both.
    /// </summary>
    private void RefreshGoals() => Refresh(sevenGoalPanel, sevenGoalPanel.Refresh);

    private void RefreshZeroGifts() => Refresh(zeroGiftPanel, zeroGiftPanel.Init);

    private void RefreshOffers() => Refresh(newCustomerOfferPanel, newCustomerOfferPanel.Init);

    private static void Refresh(Component page, Action refresh)
    {
        // A hidden page can be skipped because its tab fills it when it is opened.
        if (page.SceneObject.IsActive) refresh();
    }
}
