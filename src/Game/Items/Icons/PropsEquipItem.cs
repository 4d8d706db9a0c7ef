using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A piece of equipment with its level, inside other widgets: whoever shows it answers taps.</summary>
public class PropsEquipItem : PropsCountItem
{
    // Lies on a badge, its parent.
    private Label levelText = null!;
    private Image? canWearFlag;

    public PropsEquipItem() => IgnoreSmallTips = true;

    public new event Action<PropsEquipData?>? Event_OnItemClick;

    public new PropsEquipData? Data { get => base.Data as PropsEquipData; set => Show(value); }

    public override void Refresh()
    {
        base.Refresh();
        SetLevelVisible(true);
        if (Data is { } data) levelText.SetText($"Lv:{data.Level}");
    }

    public void SetLevelVisible(bool visible) => levelText.SceneObject.Parent!.SetActive(visible);

    public void SetEuqipCanWear(bool canWear)
    {
        if (canWearFlag != null) canWearFlag.Enabled = canWear;
    }

    public void OnItemButtonClick() => Event_OnItemClick.Raise(Data);

    protected override void OnCreated() => ItemButton.OnClick.AddListener(OnItemButtonClick);
}
