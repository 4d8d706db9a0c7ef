/*
 * Runs the hero growth page, where a toggle picks between levels and stars. OnShow chooses the
 * hero and remembers their HP and attack; RefreshHeroUI redraws everything from heroGameData and
 * isUpgrade and ends with the cost panel. A press on the button goes through OnUpgradeHero to the
 * server, and the reply first updates HeroModel, then ShowResult redraws the page and lets the
 * gains rise. OnShow must have found a hero before the other methods can read heroGameData.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Raises a hero's level on one page and their stars on the other, and says what each step brings.</summary>
public sealed partial class HeroGrowUI : BaseUI
{
    private const float PreviewScale = 0.84f;
    private const float FootDistance = 47;
    private const float GainStart = 50;
    private const float GainEnd = 90;

    private Label nameText = null!;
    private Label heroLevelText = null!;
    private Image skillIcon = null!;
    private Button skillButton = null!;
    private AttackBar attackBar = null!;
    private HPBar HPBar = null!;
    private ToggleButton upgradeToggle = null!;
    private ToggleButton starUpToggle = null!;
    private SceneObject upgradeLevelPanel = null!;
    private SceneObject upStarPanel = null!;
    private SceneObject starParent = null!;
    private Label attackAddText = null!;
    private Label upAddText = null!;
    private Button detailButton = null!;
    private Button skinButton = null!;
    private ListView scrollViewGrow = null!;
    private ListView scrollViewUpgrade = null!;
    private Button closeButton = null!;
    private RawImage heroInUIImage = null!;
    private HeroGameData heroGameData = null!;
    private bool isUpgrade = true;
    /// <summary>
    /// The HP and attack last shown, against which ShowGain measures the next gain.
    /// </summary>
    private long curHpValue;
    private long curAttackValue;
    private bool wasPreviewVisible;

    /// <summary>
    /// Looked up at each use, so the lists follow heroGameData; a hero without a table gives an
    /// empty list.
    /// </summary>
    private IReadOnlyList<HeroUpgradeAttr> LevelGains => TableDataSystem.GetHeroGrowAttr(heroGameData.BasicTableData.GrowID) ?? [];

    private IReadOnlyList<HeroUpgradeAttr> StarGains => TableDataSystem.GetHeroUpgradeAttr(heroGameData.BasicTableData.StarID) ?? [];

    /// <summary>Opens the page of stars.</summary>
    public static void ShowStars() => UISystem.Show<HeroGrowUI>()?.starUpToggle.IsOn = true;

    public override void OnCreate()
    {
        heroInUIImage.TurnHeroByFinger();
        detailButton.OnClick.AddListener(static () => UISystem.Show<HeroDetailUI>());
        // Heroes have no other clothes yet.
        skinButton.SceneObject.SetActive(false);
        scrollViewGrow.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<HeroGrowItem>()!.Init(LevelGains[index], heroGameData.Level);
        // The gain and the table row are matched by index alone, so both lists must keep the same
        // order and length.
        scrollViewUpgrade.Event_OnRefreshScrollViewItem += (row, index) =>
            row.GetComponent<HeroUpgradeItem>()!.Init(StarGains[index], heroGameData.GetAllUpgradeTableData()[index], heroGameData.StarLevel);
        commonButton.OnClick.AddListener(OnUpgradeHero);
        upgradeToggle.onValueChanged.AddListener(OnChangeUpgradePage);
        starUpToggle.onValueChanged.AddListener(OnChangeUpStarPage);
        // The hero is read at the click and not when the listener is added, as OnCreate runs
        // before OnShow has chosen one.
        skillButton.OnClick.AddListener(() => SmallTips.SetSkillInfo(heroGameData.SkillID, skillIcon.Rect));
        closeButton.OnClick.AddListener(Close);
        commonNeedItemImg.GetComponent<Button>()?.OnClick.AddListener(() => SmallTips.SetPropsInfo(shownItem, commonNeedItemImg.Rect));
    }

    public override void OnShow()
    {
        TopBars.ShowMoney();
        // Taken before the preview is shown, so that OnHide can put the camera back as it was.
        wasPreviewVisible = HeroInUI.instance?.IsCameraVisible ?? false;
        // The hero being worked on goes before the hero in use. With neither, the rest of the page
        // is left as it was.
        if ((HeroModel.CurOperateHeroGameData ?? HeroModel.CurUseHeroGameData) is not { } hero) return;
        heroGameData = hero;
        heroInUIImage.ShowHero(PreviewScale, FootDistance);
        HeroInUI.instance?.RefreshHero(hero.ID);
        HeroInUI.instance?.RefreshWeapon(CharacterModel.WeaponID);
        attackAddText.SceneObject.SetActive(false);
        upAddText.SceneObject.SetActive(false);
        (curHpValue, curAttackValue) = (hero.HP, hero.Attack);
        // The page opens on levels. The flag is set and the page drawn here as well, since the
        // toggle may already be on and raise no event.
        isUpgrade = true;
        upgradeToggle.IsOn = true;
        RefreshHeroUI();
        ShowFirstRows();
    }

    public override void OnHide()
    {
        TopBars.Revert();
        HeroInUI.instance?.SetCameraVisible(wasPreviewVisible);
    }

    public override void OnLanguageChange() => RefreshHeroUI();

    private void RefreshHeroUI()
    {
        nameText.Text = heroGameData.Name;
        skillButton.SceneObject.SetActive(TableDataSystem.GetSingleSkillTableData(heroGameData.SkillID) != null);
        skillIcon.Sprite = SpriteAtlasSystem.GetSkill(heroGameData.SkillID);
        attackBar.RefreshText($"{heroGameData.Attack}");
        HPBar.RefreshText($"{heroGameData.HP}");
        heroLevelText.SetText($"{heroGameData.Level}");
        starParent.ShowStars(heroGameData.StarLevel);
        upgradeLevelPanel.SetActive(isUpgrade);
        upStarPanel.SetActive(!isUpgrade);
        // Only the list of the page in view is refreshed; the other is filled when its toggle is
        // turned on.
        if (isUpgrade) scrollViewGrow.Refresh(LevelGains.Count, true);
        else scrollViewUpgrade.Refresh(StarGains.Count, true);
        SetCommonPanel();
    }

    private void OnChangeUpgradePage(bool value)
    {
        // Turning one toggle on may turn the other off, and only the one turned on should change
        // the page.
        if (value) ChangePage(toLevels: true);
    }

    private void OnChangeUpStarPage(bool value)
    {
        if (value) ChangePage(toLevels: false);
    }

    private void ChangePage(bool toLevels)
    {
        // Must come before the redraw, which reads it to choose the panel, the list and the cost.
        isUpgrade = toLevels;
        RefreshHeroUI();
        ShowFirstRows();
    }

    private void ShowFirstRows() => (isUpgrade ? scrollViewGrow : scrollViewUpgrade).MoveToTargetPosition(0, true);

    private void OnUpgradeHero()
    {
        // The module lock concerns stars only; levels go straight on to the costs.
        if (!isUpgrade && ModuleUnlockSystem.IsModuleLockedAndTips(ModuleName.HeroUpStar)) return;
        // The checks run in order and the first that fails gives its tip. Both pages need the
        // material, but only a level also needs gold and a hero below the player's own level: at
        // player level 20, a hero of level 20 is refused.
        if (!GameDataUtil.CheckPropsIsEnough(needMatID, needMatCount)) TipsUIManager.ShowPropsNotEnoughTips(needMatID);
        else if (!isUpgrade) NetworkSystem.Send(new HeroStarLvUpReq { Id = heroGameData.ID }, UpStarResult);
        else if (UserInfoModel.Gold < heroGameData.GetGrowTableDataByLevel(heroGameData.Level)?.CostCoin) TipsUIManager.ShowPropsNotEnoughTips((int)Currency.Gold);
        else if (heroGameData.Level >= UserInfoModel.Level) TipsUIManager.ShowTipsByCodeType((int)ErrorCode.HeroLvPassUserLv);
        else NetworkSystem.Send(new HeroLvUpReq { Id = heroGameData.ID }, UpgradeResult);
    }

    private void UpgradeResult(NetworkGameData data)
    {
        // The model takes the new level before ShowResult, which reads the HP and attack to show.
        // The var pattern always matches and only names the reply.
        if (data.isSucceed && data.Message<HeroLvUpResp>() is var reply && HeroModel.GetHero(reply.Id) is { } hero) HeroModel.UpgradeHero(hero, reply.Level);
        ShowResult(data);
    }

    private void UpStarResult(NetworkGameData data)
    {
        // The reply carries the star and the count of small steps, as a small step can leave the
        // star unchanged.
        if (data.isSucceed && data.Message<HeroStarLvUpResp>() is var reply && HeroModel.GetHero(reply.Id) is { } hero)
            HeroModel.UpStarHero(hero, reply.StarLv, reply.StarLvUpCount);
        ShowResult(data);
    }

    private void ShowResult(NetworkGameData data)
    {
        // A refused reply ends here, with no sound, redraw or gain.
        if (!data.IsGranted()) return;
        SoundSystem.PlayOneShot("UI_Upgrade");
        RefreshHeroUI();
        ShowGain(upAddText, heroGameData.HP, ref curHpValue);
        ShowGain(attackAddText, heroGameData.Attack, ref curAttackValue);
    }

    // The gain rises beside the value and is gone.
    private static void ShowGain(Label label, long value, ref long shown)
    {
        // A value that did not change shows nothing. Otherwise the new value becomes the base for
        // the next gain: from 100 to 120 shows +20, and then 150 shows +30.
        if (value == shown) return;
        label.SetText($"+{value - shown}");
        shown = value;
        // The earlier rise is stopped first, or two would move the same label and the older one
        // would hide it midway.
        Tweening.Kill(label);
        label.Rect.AnchoredPosition = label.Rect.AnchoredPosition with { Y = GainStart };
        label.SceneObject.SetActive(true);
        // Moves only Y, from 50 to 90, and hides the label at the end. For ties the tween to the
        // label, so that Kill can find it.
        Tweening.To(() => label.Rect.AnchoredPosition.Y, y => label.Rect.AnchoredPosition = label.Rect.AnchoredPosition with { Y = y }, GainEnd, 1)
            .Ease(Ease.OutCubic).For(label).OnEnd(() => label.SceneObject.SetActive(false));
    }
}
