/*
 * Lists the boxes still to be opened and, below them, the unworn equipment, either for one slot or
 * for all of them. The choice lives in `operateType`; toggles, dropdown and outside callers all
 * change it through `ChooseType`, which ends in `RefreshListView`. That method rebuilds
 * `allDataList`, whose index is also the row number the list view asks for. Events of the models
 * rebuild the list while the component lives, and row taps leave through `BagItemClickEvent`.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The equipment that nobody wears, all of it or that of one slot, below the boxes that may hold more.</summary>
public sealed class EquipBag : BindableBehaviour
{
    private const int AllText = 1220001;
    private const int SlotTexts = 1080401;
    private const int Slots = 6;

    private readonly List<PropsEquipData> equipDataList = new(200);
    private readonly List<PropsBasicData> allDataList = new(200);
    /// <summary>
    /// The position in this array is the `EquipType` value: 0 gives `AllText`, 1 to 6 give 1080402
    /// to 1080407. The dropdown's index is cast straight to `EquipType`, so the order must stay.
    /// </summary>
    private readonly int[] optionTextKey = [AllText, .. Enumerable.Range(SlotTexts + 1, Slots)];
    private SceneObject empty = null!;
    private ListView listView = null!;
    private ToggleButton weaponToggle = null!;
    private ToggleButton toukuiToggle = null!;
    private ToggleButton neckToggle = null!;
    private ToggleButton clothToggle = null!;
    private ToggleButton beltToggle = null!;
    private ToggleButton shoesToggle = null!;
    private Dropdown dropdown = null!;
    private ToggleButton[] toggles = [];
    private EquipType operateType;

    public event Action<PropsBasicData>? BagItemClickEvent;

    public ListView ListView => listView;

    /// <summary>Shows everything again, from the top.</summary>
    public void InitData()
    {
        // `ChooseType` counts on the options and listeners from `OnCreated`: a changed dropdown
        // value fills the list only through its listener.
        EnsureCreated();
        ChooseType(EquipType.None);
        if (allDataList.Count > 0) listView.MoveToTargetPosition(0, true);
    }

    /// <summary>The boxes that the player still has to open for equipment and what strengthens it.</summary>
    public static IEnumerable<PropsBasicData> Boxes =>
        (TableDataSystem.GetConstantRow(Constant.BoxesOpenedAfterBattle)?.IntArray ?? []).Select(BagModel.GetPropsByID).OfType<PropsBasicData>();

    /// <summary>Shows what can be worn in one slot.</summary>
    public void ShowType(EquipType type) => ChooseType(type);

    /// <summary>
    /// Without a chosen slot, pieces whose `Position` lies outside 1 to 6 are left out. Only the
    /// pieces are sorted, before they are joined to the boxes, so boxes keep their configured order
    /// on top.
    /// </summary>
    public void RefreshListView()
    {
        equipDataList.Clear();
        allDataList.Clear();
        foreach (var piece in BagModel.EquipDataList)
            if (!piece.isWorn && (operateType == EquipType.None ? piece.Position is >= 1 and <= Slots : piece.EquipType == operateType))
                equipDataList.Add(piece);
        equipDataList.Sort(BagModel.EquipSortCompare);
        allDataList.AddRange(Boxes);
        allDataList.AddRange(equipDataList);
        // Rows read `allDataList` by index, so the new count has to follow each rebuild at once.
        listView.Refresh(allDataList.Count, true);
        empty.SetActive(allDataList.Count == 0);
    }

    protected override void OnCreated()
    {
        // Must follow the order of `EquipType` from 1, because toggle `i` stands for slot `i + 1`
        // here and in `ChooseType`.
        toggles = [weaponToggle, toukuiToggle, neckToggle, clothToggle, beltToggle, shoesToggle];
        for (var i = 0; i < toggles.Length; i++)
        {
            var slot = (EquipType)(i + 1);
            toggles[i].onValueChanged.AddListener(isOn =>
            {
                // Switching off the toggle of the slot on show goes back to everything; if another
                // slot has been chosen by then, it changes nothing.
                if (isOn) ChooseType(slot);
                else if (operateType == slot) ChooseType(EquipType.None);
            });
        }
        SetOptions();
        dropdown.OnValueChanged.AddListener(index => ChooseType((EquipType)index));
        listView.Event_OnCreateScrollViewItem += row =>
        {
            var item = row.GetComponent<EquipUIBagItem>()!;
            item.EquipItemClickEvent += Item_Event_OnItemClick;
            item.CountItemClickEvent += Item_Event_OnItemClick;
        };
        listView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<EquipUIBagItem>()!.Init(allDataList[index]);
        EquipModel.Event_OnWearEquip += RefreshListView;
        EquipModel.Event_OnAddEquip += RefreshListView;
        BagModel.Event_OnPropsCountChanged += RefreshBoxes;
        SettingModel.Event_LanguageChanged += SetOptions;
    }

    /// <summary>
    /// These events are static and outlive the bag; a handler left on them would go on refreshing a
    /// destroyed list.
    /// </summary>
    protected override void OnDestroyed()
    {
        EquipModel.Event_OnWearEquip -= RefreshListView;
        EquipModel.Event_OnAddEquip -= RefreshListView;
        BagModel.Event_OnPropsCountChanged -= RefreshBoxes;
        SettingModel.Event_LanguageChanged -= SetOptions;
    }

    private void Item_Event_OnItemClick(PropsBasicData item) => BagItemClickEvent.Raise(item);

    // The list and the toggles are two ways to the same choice.
    private void ChooseType(EquipType type)
    {
        // Set first, since the dropdown's listener comes back into this method. For slot 3 with
        // the dropdown at 0, the third toggle goes on, the dropdown becomes 3, and its listener
        // calls again with 3; now the values match and the list is rebuilt once.
        operateType = type;
        for (var i = 0; i < toggles.Length; i++)
            toggles[i].SetIsOnWithoutNotify(i + 1 == (int)type);
        // The list answers by choosing the same once more.
        if (dropdown.Value != (int)type) dropdown.Value = (int)type;
        else RefreshListView();
    }

    private void RefreshBoxes(long instanceID, int tableID, long remainCount)
    {
        // Boxes are the only counted items in the list, so other items that change need no
        // rebuild.
        if (PropsBasicData.GetOne(tableID) is { PropType: ItemType.Box or ItemType.SelectBox }) RefreshListView();
    }

    /// <summary>
    /// Keys are kept and texts looked up on each call, which lets a language change simply run this
    /// again.
    /// </summary>
    private void SetOptions() => dropdown.SetOptions(optionTextKey.Select(static text => new DropdownOption(TextSystem.GetText(text))));
}
