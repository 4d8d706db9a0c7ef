/*
 * Runs the lobby of the survival mode, with the hero, the weapon, the chapter and the start of a
 * battle. OnCreated wires the buttons and follows the chosen weapon, the chapter answers and the
 * module unlocks. Each enabling loads the hero and requests the chapters, and the end of that
 * request fills the chapter card. OnInit opens the lobby, and Event_OnBackBtnClick tells its
 * listeners that it was left.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The survival mode's own lobby: the hero with the weapon of the night, the chapter, and the way in.</summary>
public sealed class MowMainView : BindableBehaviour
{
    private const int NothingInside = 1000419;
    private const float FootDistance = 225;
    private const float PreviewScale = 0.85f;

    private Button startBtn = null!;
    private Button selectWeaponBtn = null!;
    private Button talentBtn = null!;
    private Button? chestBtn;
    private Button weaponButton = null!;
    private Button backBtn = null!;
    private RawImage heroInUIImage = null!;
    private Image weaponIcon = null!;
    private Image elementIcon = null!;
    private MowSingleChapterItem mowSingleChapterItem = null!;
    private Label energyCost = null!;

    public event Action? Event_OnBackBtnClick;

    public void OnInit()
    {
        SceneObject.SetActive(true);
        OnRefreshUpdateUnlock(ModuleName.MowTalent);
    }

    public void OnBackBtnClick()
    {
        // Hidden before the event is raised, so listeners find the lobby already gone from the
        // screen.
        SceneObject.SetActive(false);
        Event_OnBackBtnClick.Raise();
    }

    protected override void OnCreated()
    {
        startBtn.OnClick.AddListener(OnStartBtnClick);
        selectWeaponBtn.OnClick.AddListener(static () => UISystem.Show<MowWeaponThreeSelectUI>());
        weaponButton.OnClick.AddListener(static () => UISystem.Show<MowWeaponThreeSelectUI>());
        talentBtn.OnClick.AddListener(static () => UISystem.Show<MowTalentUI>());
        // The chest button is the one that may be missing, hence the null check.
        chestBtn?.OnClick.AddListener(static () => TipsUIManager.ShowByTextID(NothingInside));
        backBtn.OnClick.AddListener(OnBackBtnClick);
        energyCost.SetText($"{GameConfig.GetEnterStageActionPointCost()}");
        heroInUIImage.TurnHeroByFinger();
        MowManager.Data.MowWeaponType.FollowFromNow(this, _ =>
        {
            OnRefreshWeapon();
            // The icons follow each change of weapon, but the preview is reloaded only while this
            // is running; OnEnabled loads it in any case.
            if (IsRunning) OnLoadHero();
        });
        MowTalentModel.InitMowTalentTableData();
        MowTalentModel.OnMowTanlentRequest();
        MowChapterModel.Event_MowChapterRequestEnd += RefreshMowSingleChapterItem;
        ModuleUnlockSystem.ModuleUnlockedEvent += OnRefreshUpdateUnlock;
    }

    protected override void OnEnabled()
    {
        heroInUIImage.ShowHero(PreviewScale, FootDistance);
        OnLoadHero();
        MowChapterModel.OnMowChapterRequest();
    }

    /// <summary>
    /// The preview's camera is needed only while the lobby is on, and OnEnabled shows the hero
    /// again.
    /// </summary>
    protected override void OnDisabled() => HeroInUI.instance?.SetCameraVisible(false);

    protected override void OnDestroyed()
    {
        // These events are static and outlive the lobby; without this they would go on calling it
        // after its end.
        MowChapterModel.Event_MowChapterRequestEnd -= RefreshMowSingleChapterItem;
        ModuleUnlockSystem.ModuleUnlockedEvent -= OnRefreshUpdateUnlock;
    }

    /// <summary>
    /// The argument is there for the event's signature: whichever module was unlocked, the talent
    /// button is checked anew.
    /// </summary>
    private void OnRefreshUpdateUnlock(ModuleName module) => talentBtn.SceneObject.SetActive(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.MowTalent));

    private void RefreshMowSingleChapterItem() => mowSingleChapterItem.OnInit(MowManager.Data.MowChapterIdSelect.Value);

    private void OnRefreshWeapon()
    {
        // A weapon without a look keeps the icons that were shown before.
        if (!MowWeaponLook.All.TryGetValue((Weapons)MowManager.Data.MowWeaponType.Value, out var look)) return;
        weaponIcon.Sprite = look.Picture;
        elementIcon.Sprite = look.Element;
    }

    private void OnLoadHero()
    {
        // Without a preview or a hero in use nothing is loaded; the next enabling or change of
        // weapon tries again.
        if (HeroInUI.instance is not { } preview || HeroModel.CurUseHeroGameData is not { } hero) return;
        preview.RefreshAll(hero.ID, MowPlayer.GetMowWeaponID(), CharacterModel.PetLeftID, CharacterModel.PetRightID);
    }

    // A chapter has only so many talent points to give.
    private static void OnStartBtnClick()
    {
        var id = MowManager.Data.MowChapterIdSelect.Value;
        var earned = MowChapterModel.GetChapterData(id)?.TalentCoin ?? 0;
        // With a limit of 100, 99 earned points start the battle at once and 100 ask first. A
        // chapter without saved data counts as 0 earned, and one without a table row starts
        // unasked.
        if (!TableDataSystem.TryGetSingleMowChapterTableData(id, out var row) || earned < row.ItemLimit) MowInGameModel.OnMowBattleBeginReq();
        else ConfirmUI.Ask(TextSystem.GetText(1930034), TextSystem.GetText(1930035), OnConfirmCallbcakIncomeLimit);
    }

    private static void OnConfirmCallbcakIncomeLimit(bool isConfirmed)
    {
        // A refusal sends nothing, and the player stays in the lobby.
        if (isConfirmed) MowInGameModel.OnMowBattleBeginReq();
    }
}
