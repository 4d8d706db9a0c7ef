/*
 * Lists the props of type Equip and sends a command for one piece of whichever is tapped. They are
 * filtered once into an array, so a row's index is also its place there.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>All equipment there is, to take one piece of.</summary>
public sealed class GMAddEquipSubUI : BindableBehaviour
{
    private Button closeButton = null!;
    private ListView listView = null!;

    protected override void OnStarted()
    {
        var allEquipData = TableDataSystem.GetAllProps_Props().Where(static row => row.ItemType == ItemType.Equip).ToArray();
        closeButton.OnClick.AddListener(() => SceneObject.SetActive(false));
        // Subscribed when a row is created, not when it is refreshed, or a reused row would send
        // the command several times for one tap.
        listView.Event_OnCreateScrollViewItem += static row => row.GetComponent<GMEquipItem>()!.Event_OnItemClick +=
            static data => GMUI.Send($"item gain {data.ID} 1", "添加装备成功");
        listView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<GMEquipItem>()!.Show(allEquipData[index]);
        listView.Refresh(allEquipData.Length, false);
    }
}
