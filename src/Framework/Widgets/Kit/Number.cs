/*
 * Writes the value to the label on Refresh; setting it alone changes no text.
 */
using Zelk.Texts;

namespace Kit.UI.Comp;

/// <summary>Shows a whole number.</summary>
public sealed class Number : BindableBehaviour
{
    private Label numberText = null!;

    [Authored] public int value { get; set; }

    public void Refresh() => numberText.SetText($"{value}");
}
