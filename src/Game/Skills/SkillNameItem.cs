/*
 * Adds a name to the skill's picture; a tap raises the event declared here, not the base class's
 * event that it hides.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>A skill with its name.</summary>
public class SkillNameItem : SkillBasicItem
{
    private Label nameText = null!;

    public new event Action<SkillNameItem>? Event_OnClick;

    public override void Refresh()
    {
        // The base sets TableData, so it goes first.
        base.Refresh();
        if (TableData != null) nameText.Text = TextSystem.GetText(TableData.Name);
    }

    public override void OnItemButtonClick() => Event_OnClick.Raise(this);
}
