using Zelk.Canvases;
using Zelk.Controls;

namespace GameFramework;

/// <summary>Equipment that can be picked for smelting. While pieces are put together, only those that fit can be tapped.</summary>
public class SelectEquipItem : ListViewItem
{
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

    public void SetSelected(bool selected)
    {
        Selected = selected;
        selectFlag.SetActive(selected);
    }

    /// <summary>Covers a piece that can't be picked with those that are.</summary>
    public void SetCovered(bool isCovered) => mask.Enabled = isCovered;

    protected override void OnCreated()
    {
        base.OnCreated();
        onClickButton.OnClick.AddListener(() =>
        {
            if (!mask.Enabled) Event_OnClickProps.Raise(this);
        });
    }
}
