/*
 * Shows what a hero gains at one star, either a skill or an attribute. Init gets the gain and the
 * table row of the same star from HeroGrowUI, and sets every part anew because rows are filled
 * again for other stars.
 */
using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What a star of a hero brings: an attribute or a skill.</summary>
public sealed class HeroUpgradeItem : ListViewItem
{
    private static readonly Color Reached = ColorUtil.ToColor("#FFBE4B");
    private static readonly Color Ahead = ColorUtil.ToColor("#B7AEDD");

    private SceneObject allHeroFlagObj = null!;
    private SceneObject starObjParent = null!;
    private Label attrValue = null!;
    private Image skillIcon = null!;
    private SceneObject objUnlock = null!;

    public void Init(HeroUpgradeAttr curAttrData, Hero_Upgrade upgradeTableData, int starLevel)
    {
        allHeroFlagObj.SetActive(curAttrData.AllHero);
        // A skill is looked up only when the gain has no attribute ID. If none is found, the
        // attribute branch runs and leaves the text empty when GetOne finds nothing either.
        var skill = curAttrData.ID == 0 ? TableDataSystem.GetSingleSkillTableData(upgradeTableData.UnlockSkill) : null;
        skillIcon.Enabled = skill != null;
        if (skill != null)
        {
            skillIcon.Sprite = SpriteAtlasSystem.GetSkill(skill.ID);
            attrValue.Text = $"{TextSystem.GetText(skill.Name)}: {TextSystem.GetText(skill.Des)}";
        }
        else
        {
            attrValue.Text = AttributeData.GetOne(curAttrData.ID, curAttrData.Value) is { } attribute ? AttributeText.Plus(attribute.displayName, attribute.ValueText) : "";
        }
        starObjParent.ShowFirst(upgradeTableData.Level);
        // The star just reached counts as gained: with 3 stars, row 3 is lit and row 4 is ahead.
        var isAhead = starLevel < upgradeTableData.Level;
        attrValue.Color = isAhead ? Ahead : Reached;
        objUnlock.SetActive(isAhead);
    }
}
