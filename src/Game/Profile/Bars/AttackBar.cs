/*
 * Writes a hero's attack to a label, from a number or from text the caller has formatted.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>A hero's attack.</summary>
public sealed class AttackBar : BindableBehaviour
{
    private Label attackValueText = null!;

    public void RefreshText(int value) => attackValueText.SetText($"{value}");

    public void RefreshText(string value) => attackValueText.Text = value;
}
