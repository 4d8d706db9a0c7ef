using Zelk.Canvases;
using Zelk.Controls;

namespace GameFramework;

/// <summary>Equipment that can be picked for smelting. While pieces are put together, only those that fit can be tapped.</summary>
public class SelectEquipItem : ListViewItem
{
    private const int AllFit = -1;

    private SceneObject selectFlag = null!;
    private PropsEquipItem propsEquipItem = null!;
    private Button onClickButton = null!;
    private Image mask = null!;
    private PropsEquipData? data;

    public event Action<SelectEquipItem>? Event_OnClickProps;

    public bool Selected { get; private set; }

    public PropsEquipItem PropsEquipItem => propsEquipItem;

    /// <summary>Without a record it is hidden.</summary>
    public PropsEquipData? Data
    {
        get => data;
        set
        {
            data = value;
            SceneObject.SetActive(value != null);
            if (value == null) return;
            SetSelected(false);
            propsEquipItem.Data = value;
        }
    }

    /// <summary>To be called by the smelter when the first piece is chosen: covers what does not go with it.</summary>
    /// <param name="comId">The kind of combination; -1 while anything goes.</param>
    public static void CombineEquipChanged(int comId)
    {
        foreach (var item in All<SelectEquipItem>.Running)
            item.Cover(comId);
    }

    public void SetSelected(bool selected)
    {
        Selected = selected;
        selectFlag.SetActive(selected);
    }

    protected override void OnStarted()
    {
        mask.Enabled = false;
        onClickButton.OnClick.AddListener(() =>
        {
            if (!mask.Enabled) Event_OnClickProps.Raise(this);
        });
    }

    private void Cover(int comId)
    {
        if (comId == AllFit) mask.Enabled = false;
        else if (data != null) mask.Enabled = data.PropsCombineTableData is not { } row || row.ComId != comId;
    }
}
