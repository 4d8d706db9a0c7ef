/*
 * Writes an attribute's name and value into a list row; the Key of the tuple is not shown.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>An attribute with its value.</summary>
public sealed class HeroDetailItemUI : ListViewItem
{
    private Label nameText = null!;
    private Label valueText = null!;

    public void Init((string Key, string Name, string Value) data) => (nameText.Text, valueText.Text) = (data.Name, data.Value);
}
