/*
 * Keeps the amount wanted of each choice in a dictionary, from item id to number, and builds the
 * request from it. The rows hold no amounts of their own: their buttons ask
 * ItemOnChangeNumberEvent, which limits the change, stores it and returns the number to show.
 */
using Com.Zelk.Protocol;
using ItemType = Zelk.Tables.ItemType;

namespace GameFramework;

/// <summary>Lets the player choose what comes out, one thing for each box.</summary>
public sealed class SelectBoxDropPanel : BaseBoxDropPanel
{
    private readonly Dictionary<int, int> selectDropItemDic = new(10);
    private ListView listView = null!;
    private IDIntValue[] choices = [];

    public event Action<PropsEquipData>? OnClickEquipEvent;

    public override void Init(PropsBagData propsData)
    {
        base.Init(propsData);
        EnsureCreated();
        // Choices left from the box shown before would otherwise go out with this one.
        selectDropItemDic.Clear();
        choices = propsData.PropsTableData.SelectedID ?? [];
        listView.Refresh(choices.Length, true);
    }

    public override SelectBoxItemProtocal[] GetItems() =>
        [.. selectDropItemDic.Select(static entry => new SelectBoxItemProtocal { ItemId = entry.Key, ItemCount = entry.Value })];

    protected override void OnCreated()
    {
        // Handlers are added when a row is made, not when it is refreshed, or one tap would count
        // several times.
        listView.Event_OnCreateScrollViewItem += row =>
        {
            var item = row.GetComponent<SelectBoxDropItem>()!;
            item.ChangeNumberEvent += ItemOnChangeNumberEvent;
            item.PropsItem.Event_OnItemClick += ItemOnEvent_OnItemClick;
        };
        listView.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            var id = choices[index].id;
            if (PropsBasicData.GetOne(id) is not { } item) return;
            row.GetComponent<SelectBoxDropItem>()!.Init(item.PropType == ItemType.Equip ? new PropsEquipData(id, 1) : item, selectDropItemDic.GetValueOrDefault(id));
        };
    }

    // Equipment has a large tip of its own.
    private bool ItemOnEvent_OnItemClick(PropsBasicItem icon)
    {
        if (icon.Data is not PropsEquipData equip) return true;
        OnClickEquipEvent.Raise(equip);
        return false;
    }

    /// <returns>How many of the choice are wanted now: never more in all than there are boxes.</returns>
    private int ItemOnChangeNumberEvent(PropsBasicData choice, int delta)
    {
        var left = (PropsData?.count ?? 0) - selectDropItemDic.Values.Sum();
        // With 5 boxes, 3 of A and 2 of B, left is 0: adding to A keeps 3, while taking one away
        // gives 2, as the smaller of -1 and 0 is -1.
        var number = selectDropItemDic.GetValueOrDefault(choice.id) + (int)Math.Min(delta, left);
        if (number > 0) selectDropItemDic[choice.id] = number;
        else selectDropItemDic.Remove(choice.id);
        return Math.Max(number, 0);
    }
}
