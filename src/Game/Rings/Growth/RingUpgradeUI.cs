/*
 * Lets a ring gather experience and then break through to its next level. CanBreak switches
 * between the two steps: while it is false the strengthening buttons and their costs show, and
 * once it is true the breakthrough button and its cost take their place. At the last level neither
 * is shown. A tap checks the cost and sends its request through the base's Grow, which redraws the
 * screen when the request is granted.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Strengthens a ring until it can break through to its next level.</summary>
public sealed class RingUpgradeUI : RingGrowthUI
{
    private const float ProgressSeconds = 0.5f;

    private Label curLevel = null!;
    private Image arrowLevel = null!;
    private Label nextLevel = null!;
    private SceneObject upgradeAttrParent = null!;
    private Slider expProgress = null!;
    private Label expProgressText = null!;
    private Image currencyIcon = null!;
    private Image strengthItemIcon = null!;
    private Image upgradeItemIcon = null!;
    private Label currencyCount = null!;
    private Label strengthItemCount = null!;
    private Label upgradeItemCount = null!;
    private Button strengthOnceButton = null!;
    private Button strengthManyButton = null!;
    private Button upgradeButton = null!;
    private Label maxLevelTips = null!;
    private SceneObject redDot1 = null!;
    private SceneObject redDot10 = null!;
    private SceneObject redDotUpgrade = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        // The request is built before Strengthen checks anything, so a ring must already be set
        // when the button is tapped.
        strengthOnceButton.OnClick.AddListener(() => Strengthen(new RingLvUpReq { RingId = Ring!.ID }));
        strengthManyButton.OnClick.AddListener(() => Strengthen(new RingAddExpMaxReq { RingId = Ring!.ID }));
        upgradeButton.OnClick.AddListener(OnUpgrade);
        currencyIcon.ExplainItem(static () => (int)Currency.Gold);
        strengthItemIcon.ExplainItem(() => Ring?.UpgradeRow?.CostProp.id ?? 0);
        upgradeItemIcon.ExplainItem(() => Ring?.UpgradeRow?.BreakCost.id ?? 0);
    }

    protected override void Show(MagicRingGameData ring)
    {
        if (ring.UpgradeRow is not { } row) return;
        curLevel.SetText($"{ring.Level}");
        nextLevel.SetText($"{ring.Level + 1}");
        arrowLevel.SceneObject.SetActive(!ring.IsMaxLevel);
        nextLevel.SceneObject.SetActive(!ring.IsMaxLevel);
        // Only below the last level is there a next row to index.
        upgradeAttrParent.ShowAttributes(AttributesOf(row), ring.IsMaxLevel ? null : AttributesOf(ring.UpgradeTableDatas[ring.Level + 1]));
        if (!ring.IsMaxLevel) ShowProgress(ring, row);
        RefreshCostItem(ring, row);
        // Split by CanBreak just as the buttons are, so a mark never calls for a step whose button
        // is hidden.
        var canStrengthen = !ring.CanBreak && ring.CanStrengthen;
        redDot1.SetActive(canStrengthen);
        redDot10.SetActive(canStrengthen);
        redDotUpgrade.SetActive(ring.CanBreak && ring.CanBreakThrough);
    }

    // It fills up slowly, but a new level begins at once.
    private void ShowProgress(MagicRingGameData ring, RingUpgradeTableData row)
    {
        // A fill still running would go on writing its old values to the slider.
        Tweening.Kill(expProgress);
        // With 30 of 120 the bar stands at 0.25; without the cast the whole-number division would
        // give 0. A NeedExp of 0 counts as full and is never divided by.
        var target = row.NeedExp > 0 ? (float)ring.BreakExp / row.NeedExp : 1;
        // From 0.25 to 0.5 it glides; from 0.9 down to 0.1 it jumps, so the bar never runs
        // backwards.
        if (expProgress.Value < target) Tweening.To(() => expProgress.Value, value => expProgress.Value = value, target, ProgressSeconds).For(expProgress);
        else expProgress.Value = target;
        expProgressText.SetText($"{ring.BreakExp}/{row.NeedExp}");
    }

    private void RefreshCostItem(MagicRingGameData ring, RingUpgradeTableData row)
    {
        // At most one of the two is true, and neither at the last level, where the tip takes the
        // place of bar, buttons and costs.
        var (strengthens, breaks) = (!ring.IsMaxLevel && !ring.CanBreak, !ring.IsMaxLevel && ring.CanBreak);
        maxLevelTips.Enabled = ring.IsMaxLevel;
        expProgress.SceneObject.SetActive(!ring.IsMaxLevel);
        strengthOnceButton.SceneObject.SetActive(strengthens);
        strengthManyButton.SceneObject.SetActive(strengthens);
        currencyCount.SceneObject.Parent!.SetActive(strengthens);
        strengthItemCount.SceneObject.Parent!.SetActive(strengthens);
        upgradeItemCount.SceneObject.Parent!.SetActive(breaks);
        upgradeButton.SceneObject.SetActive(breaks);
        currencyIcon.Sprite = SpriteAtlasSystem.GetProps((int)Currency.Gold);
        // Gold is compared with the amount in UserInfoModel, while the two items below go through
        // ShowOn.
        currencyCount.Text = ColorDefine.Amount(row.CostCoin, UserInfoModel.Gold >= row.CostCoin);
        row.CostProp.ShowOn(strengthItemIcon, strengthItemCount);
        row.BreakCost.ShowOn(upgradeItemIcon, upgradeItemCount);
    }

    private void Strengthen(IMessage request)
    {
        if (Ring?.UpgradeRow is not { } row) return;
        // The item is checked before the gold, so its tip wins when both are short. Strengthening
        // once or many times passes the same check, for the cost of a single step.
        if (!RingCosts.IsEnough(row.CostProp)) TipsUIManager.ShowPropsNotEnoughTips(row.CostProp.id);
        else if (UserInfoModel.Gold < row.CostCoin) TipsUIManager.ShowPropsNotEnoughTips((int)Currency.Gold);
        else Grow(request);
    }

    private void OnUpgrade()
    {
        if (Ring is not { UpgradeRow: { } row } ring) return;
        // A breakthrough takes only this item; Show offers the button once CanBreak is true.
        if (!RingCosts.IsEnough(row.BreakCost)) TipsUIManager.ShowPropsNotEnoughTips(row.BreakCost.id);
        else Grow(new RingBreakLvUpReq { RingId = ring.ID });
    }

    /// <summary>
    /// Falls back to the pet attributes; null when the row has neither, which leaves the attribute
    /// rows hidden.
    /// </summary>
    private static IDIntValue[]? AttributesOf(RingUpgradeTableData row) => row.CharacterBasicAttr ?? row.PetBasicAttr;
}
