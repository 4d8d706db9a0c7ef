using Zelk.Texts;

namespace GameFramework;

/// <summary>An attribute and its value, side by side.</summary>
public sealed class StoveAttrItem : BindableBehaviour
{
    private Label attrNameText = null!;
    private Label attrValueText = null!;

    public void Init(AttributeData attribute) => Init(attribute.displayName, attribute.ValueText);

    /// <param name="name">What it is.</param>
    /// <param name="value">Nothing leaves the name alone in its row.</param>
    public void Init(string name, string value)
    {
        (attrNameText.Text, attrValueText.Text) = (name, value);
        attrValueText.SceneObject.SetActive(value.Length > 0);
    }

    public void Init(string name, string value, Color color)
    {
        Init(name, value);
        attrValueText.Color = color;
    }
}
