/*
 * Fills one row of the wheel's result panel with a won skill, using the table row of the level it
 * reaches for name, text and level.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>A skill that the wheel has raised.</summary>
public sealed class MowWheelAwardSkillItem : BindableBehaviour
{
    private const int LevelText = 1060021;

    private SceneObject normalBg = null!;
    private SceneObject superBg = null!;
    private MowItemIconSkill itemIconSkill = null!;
    private Label skillName = null!;
    private Label skillDes = null!;
    private Label skillLevel = null!;

    [Authored] public Color NormalColor { get; set; } = ColorUtil.ToColor("#8EAFD7");

    [Authored] public Color SuperColor { get; set; } = ColorUtil.ToColor("#D3AFE9");

    public void OnInit(MowSkillItemData skillItemData)
    {
        itemIconSkill.OnInit(skillItemData);
        // The wheel fills the row before it upgrades the skill, so NextLevel is the level about to
        // be reached. Without a table row only the icon changes.
        if (ToolsUtil.GetMowSkillFromGroupAndLevel(skillItemData.SkillGroupId, skillItemData.NextLevel) is not { } row) return;
        skillName.Text = TextSystem.GetText(row.Name);
        skillDes.Text = TextSystem.GetText(row.Des);
        skillLevel.Text = TextSystem.Format(LevelText, skillItemData.NextLevel);
        var isSuper = skillItemData.NextLevel == ConstManager.SuperWeaponMaxLevel;
        superBg.SetActive(isSuper);
        normalBg.SetActive(!isSuper);
        skillDes.Color = isSuper ? SuperColor : NormalColor;
    }
}
