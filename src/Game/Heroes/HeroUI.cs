/*
 * Shows the hero list together with one chosen hero, their values and their buttons. HeroModel
 * holds two heroes that may differ: the one in use, who goes into battle, and the one operated on,
 * who is merely looked at. Opening the screen or clicking a card sets the latter, changes the
 * preview's model and calls Refresh, which redraws list and details. ShowHero keeps the hero for
 * the button handlers. The preview is shared with other screens, so OnHide gives it back as the
 * hero in use.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>All heroes, and the chosen one in 3D: who can be won, taken into battle and grown from here.</summary>
public sealed partial class HeroUI : BaseUI
{
    private const float PreviewScale = 0.75f;
    private const float FootDistance = 30;

    private ListView heroListView = null!;
    private AttackBar attackBar = null!;
    private HPBar HPBar = null!;
    private Button detailButton = null!;
    private Button skinButton = null!;
    private Label curHeroName = null!;
    private Label curHeroLevel = null!;
    private Label curHeroStory = null!;
    private Button skillButton = null!;
    private Image skillIcon = null!;
    private SceneObject leftRedDot = null!;
    private SceneObject rightRedDot = null!;
    private Button leftButton = null!;
    private Button rightButton = null!;
    private Label rightButtonText = null!;
    private Button closeButton = null!;
    private RawImage heroInUIImage = null!;
    private SceneObject starParent = null!;
    /// <summary>
    /// The hero last passed to ShowHero; null before that, so the button handlers test it first.
    /// </summary>
    private HeroGameData? heroGameData;
    private bool wasPreviewVisible;

    public override void OnCreate()
    {
        heroInUIImage.TurnHeroByFinger();
        detailButton.OnClick.AddListener(static () => UISystem.Show<HeroDetailUI>());
        // Heroes have no other clothes yet.
        skinButton.SceneObject.SetActive(false);
        closeButton.OnClick.AddListener(Close);
        skillButton.OnClick.AddListener(OnClickSkillButton);
        rightButton.OnClick.AddListener(ChangeHero);
        leftButton.OnClick.AddListener(OnOpenUpgradeClick);
        unlockButton.OnClick.AddListener(UnlockHero);
        // Clicks are subscribed when a row is created, not when it is refreshed: a row refreshed
        // three times would otherwise answer one click three times.
        heroListView.Event_OnCreateScrollViewItem += row => row.GetComponent<HeroCardItem>()!.Eevent_Click += OnHeroCardItemOnClick;
        heroListView.Event_OnRefreshScrollViewItem += static (row, index) => row.GetComponent<HeroCardItem>()!.Init(HeroModel.HeroGameDataList[index]);
        HeroModel.Event_OnRefresh += Refresh;
    }

    public override void OnShow()
    {
        TopBars.ShowMoney();
        if (HeroModel.CurUseHeroGameData is not { } hero) return;
        // Must be read before ShowHero turns the camera on, or OnHide would leave it on after
        // every visit. Without a preview it counts as hidden.
        wasPreviewVisible = HeroInUI.instance?.IsCameraVisible ?? false;
        heroInUIImage.ShowHero(PreviewScale, FootDistance);
        // The screen opens on the hero in use, whoever was looked at last. Refresh below reads
        // this value, so it has to be set first.
        HeroModel.SetCurOperateHero(hero);
        ShowModel(hero);
        Refresh();
        heroListView.MoveToTargetPosition(0, true);
    }

    public override void OnHide()
    {
        TopBars.Revert();
        if (HeroModel.CurUseHeroGameData is not { } hero || HeroInUI.instance is not { } preview) return;
        // Looking through the list may have left another hero in the preview; this brings back the
        // one in use with weapon and pets.
        preview.RefreshAll(hero.ID, CharacterModel.WeaponID, CharacterModel.PetLeftID, CharacterModel.PetRightID);
        preview.SetCameraVisible(wasPreviewVisible);
    }

    public override void OnLanguageChange() => Refresh();

    public void RefreshHeroListView() => heroListView.Refresh(HeroModel.HeroGameDataList.Count, false);

    /// <summary>Shows a hero's strength, stars and what can be done with them.</summary>
    public void ShowHero(HeroGameData hero)
    {
        heroGameData = hero;
        UpdateHeroAttr(hero);
        skillButton.SceneObject.SetActive(TableDataSystem.GetSingleSkillTableData(hero.SkillID) != null);
        skillIcon.Sprite = SpriteAtlasSystem.GetSkill(hero.SkillID);
        SetHeroUnlockButton(hero);
        starParent.ShowStars(hero.StarLevel);
        curHeroName.Text = hero.Name;
        curHeroLevel.SetText($"{hero.Level}");
        curHeroStory.Text = hero.Story;
    }

    private void UpdateHeroAttr(HeroGameData hero)
    {
        // A hero not yet owned shows the values of the basic table, an owned one their own.
        attackBar.RefreshText($"{(hero.HadOwned ? hero.Attack : hero.BasicTableData.Attack)}");
        HPBar.RefreshText($"{(hero.HadOwned ? hero.HP : hero.BasicTableData.Hp)}");
    }

    private void Refresh()
    {
        // Model events and language changes can arrive while the screen is hidden. They are
        // dropped here, since OnShow calls Refresh again.
        if (!SceneObject.IsActive || HeroModel.CurOperateHeroGameData is not { } hero) return;
        RefreshHeroListView();
        ShowHero(hero);
    }

    private void OnHeroCardItemOnClick(HeroCardItem card)
    {
        if (card.HeroGameData is not { } hero) return;
        HeroModel.SetCurOperateHero(hero);
        ShowModel(hero);
        Refresh();
    }

    private static void ShowModel(HeroGameData hero)
    {
        // RefreshHero already puts the present weapon into the new hero's hands; RefreshWeapon
        // then matters only if the player's weapon has changed since, and otherwise returns at
        // once.
        HeroInUI.instance?.RefreshHero(hero.ID);
        HeroInUI.instance?.RefreshWeapon(CharacterModel.WeaponID);
    }

    private void ChangeHero()
    {
        if (heroGameData is not { } hero) return;
        // The same button has two uses: for the hero in use it opens the stars, for another it
        // asks the server to switch.
        if (hero == HeroModel.CurUseHeroGameData)
        {
            HeroGrowUI.ShowStars();
            return;
        }
        NetworkSystem.Send(new HeroChangeReq { Id = hero.ID }, data =>
        {
            // The hero in use changes only once the server grants it. The lambda holds the hero of
            // the click, so choosing another card while waiting doesn't alter who is set.
            if (data.IsGranted()) HeroModel.SetCurUseHero(hero);
        });
    }

    private void OnOpenUpgradeClick()
    {
        if (heroGameData is { HadOwned: true }) UISystem.Show<HeroGrowUI>();
        else TipsUIManager.ShowByTextID(1906003);
    }

    private void OnClickSkillButton()
    {
        if (heroGameData is { } hero) SmallTips.SetSkillInfo(hero.SkillID, skillIcon.Rect);
    }
}
