/*
 * Fills a tip for one item and, for chests, lets the player set how many to open. Show stores the
 * item in propsData, which the button and number methods read, and adds the list of choices for a
 * choice chest. The left and right handlers report through events and then close the tip, which
 * clears the item. The list draws its rows from dropItemTableData through callbacks wired in
 * OnCreated.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;
using ItemType = Zelk.Tables.ItemType;

namespace GameFramework;

/// <summary>Tells all about an item: what it does, where it can be had and, of a chest, what is in it and how many to open.</summary>
public sealed class PropsTips : PropsTipsBase
{
    private const int Open = 1080423;

    private PropsBagItem propsBagItem = null!;
    private Label typeName = null!;
    private Label titleText = null!;
    private Label numberText = null!;
    private SceneObject numberButtons = null!;
    private Button buttonSub10 = null!;
    private Button buttonAdd10 = null!;
    private Button buttonSub = null!;
    private Button buttonAdd = null!;
    private Button closeButton = null!;
    private SceneObject dropParent = null!;
    private ListView dropList = null!;
    private ToggleButtonGroup toggleGroup = null!;
    private GetMothedPanel mothedPanel = null!;
    private PropsEquipTips propsEquipTips = null!;
    private IDIntValue[] dropItemTableData = [];
    private int openNumber;

    public event Action<PropsBagData, SelectBoxItemProtocal[]>? Event_OnLeftButton;

    public event Action<PropsBagData>? Event_OnRightButton;

    /// <summary>Fills the tip, which the caller has just made active.</summary>
    /// <param name="propsID">An item, whether or not the bag holds any.</param>
    public void Show(int propsID)
    {
        InitPanel();
        var item = BagModel.GetPropsByID(propsID) ?? new PropsBagData(propsID);
        // Must come before RefreshButton, which takes the item's type and amount from propsData.
        propsData = propsBagItem.Data = item;
        (propsName.Text, typeName.Text, desc.Text) = (item.Name, item.TypeName, item.Des);
        qualityImg.Color = item.QualityColor;
        mothedPanel.RefreshPanel(propsID, TipsPanelType.eProps);
        RefreshButton();
        if (item.PropType == ItemType.SelectBox) ShowChoices(item);
    }

    public override void RefreshButton()
    {
        var type = propsData?.PropType;
        var isBox = type is ItemType.Box or ItemType.SelectBox;
        // A choice chest shows its list in place of the description.
        descParent.SceneObject.SetActive(type != ItemType.SelectBox);
        dropParent.SetActive(type == ItemType.SelectBox);
        numberButtons.SetActive(isBox);
        titleText.SceneObject.SetActive(isBox);
        SetButton(leftButton, isBox, Open);
        SetButton(rightButton, false, 0);
        buttonParent.SceneObject.SetActive(isBox);
        if (isBox) SetOpenNumber(1);
    }

    public void SetOpenNumber(int number)
    {
        // Keeps the number between 1 and the amount held: with 7 held, 1 - 10 = -9 becomes 1, and
        // 1 + 10 = 11 becomes 7. The minimum is taken in long and can't exceed number, so the cast
        // back to int loses nothing.
        openNumber = number < 1 ? 1 : (int)Math.Min(number, propsData?.count ?? 0);
        numberText.SetText($"{openNumber}");
    }

    public void OnNumberButtonClick(int delta) => SetOpenNumber(openNumber + delta);

    /// <summary>
    /// Reports the item and the set number as a single entry. A choice chest raises no event, yet
    /// the tip closes in either case.
    /// </summary>
    public override void OnClickLeftButton()
    {
        // What comes out of a choice chest is chosen, one by one, where it is opened.
        if (propsData is { PropType: not ItemType.SelectBox } item)
            Event_OnLeftButton?.Invoke(item, [new() { ItemId = item.id, ItemCount = openNumber }]);
        OnClickCloseButton();
    }

    public override void OnClickRightButton()
    {
        if (propsData is { } item) Event_OnRightButton.Raise(item);
        OnClickCloseButton();
    }

    public override void OnClickCloseButton()
    {
        // Closes the equipment tip that a choice may have opened, so that it doesn't outlast this
        // one.
        propsEquipTips.OnClickCloseButton();
        base.OnClickCloseButton();
        (propsData, dropItemTableData) = (null, []);
    }

    protected override void OnCreated()
    {
        closeButton.OnClick.AddListener(OnClickCloseButton);
        buttonSub10.OnClick.AddListener(() => OnNumberButtonClick(-10));
        buttonSub.OnClick.AddListener(() => OnNumberButtonClick(-1));
        buttonAdd.OnClick.AddListener(() => OnNumberButtonClick(1));
        buttonAdd10.OnClick.AddListener(() => OnNumberButtonClick(10));
        // Leaving for a source closes this tip first, since the event is raised before the trip
        // starts.
        mothedPanel.Event_OnClickGo += OnClickCloseButton;
        dropList.Event_OnCreateScrollViewItem += row =>
        {
            var item = row.GetComponent<PropsTipsDropItem>()!;
            item.ToggleButton.Group = toggleGroup;
            item.OnClickEquipEvent += ShowEquipTips;
        };
        // Equipment is wrapped as a level-bearing record, the type that ShowEquipTips takes. A
        // choice without data leaves its row untouched.
        dropList.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            if (PropsBasicData.GetOne(dropItemTableData[index].id) is { } choice)
                row.GetComponent<PropsTipsDropItem>()!.Init(choice.PropType == ItemType.Equip ? new PropsEquipData(choice.id, 1) : choice);
        };
    }

    private void ShowChoices(PropsBagData box)
    {
        // Set before Refresh, because the row callback indexes this array. A chest without choices
        // gives an empty list.
        dropItemTableData = box.PropsTableData.SelectedID ?? [];
        dropList.Refresh(dropItemTableData.Length, true);
        toggleGroup.NotifyFirstToggleOn();
    }

    private void ShowEquipTips(PropsEquipData equip)
    {
        propsEquipTips.SceneObject.SetActive(true);
        propsEquipTips.Show(equip, false);
    }
}
