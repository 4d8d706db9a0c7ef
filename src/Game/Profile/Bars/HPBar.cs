/*
 * Writes a hero's health to a label, from a number or from text the caller has formatted.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>A hero's health.</summary>
public sealed class HPBar : BindableBehaviour
{
    private Label hpValueText = null!;

    public void RefreshText(float value) => hpValueText.SetText($"{value}");

    public void RefreshText(string value) => hpValueText.Text = value;
}
