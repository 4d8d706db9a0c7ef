/*
 * Shows what a hero gains at one level, and whether that level is reached. Init writes the gain
 * and its colour, then leaves the lock marks to UpdateUI, which compares the hero's level with the
 * stored gain.
 */
using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What a level of a hero brings.</summary>
public sealed class HeroGrowItem : ListViewItem
{
    private static readonly Color Reached = ColorUtil.ToColor("#FFBE4B");
    private static readonly Color Ahead = ColorUtil.ToColor("#B7AEDD");

    private Label attrText = null!;
    private Label unlockLevelText = null!;
    private Image allHeroFlagImg = null!;
    private SceneObject objUnlock = null!;
    private SceneObject objUnlockBg = null!;
    private SceneObject objLockBg = null!;
    private HeroUpgradeAttr? curAttrData;

    public void Init(HeroUpgradeAttr attrData, int heroLevel)
    {
        curAttrData = attrData;
        // An attribute that GetOne does not find leaves the text empty.
        attrText.Text = AttributeData.GetOne(attrData.ID, attrData.Value) is { } attribute ? AttributeText.Plus(attribute.displayName, attribute.ValueText) : "";
        attrText.Color = heroLevel < attrData.Level ? Ahead : Reached;
        allHeroFlagImg.SceneObject.SetActive(attrData.AllHero);
        unlockLevelText.SetText($"Lv:{attrData.Level}");
        UpdateUI(heroLevel);
    }

    public void UpdateUI(int heroLevel)
    {
        // Reaching the exact level counts: at level 10 a gain of level 10 is no longer ahead.
        // Before Init the comparison with null is false, so the row would look reached.
        var isAhead = heroLevel < curAttrData?.Level;
        objUnlock.SetActive(isAhead);
        objUnlockBg.SetActive(isAhead);
        objLockBg.SetActive(!isAhead);
    }
}
