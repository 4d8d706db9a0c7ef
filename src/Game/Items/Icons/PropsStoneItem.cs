/*
 * Draws a gem by letting the count item refresh first and then writing its own level and full
 * amount over the result.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>A gem with its level and its amount.</summary>
public class PropsStoneItem : PropsCountItem
{
    // Lies on a badge, its parent.
    private Label levelText = null!;

    public new PropsStoneData? Data { get => base.Data as PropsStoneData; set => Show(value); }

    public override void Refresh()
    {
        base.Refresh();
        IconImage.Enabled = Data != null;
        if (Data is not { } data) return;
        // Replaces the short form that base.Refresh wrote, so 1200 gems read 1200 and not 1.2K.
        CountText?.SetText($"{data.count}");
        levelText.SetText($"Lv:{data.PropsTableData.Level}");
    }

    public void SetLevelVisible(bool visible) => levelText.SceneObject.Parent!.SetActive(visible);

    public void SetCountVisible(bool visible)
    {
        if (CountText != null) CountText.Enabled = visible;
    }
}
