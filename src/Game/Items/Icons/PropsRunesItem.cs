using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A rune with its name.</summary>
public class PropsRunesItem : PropsCountItem
{
    private Label nameText = null!;
    private Image selectImage = null!;

    public override void Refresh()
    {
        base.Refresh();
        if (Data is { } data) nameText.Text = data.Name;
    }

    public void SetSelected(bool selected) => selectImage.Enabled = selected;

    /// <summary>Shows it outside a box, in another quality than its own.</summary>
    public void SetNoneOutBoxQuality(int quality)
    {
        ResetQualityImage(quality);
        nameText.Color = AttributeText.Readable(ColorDefine.QualityColors.GetValueOrDefault(quality, Color.White));
    }
}
