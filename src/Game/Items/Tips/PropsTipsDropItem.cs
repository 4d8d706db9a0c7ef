/*
 * A row pairs an item icon with a toggle. Init hands the same data to the row and its icon, a tap
 * on the icon switches the toggle on, and the toggle's listener then reports the choice.
 */
namespace GameFramework;

/// <summary>Something that a choice chest can give.</summary>
public sealed class PropsTipsDropItem : ListViewItem
{
    private PropsBasicItem propsBasicItem = null!;
    private ToggleButton toggleButton = null!;

    /// <summary>It has been chosen.</summary>
    public event Action<PropsBasicData>? OnSelectDropItemEvent;

    public event Action<PropsEquipData>? OnClickEquipEvent;

    public PropsBasicData? Data { get; private set; }

    public ToggleButton ToggleButton => toggleButton;

    public void Init(PropsBasicData data) => Data = propsBasicItem.Data = data;

    protected override void OnCreated()
    {
        base.OnCreated();
        toggleButton.onValueChanged.AddListener(isOn =>
        {
            if (isOn && Data != null) OnSelectDropItemEvent.Raise(Data);
        });
        propsBasicItem.Event_OnItemClick += OnClickIcon;
    }

    // Equipment has a large tip of its own.
    private bool OnClickIcon(PropsBasicItem icon)
    {
        toggleButton.IsOn = true;
        // Equipment data with another PropType counts as an ordinary item here: it returns true
        // and raises no equipment event.
        if (Data is not PropsEquipData { PropType: ItemType.Equip } equip) return true;
        OnClickEquipEvent.Raise(equip);
        return false;
    }
}
