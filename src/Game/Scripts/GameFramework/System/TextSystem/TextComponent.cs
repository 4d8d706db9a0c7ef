using Zelk.Texts;

namespace GameFramework;

/// <summary>Gives the label on its object a text by id.</summary>
public sealed class TextComponent : Component
{
    [Authored] public int textID;

    protected override void OnStarted()
    {
        if (GetComponent<Label>() is { } label) TextSystem.SetText(label, textID);
    }
}
