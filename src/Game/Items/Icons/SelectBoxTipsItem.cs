namespace GameFramework;

/// <summary>One of the items that a box lets the player choose from.</summary>
public class SelectBoxTipsItem : ListViewItem
{
    private PropsBasicItem propsItem = null!;

    public PropsBasicItem PropsItem => propsItem;

    public PropsBasicData? Data { get; set; }

    public void Init(int id)
    {
        if (TableDataSystem.TryGetSingleProps_Props(id, out var row))
            Data = row.ItemType == ItemType.Equip ? new PropsEquipData(id, 1) : PropsBasicData.GetOne(id);
        propsItem.Data = Data;
    }
}
