/*
 * Draws a skill's icon and level, or hides the whole object when there is no skill. Creation hides
 * icon, level and frame; OnInit then brings back the icon, while the level stays hidden until
 * OnShowLevel is called.
 */
using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A skill of the survival mode as an icon, with its level where somebody asks for it.</summary>
public sealed class MowItemIconSkill : BindableBehaviour
{
    private const int LevelText = 1060021;

    private Image iconSkill = null!;
    private Label level = null!;
    private Image? bgFrame;

    /// <summary>Finds the icon of a skill's row.</summary>
    public static Sprite? IconOf(MowSkillTableData row) => SpriteAtlasSystem.GetSprite(row.Icon, AtlasName.MowAtlas);

    public void OnInit(MowSkillItemData? skillItemData)
    {
        // Creation hides the icon, so it must have run before the icon is shown below; run later,
        // it would hide it again.
        EnsureCreated();
        SceneObject.SetActive(skillItemData != null);
        if (skillItemData == null) return;
        level.Text = TextSystem.Format(LevelText, skillItemData.SkillLevel);
        // Level 0 has its icon looked up as level 1, though the label still says 0.
        if (ToolsUtil.GetMowSkillFromGroupAndLevel(skillItemData.SkillGroupId, Math.Max(1, skillItemData.SkillLevel)) is not { } row)
        {
            Debug.LogError($"读取的配置数据为空，技能组ID：{skillItemData.SkillGroupId}, 技能等级：{skillItemData.SkillLevel}");
            return;
        }
        // Without a sprite the icon keeps its earlier state, and the log names the skill and the
        // icon that was sought.
        if (IconOf(row) is not { } icon)
        {
            Debug.LogError($"读取图片Sprite为空，技能组ID：{skillItemData.SkillGroupId}, 技能等级：{skillItemData.SkillLevel}, 技能图标名字：{row.Icon}");
            return;
        }
        iconSkill.Sprite = icon;
        iconSkill.SceneObject.SetActive(true);
    }

    public void OnShowLevel() => level.SceneObject.SetActive(true);

    public void OnHideLevel() => level.SceneObject.SetActive(false);

    public void OnHideIconSkill() => iconSkill.SceneObject.SetActive(false);

    /// <summary>The frame is never seen, whoever asks for it.</summary>
    public void OnShowBgFrame() => OnHideBgFrame();

    /// <summary>
    /// Not every icon has a frame, so a missing one is passed over.
    /// </summary>
    public void OnHideBgFrame() => bgFrame?.SceneObject.SetActive(false);

    protected override void OnCreated()
    {
        OnHideIconSkill();
        OnHideLevel();
        OnHideBgFrame();
    }
}
