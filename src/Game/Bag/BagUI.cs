/*
 * Shows the bag as one list behind four toggle tabs. A tab that comes on, a change of language and
 * the refresh event of BagModel all end in Refresh, which takes the number of rows from ShownList;
 * the list then asks for its rows by index and ShownList is read again for each, so no copy of the
 * items is kept here. A tapped row is sent by the type of its data to a tips window or a box
 * window. OnCreate subscribes to BagModel and OnDestroyed has to release it.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>Everything the player carries, in four tabs. A tap explains an item or opens it.</summary>
public sealed class BagUI : BaseUI
{
    private Button closeButton = null!;
    private Button mask = null!;
    private ToggleButton allToggleButton = null!;
    private ToggleButton equipToggleButton = null!;
    private ToggleButton stuffToggleButton = null!;
    private ToggleButton piecesToggleButton = null!;
    private Button smelterButton = null!;
    private ListView propsListView = null!;
    private SceneObject nonePropsObj = null!;
    private PropsEquipTips propsEquipTips = null!;
    private OpenBoxUI openBoxTips = null!;
    private OpenBoxUI openSelectBoxTips = null!;

    /// <summary>
    /// The tabs are tested in this order and the first that is on wins; with none on, the full list
    /// is the fallback.
    /// </summary>
    private IReadOnlyList<PropsBagData> ShownList =>
        allToggleButton.IsOn ? BagModel.PropsDataList
        : equipToggleButton.IsOn ? BagModel.EquipDataList
        : stuffToggleButton.IsOn ? BagModel.StuffDataList
        : piecesToggleButton.IsOn ? BagModel.PiecesDataList
        : BagModel.PropsDataList;

    public override void OnCreate()
    {
        mask.OnClick.AddListener(Close);
        closeButton.OnClick.AddListener(Close);
        smelterButton.OnClick.AddListener(GotoCombineUI);
        foreach (var tab in (ToggleButton[])[allToggleButton, equipToggleButton, stuffToggleButton, piecesToggleButton])
            tab.onValueChanged.AddListener(isOn =>
            {
                if (isOn) ShowTab();
            });
        propsListView.Event_OnCreateScrollViewItem += row => row.GetComponent<PropsBagItem>()!.Event_OnItemClick += PropsItem_Event_OnItemClick;
        propsListView.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            var shown = ShownList;
            // An index past the end gives the row null data instead of an error, as when the bag
            // has shrunk since the last Refresh.
            row.GetComponent<PropsBagItem>()!.Data = index < shown.Count ? shown[index] : null;
        };
        BagModel.Event_OnRefreshBag += Refresh;
        openBoxTips.OpenBoxEvent += OpenBoxUI.OpenBoxTipsOnOpenBoxEvent;
        openSelectBoxTips.OpenBoxEvent += OpenBoxUI.OpenBoxTipsOnOpenBoxEvent;
    }

    public override void OnShow()
    {
        // With the first tab already on there is no change to react to, so Refresh is called
        // directly; otherwise the listener runs ShowTab.
        if (allToggleButton.IsOn) Refresh();
        else allToggleButton.IsOn = true;
        RedDotManager.SetValid(RedDotDefine.Bag, false, false);
        RedDotManager.RemoveRedDotValid(RedDotDefine.Bag);
    }

    public override void OnHide()
    {
        propsEquipTips.OnClickCloseButton();
        openBoxTips.Hide();
        openSelectBoxTips.Hide();
    }

    public override void OnLanguageChange() => Refresh();

    public void GotoCombineUI()
    {
        // Asked before Close, so that a locked smelter leaves the bag open.
        if (ModuleUnlockSystem.IsModuleLockedAndTips(ModuleName.Smelter1006)) return;
        Close();
        SmelterUI.Open(SmelterOperateType.eEquipCombine);
    }

    protected override void OnDestroyed() => BagModel.Event_OnRefreshBag -= Refresh;

    private void ShowTab()
    {
        smelterButton.SceneObject.SetActive(equipToggleButton.IsOn);
        Refresh();
        // An empty list has no row 0 to move to.
        if (ShownList.Count > 0) propsListView.MoveToTargetPosition(0, true);
    }

    private void Refresh()
    {
        var count = ShownList.Count;
        propsListView.SceneObject.SetActive(count > 0);
        nonePropsObj.SetActive(count == 0);
        propsListView.Refresh(count);
    }

    private bool PropsItem_Event_OnItemClick(PropsBasicItem icon)
    {
        // The order counts: equipment is told by its class, boxes by their PropType, and the last
        // case takes whatever else is not null. A row with null data opens nothing.
        switch (icon.Data)
        {
            case PropsEquipData equip:
                propsEquipTips.SceneObject.SetActive(true);
                propsEquipTips.Show(equip, false);
                break;
            case { PropType: ItemType.Box } box:
                openBoxTips.Show(box.id);
                break;
            case { PropType: ItemType.SelectBox } box:
                openSelectBoxTips.Show(box.id);
                break;
            case { } item:
                SmallPropsTips.GetOne(GameNode.TipsDynamicUIContainer).ShowProps(item.id, icon.Rectangle);
                break;
        }
        return true;
    }
}
