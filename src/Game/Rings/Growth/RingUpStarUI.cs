/*
 * Sets a ring's present star row beside the next one and asks for the next star. The base class
 * calls Show with the ring on opening and after updates, and Show draws both rows, the costs and
 * the red dot. A tap checks the two costs and then the level, and only then sends the request
 * through Grow.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Raises a ring's stars, which strengthen its attributes and its gift.</summary>
public sealed class RingUpStarUI : RingGrowthUI
{
    private const int NeedsLevel = 1907006;

    private SceneObject starParent = null!;
    private SceneObject upStarAttrParent = null!;
    private Label curSpecialAttr = null!;
    private Image specialArrow = null!;
    private Label nextSpecialAttr = null!;
    private Image costItemIcon1 = null!;
    private Image costItemIcon2 = null!;
    private Label costItemCount1 = null!;
    private Label costItemCount2 = null!;
    private Button upStarButton = null!;
    private Label maxStarLevelTips = null!;
    private SceneObject upStarRedDot = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        upStarButton.OnClick.AddListener(OnClickUpStarButton);
        // Read anew through the function, since the costs change with the ring and its stars; 0
        // when there is no row.
        costItemIcon1.ExplainItem(() => Ring?.StarRow?.RingCost1.id ?? 0);
        costItemIcon2.ExplainItem(() => Ring?.StarRow?.RingCost2.id ?? 0);
    }

    protected override void Show(MagicRingGameData ring)
    {
        if (ring.StarRow is not { } row) return;
        // The last star has no row after it. The null keeps the index in range and hides the
        // arrow, the next gift, the costs and the button below.
        var next = ring.IsMaxStarLevel ? null : ring.StarTableDatas[ring.StarLevel + 1];
        starParent.ShowStars(ring.StarLevel);
        upStarAttrParent.ShowAttributes(AttributesOf(row), next == null ? null : AttributesOf(next));
        curSpecialAttr.Text = MagicRingGameData.DescribeGift(row, ring.BuffActivationCount);
        specialArrow.SceneObject.SetActive(next != null);
        nextSpecialAttr.SceneObject.Parent!.SetActive(next != null);
        if (next != null) nextSpecialAttr.Text = MagicRingGameData.DescribeGift(next, ring.BuffActivationCount);
        upStarButton.SceneObject.SetActive(next != null);
        costItemCount1.SceneObject.Parent!.SetActive(next != null);
        costItemCount2.SceneObject.Parent!.SetActive(next != null);
        maxStarLevelTips.Enabled = next == null;
        // The price of a step stands in the row the ring leaves, not in the one it reaches.
        row.RingCost1.ShowOn(costItemIcon1, costItemCount1);
        row.RingCost2.ShowOn(costItemIcon2, costItemCount2);
        upStarRedDot.SetActive(ring.CanRaiseStar);
    }

    private void OnClickUpStarButton()
    {
        if (Ring is not { StarRow: { } row } ring) return;
        // The order decides the tip: when both costs are short, only the one for RingCost2 shows.
        if (!RingCosts.IsEnough(row.RingCost2)) TipsUIManager.ShowPropsNotEnoughTips(row.RingCost2.id);
        else if (!RingCosts.IsEnough(row.RingCost1)) TipsUIManager.ShowPropsNotEnoughTips(row.RingCost1.id);
        else if (ring.Level < row.RingBreak) TipsUIManager.Show(TextSystem.Format(NeedsLevel, row.RingBreak));
        else Grow(new RingStarLvUpReq { RingId = ring.ID });
    }

    /// <summary>
    /// The pet percentages serve only when the ring ones are missing. If both are, the result is
    /// null and ShowAttributes hides its rows.
    /// </summary>
    private static IDIntValue[]? AttributesOf(RingStarTableData row) => row.RingAttrPer ?? row.PetAttrPer;
}
