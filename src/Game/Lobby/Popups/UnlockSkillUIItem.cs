using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A new skill with its name and what it does.</summary>
public sealed class UnlockSkillUIItem : ListViewItem
{
    private Image icon = null!;
    private Label skillName = null!;
    private Label skillDesc = null!;

    public void Init(SkillTableData skill)
    {
        icon.Sprite = SpriteAtlasSystem.GetSkill(skill.ID);
        skillName.Text = TextSystem.GetText(skill.Name);
        skillDesc.Text = TextSystem.GetText(skill.Des);
    }
}
