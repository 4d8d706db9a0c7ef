/*
 * Writes an attribute's name and its two values; the name comes from the first argument, so both
 * must describe the same attribute.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>An attribute before and after a ring was strengthened.</summary>
public sealed class RingStrengthAttrItem : BindableBehaviour
{
    private Label attrName = null!;
    private Label curAttr = null!;
    private Label nextAttr = null!;

    public void Init(AttributeData attributeData, AttributeData nextAttributeData) =>
        (attrName.Text, curAttr.Text, nextAttr.Text) = (attributeData.displayName, attributeData.ValueText, nextAttributeData.ValueText);
}
