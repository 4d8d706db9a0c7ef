/*
 * Describes the ring that was selected when the screen opened, and offers its next steps. OnShow
 * stores it in gameData, and Refresh redraws it after ring, bag and language changes. An active
 * ring shows its present level and stars, an inactive one the values of its last rows. The right
 * button follows the same split: it leads to the upgrade screen, asks for activation, or leads to
 * the ring box when the cost can't be paid.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Tells all about a ring, and leads to what can be done with it: awakening at first, then its levels and stars.</summary>
public sealed class MagicRingTips : BaseUI
{
    /// <summary>
    /// Stands in the remark of an inactive ring's title when the level or star count is 0.
    /// </summary>
    private const int None = 1120834;

    private Button mask = null!;
    private Button closeButton = null!;
    private Image ringIcon = null!;
    private Label ringName = null!;
    private SceneObject starParent = null!;
    private Label upgradeAttrTitle = null!;
    private Label attrTemplate = null!;
    private Label starAttrTitle = null!;
    private Label starAttr = null!;
    private Label specialAttrTitle = null!;
    private Label specialAttr = null!;
    private Button operateButtonLeft = null!;
    private Button operateButtonRight = null!;
    private Label buttonTextLeft = null!;
    private Label buttonTextRight = null!;
    private Label upStarCondition = null!;
    private Label unlockItemCount = null!;
    private Image unlockItemIcon = null!;
    private Label unlockCondition = null!;
    private Label completeText = null!;
    private SceneObject strengthRedDot = null!;
    private SceneObject starUpRedDot = null!;
    private Label[] upgradeAttrList = [];
    private MagicRingGameData? gameData;

    public override void OnCreate()
    {
        mask.OnClick.AddListener(Close);
        closeButton.OnClick.AddListener(Close);
        operateButtonLeft.OnClick.AddListener(OnClickButtonLeft);
        operateButtonRight.OnClick.AddListener(OnClickButtonRight);
        // A function and not a value, as no ring is chosen yet on creation; it gives 0 until there
        // is one.
        unlockItemIcon.ExplainItem(() => gameData?.BasicTableData.Cost.id ?? 0);
        // The template is itself the first of the three rows, so it must stay usable and is not
        // hidden after cloning.
        upgradeAttrList = [attrTemplate, Another(), Another()];
        MagicRingModel.Event_OnUpdateRingInfo += Refresh;
        BagModel.Event_OnPropsCountChanged += (_, _, _) => Refresh();

        Label Another() => attrTemplate.SceneObject.Clone(attrTemplate.Transform.Parent).GetComponent<Label>()!;
    }

    public override void OnShow()
    {
        // Taken once per showing, so a later change of the selection leaves the ring in view as it
        // is.
        gameData = MagicRingModel.CurSelectRing;
        Refresh();
    }

    public override void OnLanguageChange() => Refresh();

    private void Refresh()
    {
        // The events also come while the screen is hidden or before it ever had a ring. Star rows
        // are needed because the inactive panel reads the last one.
        if (!SceneObject.IsActive || gameData is not { } ring || ring.StarTableDatas.Count == 0) return;
        ringName.Text = ring.Name;
        ringIcon.Sprite = SpriteAtlasSystem.GetMagicRing(ring.ID);
        starParent.SetActive(ring.IsActive);
        starParent.ShowStars(ring.StarLevel);
        TextSystem.SetText(specialAttrTitle, 1120504);
        if (ring.IsActive) SetActivePanel(ring);
        else SetInActivePanel(ring);
        // True just when both buttons of an active ring are hidden, since nothing is left to
        // raise.
        completeText.Enabled = ring is { IsActive: true, IsMaxLevel: true, IsMaxStarLevel: true };
        // Follows the right button, which upgrades an active ring and activates an inactive one.
        strengthRedDot.SetActive(ring.IsActive ? ring.CanRise : ring.CanActivate);
        starUpRedDot.SetActive(ring.IsActive && ring.CanRaiseStar);
    }

    private void SetActivePanel(MagicRingGameData ring)
    {
        if (ring.StarRow is not { } star) return;
        SetAttr(ring, ring.Level, ring.StarLevel);
        starAttr.Text = MagicRingGameData.DescribeStar(star, ring.BuffActivationCount);
        specialAttr.Text = MagicRingGameData.DescribeGift(star, ring.BuffActivationCount);
        operateButtonLeft.SceneObject.SetActive(!ring.IsMaxStarLevel);
        operateButtonRight.SceneObject.SetActive(!ring.IsMaxLevel);
        TextSystem.SetText(buttonTextLeft, 1120605);
        TextSystem.SetText(buttonTextRight, 1120701);
        // An active ring has no activation cost or condition left to show.
        unlockItemCount.SceneObject.Parent!.SetActive(false);
        unlockCondition.Enabled = false;
        // Tells that the level is what holds back the next star: with a RingBreak of 20 it shows
        // at level 19 and goes at level 20.
        upStarCondition.Enabled = !ring.IsMaxStarLevel && ring.Level < star.RingBreak;
        upStarCondition.Text = TextSystem.Format(1120606, star.RingBreak);
    }

    // Shows what the ring may become.
    private void SetInActivePanel(MagicRingGameData ring)
    {
        var star = ring.StarTableDatas[^1];
        // The last upgrade row gives the highest level on show, so there must be at least one.
        // Both numbers are used as indexes in SetAttr, so BuffLevel has to be a position in
        // StarTableDatas.
        SetAttr(ring, ring.UpgradeTableDatas[^1].RingLevel, star.BuffLevel);
        starAttr.Text = MagicRingGameData.DescribeStar(star, star.MaxValidTime);
        specialAttr.Text = MagicRingGameData.DescribeGift(star, 0);
        var cost = ring.BasicTableData.Cost;
        cost.ShowOn(unlockItemIcon, unlockItemCount);
        // The caption must agree with OnClickButtonRight, which tests the same cost to choose
        // between activating and going to the ring box.
        TextSystem.SetText(buttonTextRight, RingCosts.IsEnough(cost) ? 1120836 : 1120837);
        operateButtonLeft.SceneObject.SetActive(false);
        upStarCondition.Enabled = false;
        var (condition, isMet) = GotoTargetFunction.GetCoditionData((ConditionType)ring.BasicTableData.ActivationType, ring.BasicTableData.ActivationNum);
        // An unmet condition leaves only its text. Once it is met the cost appears, and the button
        // with it if the cost can be paid or, failing that, if the ring box can be reached.
        operateButtonRight.SceneObject.SetActive(isMet && (RingCosts.IsEnough(cost) || GotoTargetFunction.CanGoto(ModuleName.RingBox)));
        unlockItemCount.SceneObject.Parent!.SetActive(isMet);
        unlockCondition.Enabled = !isMet;
        unlockCondition.Text = condition;
    }

    private void SetAttr(MagicRingGameData ring, int level, int starLevel)
    {
        upgradeAttrTitle.Text = TitleOf(ring, 1120828, TextSystem.GetText(level > 0 ? 1120829 : None));
        starAttrTitle.Text = TitleOf(ring, 1120835, starLevel > 0 ? TextSystem.Format(1120830, starLevel) : TextSystem.GetText(None));
        // Level and stars are direct indexes, so the first row of each table is for 0.
        var row = ring.UpgradeTableDatas[level];
        var star = ring.StarTableDatas[starLevel];
        // The character attributes win when present, else the pet's are used. The percentages come
        // from the same side, so that position i means the same attribute in both arrays.
        var (attributes, percents) = row.CharacterBasicAttr != null ? (row.CharacterBasicAttr, star.RingAttrPer) : (row.PetBasicAttr, star.PetAttrPer);
        for (var i = 0; i < upgradeAttrList.Length; i++)
        {
            // A missing array makes the comparison false, so its row is hidden instead of
            // throwing. With 2 attributes the third row goes.
            var attribute = i < attributes?.Length ? AttributeData.GetOne(attributes[i].id, attributes[i].value) : null;
            upgradeAttrList[i].SceneObject.SetActive(attribute != null);
            // An attribute without a percentage shows +0%.
            var percent = i < percents?.Length ? AttributeData.GetOne(percents[i].id, percents[i].value) : null;
            upgradeAttrList[i].Text = $"{attribute?.displayName}:{attribute?.value}<color=#1FD8A1>(+{percent?.ValueText ?? "0%"})</color>";
        }
    }

    /// <summary>
    /// The remark says which level or stars a preview stands for; an active ring shows its present
    /// values and needs none.
    /// </summary>
    private static string TitleOf(MagicRingGameData ring, int textID, string remark) =>
        ring.IsActive ? TextSystem.GetText(textID) : $"{TextSystem.GetText(textID)}(<color=#FFBE4B>{remark}</color>)";

    private void OnClickButtonLeft()
    {
        Close();
        GotoTargetFunction.GotoByFunction(ModuleName.RingUpStar);
    }

    private void OnClickButtonRight()
    {
        if (gameData is not { } ring) return;
        if (ring.IsActive)
        {
            Close();
            GotoTargetFunction.GotoByFunction(ModuleName.RingUpgrade);
        }
        else if (RingCosts.IsEnough(ring.BasicTableData.Cost))
        {
            // The answer only plays a sound here; redrawing is left to the model's events, which
            // call Refresh.
            NetworkSystem.Send(new RingActiveReq { RingId = ring.ID }, static data =>
            {
                if (data.IsGranted()) SoundSystem.PlayOneShot("Jingle_Reward");
            });
        }
        else
        {
            Close();
            // The book is hidden as well before going to the ring box; the other ways leave it as
            // it is.
            if (UISystem.Get<MagicRingBookUI>() is { } book) UISystem.Hide(book);
            GotoTargetFunction.GotoByFunction(ModuleName.RingBox);
        }
    }
}
