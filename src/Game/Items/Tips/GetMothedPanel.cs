using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The section of a tip that says where an item can be had.</summary>
public sealed class GetMothedPanel : TipsChildBasePanel
{
    private readonly List<GetMothedItem> items = [];
    private Label noneMothed = null!;
    private GetMothedItem itemTemplate = null!;

    /// <summary>The player leaves for one of the places.</summary>
    public event Action? Event_OnClickGo;

    public override void RefreshPanel(PropsEquipData data) => RefreshPanel(data.id, TipsPanelType.eEquip);

    /// <param name="propsID">The item.</param>
    /// <param name="tipsPanelType">Pets and rings have no such list.</param>
    public void RefreshPanel(int propsID, TipsPanelType tipsPanelType)
    {
        if (tipsPanelType is not (TipsPanelType.eProps or TipsPanelType.eEquip)) return;
        var places = TableDataSystem.GetSingleProps_Props(propsID)?.ItemGet ?? [];
        noneMothed.SceneObject.SetActive(places.Length == 0);
        itemTemplate.SceneObject.SetActive(false);
        while (items.Count < places.Length)
        {
            var item = itemTemplate.Clone(baseAttrParent);
            item.Event_OnClickGo += () => Event_OnClickGo.Raise();
            items.Add(item);
        }
        for (var i = 0; i < items.Count; i++)
        {
            items[i].SceneObject.SetActive(i < places.Length);
            if (i < places.Length) items[i].RefreshItem(places[i]);
        }
    }
}
