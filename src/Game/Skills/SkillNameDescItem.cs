using Zelk.Texts;

namespace GameFramework;

/// <summary>A skill with its name and what it does.</summary>
public class SkillNameDescItem : SkillNameItem
{
    private Label descText = null!;

    public new event Action<SkillNameDescItem>? Event_OnClick;

    public override void Refresh()
    {
        base.Refresh();
        if (TableData != null) descText.Text = TextSystem.GetText(TableData.Des);
    }

    public override void OnItemButtonClick() => Event_OnClick.Raise(this);
}
