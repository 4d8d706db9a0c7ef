/*
 * Joins a ring of equipment slots with four tabs of work, each tab having its own StovePanelBase
 * page. The state is the pair lastSelectEquip and lastSelectTab: OnClickWornEquip changes the
 * first, ChangeTo the second, and both end by calling Init on the open page with the slot. Pages
 * report success through OperationSuccessEvent, which leads to Celebrate. Changes in worn
 * equipment come in through RefreshSlots, which redraws the ring and the chosen slot.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Makes the worn equipment stronger: a slot is chosen around the stove, and a tab says what is done to it.</summary>
public sealed class StoveUI : BaseUI
{
    /// <summary>
    /// The slot's number is added to this: slot 1 takes its name from text 1080402.
    /// </summary>
    private const int SlotTexts = 1080401;

    // Where it comes from, gems come from.
    private const int GemPouch = 4004;

    private readonly List<EquipSlotItem> equipSlotItems = [];
    private Button closeButton = null!;
    private ToggleButton upgradeToggle = null!;
    private ToggleButton forgingToggle = null!;
    private ToggleButton washToggle = null!;
    private ToggleButton stoneToggle = null!;
    private EquipSlotItem operateItem = null!;
    private Label equipName = null!;
    private RectTransform equipParent = null!;
    private UpgradePanel upgradePanel = null!;
    private ForgingPanel forgingPanel = null!;
    private WashPanel washPanel = null!;
    private StonePanel stonePanel = null!;
    private SceneObject upgradeRedDots = null!;
    private SceneObject forgingRedDots = null!;
    private SceneObject washRedDots = null!;
    private SceneObject stoneRedDots = null!;
    private Tab[] tabs = [];
    private Tab? lastSelectTab;
    private EquipSlotItem? lastSelectEquip;

    private sealed record Tab(ToggleButton Toggle, ModuleName Module, StovePanelBase Page, SceneObject Badges, string Badge);

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(OnClickCloseButton);
        equipParent.SceneObject.GetComponentsInTree(equipSlotItems, includeInactive: true);
        for (var i = 0; i < equipSlotItems.Count; i++)
        {
            // Slot types count from 1 while the list counts from 0, in the order the items are
            // found under equipParent. Choose and Show rely on the same shift, so reordering the
            // scene objects changes which slot is which.
            equipSlotItems[i].EquipType = (EquipType)(i + 1);
            equipSlotItems[i].Event_OnClick += OnClickWornEquip;
        }
        tabs =
        [
            new(upgradeToggle, ModuleName.EquipUpgrade, upgradePanel, upgradeRedDots, RedDotDefine.StoveUIUpgrade),
            new(forgingToggle, ModuleName.EquipForging, forgingPanel, forgingRedDots, RedDotDefine.StoveUIForging),
            new(washToggle, ModuleName.EquipWash, washPanel, washRedDots, RedDotDefine.StoveUIWash),
            new(stoneToggle, ModuleName.EquipStone, stonePanel, stoneRedDots, RedDotDefine.StoveUIStone),
        ];
        foreach (var tab in tabs)
        {
            tab.Page.OperationSuccessEvent += Celebrate;
            // ChangeTo sets the toggle itself, after storing the tab, so the comparison stops it
            // from being entered again.
            tab.Toggle.onValueChanged.AddListener(isOn =>
            {
                if (isOn && tab != lastSelectTab) ChangeTo(tab);
            });
            RedDotManager.Register(tab.Badge, tab.Toggle.SceneObject, false);
            // Every tab needs a child under Badges for each slot, in the order of the slots.
            for (var slot = 0; slot < equipSlotItems.Count; slot++)
                RedDotManager.Register(EquipModel.BadgeOf(tab.Badge, (EquipType)(slot + 1)), tab.Badges.Transform.Children[slot].SceneObject, false);
        }
        ModuleUnlockSystem.ModuleUnlockedEvent += RefreshModuleUnlockState;
        EquipModel.Event_OnAddEquip += RefreshSlots;
    }

    public override void OnShow()
    {
        TopBars.ShowMoney();
        lastSelectEquip?.SetSelected(false);
        // Cleared first so that RefreshSlots redraws only the ring and doesn't set up the page for
        // the slot of the last visit.
        lastSelectEquip = null;
        RefreshSlots();
        RefreshModuleUnlockState(ModuleName.None);
        // Relies on RefreshSlots having filled PropsData. The first slot with a piece is taken, or
        // the very first slot if nothing is worn.
        OnClickWornEquip(equipSlotItems.Find(static slot => slot.PropsData != null) ?? equipSlotItems[0]);
        // Comes after the unlock state, because without a matching module it takes the first tab
        // whose toggle is active. It may also move the choice to a slot with a valid badge.
        InitSelelctToggle(ModuleName.None);
    }

    public override void OnHide()
    {
        TopBars.Revert();
    }

    public override void OnLanguageChange() => RefreshSlots();

    /// <summary>Opens the tab of a kind of work, with a piece on which it can be done. Who came in vain is told what is missing.</summary>
    public void InitSelelctToggle(ModuleName module)
    {
        if ((Array.Find(tabs, tab => tab.Module == module) ?? Array.Find(tabs, static tab => tab.Toggle.SceneObject.IsActive)) is not { } tab) return;
        ChangeTo(tab);
        // A slot with a valid badge for this work replaces the current choice. Without one the
        // slot stays, and only upgrade and stone explain what is lacking.
        if (equipSlotItems.Find(slot => RedDotManager.IsValid(EquipModel.BadgeOf(tab.Badge, slot.EquipType))) is { } ready)
            OnClickWornEquip(ready);
        else if (module == ModuleName.EquipUpgrade)
            upgradePanel.IsMissingAndTips();
        else if (module == ModuleName.EquipStone)
            TipsUIManager.ShowPropsNotEnoughTips(GemPouch);
    }

    /// <summary>Has the player work on a slot.</summary>
    public void Choose(EquipType slot) => OnClickWornEquip(equipSlotItems[(int)slot - 1]);

    public void OnClickCloseButton()
    {
        // The equipment window shows the same slots, so it is redrawn if it exists.
        UISystem.Get<EquipUI>()?.RefreshSlots();
        Close();
    }

    protected override void OnDestroyed()
    {
        ModuleUnlockSystem.ModuleUnlockedEvent -= RefreshModuleUnlockState;
        EquipModel.Event_OnAddEquip -= RefreshSlots;
    }

    private void RefreshModuleUnlockState(ModuleName module)
    {
        // The module passed by the event isn't used; all tabs are checked, which also lets OnShow
        // call this with None.
        foreach (var tab in tabs)
        {
            tab.Toggle.SceneObject.SetActive(ModuleUnlockSystem.IsModuleVisible(tab.Module));
            tab.Toggle.SceneObject.FindChild("Lock")?.SetActive(!ModuleUnlockSystem.IsModuleUnlocked(tab.Module));
        }
    }

    // After a reconnection the worn pieces are other records.
    private void RefreshSlots()
    {
        foreach (var slot in equipSlotItems)
            Show(slot, slot.EquipType);
        if (lastSelectEquip != null) RefreshOperateEquip(lastSelectEquip);
    }

    private void OnClickWornEquip(EquipSlotItem slot)
    {
        lastSelectEquip?.SetSelected(false);
        lastSelectEquip = slot;
        slot.SetSelected(true);
        RefreshOperateEquip(slot);
    }

    private void RefreshOperateEquip(EquipSlotItem slot)
    {
        // EquipModel learns of the choice before the page is initialised for it.
        EquipModel.SetSelectEquipData(slot.PropsData, slot.EquipType);
        Show(operateItem, slot.EquipType);
        equipName.Text = slot.PropsData is { } piece ? piece.Name : TextSystem.GetText(SlotTexts + (int)slot.EquipType);
        // On the first opening no tab is chosen yet; ChangeTo then initialises the page for the
        // slot.
        lastSelectTab?.Page.Init(slot.EquipType);
    }

    // A locked tab says when it opens, and the last one stays.
    private void ChangeTo(Tab tab)
    {
        if (ModuleUnlockSystem.IsModuleLockedAndTips(tab.Module))
        {
            // Switches back from the locked toggle just pressed. Since lastSelectTab is unchanged,
            // the listener ignores it.
            if (lastSelectTab != null) lastSelectTab.Toggle.IsOn = true;
            return;
        }
        lastSelectTab = tab;
        tab.Toggle.IsOn = true;
        foreach (var other in tabs)
        {
            other.Page.SceneObject.SetActive(other == tab);
            other.Badges.SetActive(other == tab);
        }
        // The page may have been hidden while slots or pieces changed, so it gets the current slot
        // each time it opens.
        if (lastSelectEquip != null) tab.Page.Init(lastSelectEquip.EquipType);
    }

    private void Celebrate()
    {
        // The piece is drawn twice, in operateItem and in its slot on the ring, and both must show
        // the new state.
        Show(operateItem, operateItem.EquipType);
        operateItem.Celebrate();
        if (lastSelectEquip is { PropsData: { } piece } slot) slot.Refresh(piece);
        SoundSystem.PlayOneShot("UI_Upgrade");
    }

    private static void Show(EquipSlotItem item, EquipType slot)
    {
        item.EquipType = slot;
        // Draws the slot by its index from 0 first, then the piece over it. For an empty slot
        // PropsData becomes null and only the first step happens, so no earlier piece remains
        // recorded.
        item.Refresh((int)slot - 1);
        var piece = EquipModel.WornEquipDict.GetValueOrDefault(slot);
        item.PropsData = piece;
        if (piece != null) item.Refresh(piece);
    }
}
