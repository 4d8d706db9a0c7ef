using Zelk.Texts;

namespace GameFramework;

/// <summary>An item in the bag: equipment with its level, everything else with its exact amount. The bag itself answers taps.</summary>
public class PropsBagItem : PropsCountItem
{
    // Lies on a badge, its parent.
    private Label levelText = null!;

    public PropsBagItem() => IgnoreSmallTips = true;

    public new PropsBagData? Data { get => base.Data as PropsBagData; set => Show(value); }

    public override void Refresh()
    {
        base.Refresh();
        if (Data is not { } data) return;
        var isEquip = data.PropType == ItemType.Equip;
        SetLevelVisible(isEquip);
        SetCountVisible(!isEquip && data.count != 0);
        if (isEquip) levelText.SetText($"Lv:{data.Level}");
        else CountText?.SetText($"{data.count}");
    }

    public void SetLevelVisible(bool visible) => levelText.SceneObject.Parent!.SetActive(visible);

    public void SetCountVisible(bool visible) => CountText?.SceneObject.SetActive(visible);
}
