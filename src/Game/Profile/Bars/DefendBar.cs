/*
 * Writes a hero's defence to a label, from a number or from text the caller has formatted.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>A hero's defence.</summary>
public sealed class DefendBar : BindableBehaviour
{
    private Label defendValueText = null!;

    public void RefreshText(float value) => defendValueText.SetText($"{value}");

    public void RefreshText(string value) => defendValueText.Text = value;
}
