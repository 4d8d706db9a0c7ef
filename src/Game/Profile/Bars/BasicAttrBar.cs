/*
 * Shows one attribute's name and its signed change. The caller sets Data first and then calls
 * Refresh, since setting alone redraws nothing.
 */
using System.Globalization;
using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Texts;

namespace GameFramework;

/// <summary>An attribute that something gives or takes.</summary>
public sealed class BasicAttrBar : BindableBehaviour
{
    private Label attrValueText = null!;
    private Label attrNameText = null!;
    private Image? attrIcon;
    private AttributeData? data;

    /// <summary>What shows from the next refresh on.</summary>
    public AttributeData? Data { get => data; set => data = value ?? data; }

    public void Refresh(bool isAdd)
    {
        if (data is not { } shown) return;
        attrNameText.Text = shown.displayName;
        // Zero percentages come first and carry no sign. An added percentValue of 0.125 reads
        // "+12.50 %", while a flat zero still gets its sign.
        attrValueText.Text = (shown.isPercent, isAdd, shown.value) switch
        {
            (true, true, 0) => "0%",
            (true, false, 0) => "0",
            (true, true, _) => "+" + shown.percentValue.ToString("P", CultureInfo.InvariantCulture),
            (true, false, _) => "-" + shown.percentValue.ToString("P2", CultureInfo.InvariantCulture),
            (false, _, var value) => (isAdd ? "+" : "-") + value,
        };
    }

    public void SetIcon(Sprite? sprite)
    {
        if (attrIcon != null) attrIcon.Sprite = sprite;
    }
}
