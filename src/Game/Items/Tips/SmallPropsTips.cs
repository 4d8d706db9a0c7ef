using Zelk.Texts;

namespace GameFramework;

/// <summary>Explains an item.</summary>
public sealed class SmallPropsTips : ItemTips<SmallPropsTips>
{
    private PropsBasicItem propsBasicItem = null!;
    private Label propsName = null!;
    private Label propsType = null!;
    private Label countText = null!;
    private Label descText = null!;

    /// <param name="id">The item.</param>
    /// <param name="rect">The icon that was tapped.</param>
    public void ShowProps(int id, RectTransform rect)
    {
        if (ShowItem(id, propsBasicItem, propsName, propsType, countText) is { } item) descText.Text = item.Des;
        else Hide();
    }
}
