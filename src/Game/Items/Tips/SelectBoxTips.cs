using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Explains a box that lets the player choose: what there is to choose from.</summary>
public sealed class SelectBoxTips : ItemTips<SelectBoxTips>
{
    private PropsBasicItem propsBasicItem = null!;
    private Label propsName = null!;
    private ListView listView = null!;
    private PropsEquipTips? propsEquipTips;
    private IDIntValue[] choices = [];

    /// <param name="id">The item; the tip closes again for any other than such a box.</param>
    /// <param name="rect">The icon that was tapped.</param>
    public void ShowProps(int id, RectTransform rect)
    {
        if (ShowItem(id, propsBasicItem, propsName) is not { PropType: ItemType.SelectBox } box)
        {
            Hide();
            return;
        }
        choices = box.PropsTableData.SelectedID ?? [];
        listView.Refresh(choices.Length, true);
    }

    public override void Hide()
    {
        listView.Refresh(0);
        base.Hide();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        listView.Event_OnCreateScrollViewItem += row => row.GetComponent<SelectBoxTipsItem>()!.PropsItem.Event_OnItemClick += ShowEquip;
        listView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<SelectBoxTipsItem>()!.Init(choices[index].id);
    }

    // Equipment has a large tip of its own; other items explain themselves on top of this one.
    private bool ShowEquip(PropsBasicItem item)
    {
        if (item.Data is not PropsEquipData equip) return true;
        if (propsEquipTips == null)
        {
            propsEquipTips = AssetSystem.Load<PropsEquipTips>("PropsEquipTips")!.Clone(Transform);
            propsEquipTips.SceneObject.SetActive(false);
        }
        propsEquipTips.SceneObject.SetActive(true);
        propsEquipTips.Show(equip, false);
        return false;
    }
}
