using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>An attribute now and after the next step.</summary>
public abstract class NextAttrItem : BindableBehaviour
{
    private Image arrow = null!;
    private Label attrName = null!;
    private Label curAttrValue = null!;
    private Label nextAttrValue = null!;

    public virtual void RefreshCurAttr(int id, int value)
    {
        var attribute = AttributeData.GetOne(id, value);
        (attrName.Text, curAttrValue.Text) = (attribute?.displayName ?? "", attribute?.ValueText ?? "");
    }

    /// <param name="noneAttr">Whether there is a next step.</param>
    /// <param name="id">The attribute.</param>
    /// <param name="value">What it will be.</param>
    public void RefreshNextAttr(bool noneAttr, int id, int value)
    {
        arrow.Enabled = nextAttrValue.Enabled = noneAttr;
        if (noneAttr) nextAttrValue.Text = AttributeData.GetOne(id, value)?.ValueText ?? "";
    }
}
