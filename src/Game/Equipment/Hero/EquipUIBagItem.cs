/*
 * Shows one bag entry as either a piece of equipment or a counted item, with the other view
 * hidden. `Init` stores the entry and redraws it, and taps leave through the event that fits its
 * class.
 */
namespace GameFramework;

/// <summary>A place in the equipment bag: a piece of equipment, or a box that may hold some.</summary>
public sealed class EquipUIBagItem : ListViewItem
{
    private PropsEquipItem equipItem = null!;
    private PropsCountItem countItem = null!;

    public event Action<PropsCountData>? CountItemClickEvent;

    public event Action<PropsEquipData>? EquipItemClickEvent;

    public PropsBasicData? Data { get; private set; }

    public PropsEquipItem EquipItem => equipItem;

    public void Init(PropsBasicData? data)
    {
        Data = data;
        Refresh();
    }

    public void Refresh()
    {
        // The class of `Data` picks the view; null, or a record of neither class, hides both.
        var equip = Data as PropsEquipData;
        var counted = equip == null ? Data as PropsCountData : null;
        equipItem.SceneObject.SetActive(equip != null);
        countItem.SceneObject.SetActive(counted != null);
        if (equip != null)
        {
            equipItem.Data = equip;
            // Marked only if wearing the piece would raise the total power: 1200 against 1000
            // marks it, 1000 against 1000 does not.
            equipItem.SetEuqipCanWear(EquipModel.GetTotalsWith(equip).BattlePower > EquipModel.BattlePower);
        }
        else if (counted != null)
        {
            countItem.Data = counted;
            // The same record comes back with another amount.
            countItem.Refresh();
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        equipItem.Event_OnItemClick += data =>
        {
            // A tap on an item without data is dropped, so listeners receive a real piece.
            if (data != null) EquipItemClickEvent.Raise(data);
        };
        countItem.Event_OnItemClick += item =>
        {
            if (item is PropsCountItem { Data: { } data }) CountItemClickEvent.Raise(data);
            return false;
        };
    }
}
