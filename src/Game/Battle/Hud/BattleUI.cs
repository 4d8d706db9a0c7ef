/*
 * Binds the display of a battle to the hero who fights it. OnShow drops former subscriptions,
 * takes the hero from BattleManager, follows it and then fills rooms, levels and skills; OnHide
 * lets go of it and ends the battle. The hero field tells whether a battle is followed, and most
 * handlers count on it being set. Follow and StopFollowing have to name the same events in pairs.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>What lies over a battle: gold, rooms, levels, skills and the boss. It paces the choices of new skills, and hiding it ends the battle.</summary>
public partial class BattleUI : BaseUI
{
    private const float FlashSeconds = 0.1f;
    private const int HurtMilliseconds = 100;
    private const int DeathMilliseconds = 400;

    private Button pauseButton = null!;
    private ListView skillListView = null!;
    private Image damageTip = null!;
    private Label stageInfoText = null!;
    private ToggleButton autoLeavingToggleButton = null!;

    // The hero's own list.
    private List<int> skillIDList = [];

    // Set while a battle is followed.
    private EntityHero? hero;

    public override void OnCreate()
    {
        pauseButton.OnClick.AddListener(OnPauseButtonClick);
        skillListView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<SkillBasicItem>()!.SkillID = skillIDList[index];
        autoLeavingToggleButton.onValueChanged.AddListener(OnAutoLeaveRoomToggleChanged);
        CreateRooms();
        CreateLevels();
    }

    public override void OnShow()
    {
        skillListView.ScrollArea.Horizontal = false;
        // Shown again above another panel, it must not hear everything twice.
        StopFollowing();
        // Without a hero the panel follows nothing, and OnHide will then leave BattleManager
        // alone.
        if (BattleManager.HeroEntity is not { } entity) return;
        Follow(entity);
        ShowRooms();
        ShowLevels();
        damageTip.Enabled = false;
        RefreshSkills();
        stageInfoText.SetText($"{MainStageModel.CurrentStageID}-{MainStageModel.CurrentSubStageID}");
        // Hidden until its guide is done; if it is unlocked during the battle, ShowAutoLeaving
        // brings it in.
        autoLeavingToggleButton.SceneObject.SetActive(GuideSystem.IsGuideEnd(GuideSection.AutoLeaveRoom));
        // Set without notice, because the handler would save the value and might move the guide
        // on, although nobody has touched the toggle.
        autoLeavingToggleButton.SetIsOnWithoutNotify(BattleManager.CanAutoLeaveRoom);
    }

    public override void OnHide()
    {
        if (hero == null) return;
        // Before DeInit, so that events raised while the battle is taken down no longer reach this
        // panel.
        StopFollowing();
        skillIDList.Clear();
        BattleManager.DeInit();
        // Between battles nobody notices the pause that would come in the next one.
        GC.Collect();
        battleExpProgressBar.Stop();
        StopDelayHideExpSlider();
    }

    /// <summary>For battles that have no sub-stage, no doors and no gold.</summary>
    protected void HideWayThroughStage()
    {
        // OnShow can turn the gold bar and the toggle on again, so a derived panel has to call
        // this after it.
        goldBar.SetActive(false);
        stageInfoText.Enabled = false;
        autoLeavingToggleButton.SceneObject.SetActive(false);
    }

    /// <summary>
    /// Expects that no hero is followed, which OnShow ensures by calling StopFollowing first. Some
    /// of these events belong to types rather than to the hero, so one that is added here and not
    /// removed there would go on calling this panel in the next battle.
    /// </summary>
    private void Follow(EntityHero entity)
    {
        hero = entity;
        hero.Event_OnVibrate += FlashDamage;
        hero.Event_OnVibrate += VibrateHurt;
        hero.Event_OnDead += VibrateDead;
        hero.Event_OnLearnSkill += RefreshSkills;
        hero.entityData.Event_OnLevelUp += HeroLevelUpHandler;
        hero.entityData.Event_OnExpChanged += HeroExpChangeHandler;
        BattleModel.Event_GoldInBattleChanged += UpdateGold;
        BattleModel.Event_BossHPChanged += UpdateBossHP;
        BattleManager.Event_OnEnterRoom += OnEnterRoomHandler;
        BattleManager.RoomGenerate.Event_OnAutoLeaveUnlocked += ShowAutoLeaving;
        BattleManager.RoomGenerate.Event_OnVisitorCame += ShowVisitor;
        MapCreator.Event_CreateWave += RefreshWave;
        EntityHero.Event_OnGoldAbsorbed += FlyGold;
        UISystem.Event_UIHide += UISystem_Event_UIHide;
    }

    private void StopFollowing()
    {
        if (hero == null) return;
        hero.Event_OnVibrate -= FlashDamage;
        hero.Event_OnVibrate -= VibrateHurt;
        hero.Event_OnDead -= VibrateDead;
        hero.Event_OnLearnSkill -= RefreshSkills;
        hero.entityData.Event_OnLevelUp -= HeroLevelUpHandler;
        hero.entityData.Event_OnExpChanged -= HeroExpChangeHandler;
        BattleModel.Event_GoldInBattleChanged -= UpdateGold;
        BattleModel.Event_BossHPChanged -= UpdateBossHP;
        BattleManager.Event_OnEnterRoom -= OnEnterRoomHandler;
        BattleManager.RoomGenerate.Event_OnAutoLeaveUnlocked -= ShowAutoLeaving;
        BattleManager.RoomGenerate.Event_OnVisitorCame -= ShowVisitor;
        MapCreator.Event_CreateWave -= RefreshWave;
        EntityHero.Event_OnGoldAbsorbed -= FlyGold;
        UISystem.Event_UIHide -= UISystem_Event_UIHide;
        // Comes last, as the lines above still need the hero. It also makes a second call do
        // nothing, so OnShow may call this at any time.
        hero = null;
    }

    private void RefreshSkills()
    {
        // The hero is set here: the calls come from OnShow after Follow, or from the hero's own
        // event.
        skillIDList = hero!.learnSkillList;
        skillListView.Refresh(skillIDList.Count, true);
    }

    private void ShowAutoLeaving() => autoLeavingToggleButton.SceneObject.SetActive(true);

    private void FlashDamage()
    {
        // A blow during a flash does not restart it. The running tween is found through the image
        // it is bound to by For.
        if (Tweening.IsTweening(damageTip)) return;
        (damageTip.Enabled, damageTip.Alpha) = (true, 0);
        // Two runs of 0.1 seconds each, there and back, take the image from invisible to full and
        // to invisible again, after which it is switched off.
        Tweening.To(() => damageTip.Alpha, alpha => damageTip.Alpha = alpha, 1, FlashSeconds).Ease(Ease.Linear).Repeat(2, yoyo: true).For(damageTip)
            .OnEnd(() => damageTip.Enabled = false);
    }

    private static void VibrateHurt() => HostCallNative.Vibrate(HurtMilliseconds);

    // Whoever has switched vibrations off still feels the hero fall.
    private static void VibrateDead(Vector3 blow) => HostCallNative.Vibrate(DeathMilliseconds);

    private static void OnPauseButtonClick()
    {
        if (BattlePauseUI.CanOpen) UISystem.Show<BattlePauseUI>();
    }

    private static void OnAutoLeaveRoomToggleChanged(bool isOn)
    {
        // The choice is stored, kept in BattleManager, from which OnShow reads it back, and passed
        // to the room generator for the room at hand.
        LocalSaveSystem.SaveAutoLeaveRoom(isOn);
        BattleManager.CanAutoLeaveRoom = isOn;
        BattleManager.RoomGenerate.AutoLeaveRoom(isOn);
        // Who finds it without the hint has learnt it, too.
        if (GuideSystem.CurrentGuideData is { IsEnd: false, name: GuideSection.AutoLeaveRoom }) GuideSystem.NextStep();
    }
}
