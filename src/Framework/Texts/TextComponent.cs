using Zelk.Texts;

namespace GameFramework;

/// <summary>Gives the label on its object a text by id; without an id the label is left to others.</summary>
public sealed class TextComponent : Component
{
    [Authored] public int textID;

    protected override void OnStarted()
    {
        if (textID != 0 && GetComponent<Label>() is { } label) TextSystem.SetText(label, textID);
    }
}
