using Common.UI;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A line about an attribute of a piece, grey and with a lock until the piece has it.</summary>
public sealed class EquipInfoAttributeOne : Component
{
    private static readonly Color lockedColor = new(0.5f, 0.5f, 0.5f);

    private Label? Text_Attr;
    private SceneObject? Image_Icon;
    private OutlineShadow? outline;

    public void SetText(string value)
    {
        if (Text_Attr != null) Text_Attr.Text = value;
        SetUnlock(true);
    }

    public void SetUnlock(bool isUnlocked)
    {
        if (Text_Attr != null) Text_Attr.Color = isUnlocked ? Color.White : lockedColor;
        Image_Icon?.SetActive(!isUnlocked);
        ShowOutLine(isUnlocked);
    }

    public void ShowOutLine(bool isShown)
    {
        if (outline != null) outline.Enabled = isShown;
    }

    public float GetTextHeight() => Text_Attr?.PreferredHeight ?? 0;
}
