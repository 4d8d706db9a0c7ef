/*
 * Fills the part of the page that says what the next level or star costs. SetCommonPanel sets the
 * red dots, then shows either the end message or the cost of the page in view. ShowLevelCost and
 * ShowStarCost leave the item and count in needMatID and needMatCount, which the button's handler
 * checks before it sends a request, so the panel must be set again after each step.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What the next step costs, and the button that takes it. A level costs an item and gold, a star some small steps and a great one.</summary>
public sealed partial class HeroGrowUI
{
    private SceneObject commonObj = null!;
    private Label maxLevelTip = null!;
    private Slider upStarProgressSlider = null!;
    private Label upStarProgressText = null!;
    private PropsBasicItem commonPropsItem = null!;
    private Label commonNeedMatCountText = null!;
    private Label commonButtonText = null!;
    private Button commonButton = null!;
    private Label commonNeedItemTxt = null!;
    private Image commonNeedItemImg = null!;
    private SceneObject redDot = null!;
    private SceneObject levelUpRedDot = null!;
    private SceneObject starUpRedDot = null!;
    private int needMatID;
    private int needMatCount;
    /// <summary>
    /// The item whose picture stands beside the price, and whose details open at a touch: gold for
    /// a level, the material itself for a star.
    /// </summary>
    private int shownItem;

    private void SetCommonPanel()
    {
        var (canLevelUp, canStarUp) = (HeroModel.GetGeroIsCanLevelUp(heroGameData), HeroModel.GetHeroIsCanStarUp(heroGameData));
        levelUpRedDot.SetActive(canLevelUp);
        starUpRedDot.SetActive(canStarUp);
        // The tabs each have their own dot, while this one follows the page in view.
        redDot.SetActive(isUpgrade ? canLevelUp : canStarUp);
        var isAtEnd = isUpgrade ? heroGameData.IsMaxLevel : heroGameData.IsMaxStarLevel;
        commonObj.SetActive(!isAtEnd);
        maxLevelTip.Enabled = isAtEnd;
        if (isAtEnd) maxLevelTip.Text = TextSystem.GetText(isUpgrade ? 1906010 : 1090304);
        else if (isUpgrade) ShowLevelCost();
        else ShowStarCost();
    }

    private void ShowLevelCost()
    {
        // The cost of a level stands in the row of the present level, while a star's cost stands
        // in the row of the star to come. Without a row the panel keeps what it showed before.
        if (heroGameData.GetGrowTableDataByLevel(heroGameData.Level) is not { } row) return;
        (needMatID, needMatCount, shownItem) = (row.CostProp.id, row.CostProp.count, (int)Currency.Gold);
        ShowGroups(showsItem: true, showsItemCount: true, showsProgress: false);
        commonPropsItem.Data = PropsBasicData.GetOne(needMatID);
        commonNeedMatCountText.Text = OwnedOf(needMatID, needMatCount);
        commonNeedItemImg.Sprite = SpriteAtlasSystem.GetProps(shownItem);
        commonNeedItemTxt.Text = ColorDefine.Amount(row.CostCoin, UserInfoModel.Gold >= row.CostCoin);
        ShowButton(1090107, ButtonStyleType.eYellow);
    }

    private void ShowStarCost()
    {
        if (heroGameData.GetUpgradeTableDataByStar(heroGameData.StarLevel + 1) is not { } row) return;
        // Small steps come first and the great one when they are full. With an UpTime of 5, a
        // count of 3 asks for UpCost and shows the bar at 60%; a count of 5 asks for StarCost and
        // hides the bar.
        var isBreakthrough = heroGameData.UpStarCount >= row.UpTime;
        var cost = isBreakthrough ? row.StarCost : row.UpCost;
        (needMatID, needMatCount, shownItem) = (cost.id, cost.count, cost.id);
        ShowGroups(showsItem: isBreakthrough, showsItemCount: false, showsProgress: !isBreakthrough);
        commonPropsItem.Data = PropsBasicData.GetOne(needMatID);
        commonNeedItemImg.Sprite = SpriteAtlasSystem.GetProps(needMatID);
        commonNeedItemTxt.Text = OwnedOf(needMatID, needMatCount);
        upStarProgressSlider.Value = row.UpTime > 0 ? (float)heroGameData.UpStarCount / row.UpTime : 0;
        // Whole-number division cuts the rest off, so 1 of 3 reads 33%. The lower bound of 1
        // avoids a division by zero.
        upStarProgressText.SetText($"{heroGameData.UpStarCount * 100 / Math.Max(row.UpTime, 1)}%");
        ShowButton(isBreakthrough ? 1090201 : 1090200, isBreakthrough ? ButtonStyleType.eBlue : ButtonStyleType.eYellow);
    }

    private void ShowGroups(bool showsItem, bool showsItemCount, bool showsProgress)
    {
        // The parent is switched, so whatever else stands in the same group shows and hides with
        // it.
        commonPropsItem.SceneObject.Parent!.SetActive(showsItem);
        commonNeedMatCountText.SceneObject.Parent!.SetActive(showsItemCount);
        upStarProgressSlider.SceneObject.Parent!.SetActive(showsProgress);
    }

    private void ShowButton(int textID, ButtonStyleType style)
    {
        TextSystem.SetText(commonButtonText, textID);
        commonButtonText.Color = ColorDefine.ButtonTextColor(style);
        commonButton.GetComponent<Image>()!.Sprite = SpriteAtlasSystem.GetButtonByStyle(style, ButtonSizeType.eBig);
    }

    /// <summary>
    /// Writes owned over needed, such as 3/5, with only the owned part coloured by whether it is
    /// enough.
    /// </summary>
    private static string OwnedOf(int item, long needed)
    {
        var owned = GameDataUtil.GetPropsCountByID(item);
        return $"{ColorDefine.Amount(owned, owned >= needed)}/{needed}";
    }
}
