using Zelk.Texts;

namespace GameFramework;

/// <summary>Gives the label on its object a text by id; without an id the label is left to others.</summary>
public sealed class TextComponent : Component
{
    [Authored] public int textID;

    protected override void OnCreated()
    {
        if (textID == 0 || GetComponent<Label>() is not { } label) return;
        // Whoever wrote into it before it was ever shown has the last word.
        if (label.Text.Length == 0 || label.Text == TextSystem.GetText(textID)) TextSystem.SetText(label, textID);
    }
}
