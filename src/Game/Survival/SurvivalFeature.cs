using Com.Zelk.Protocol;
using Zelk.Templates;

namespace GameFramework;

/// <summary>The survival mode: its own lobby, and the screens that follow a run.</summary>
internal sealed class SurvivalFeature : GameFeature
{
    private const int MusicOfStages = 1000;

    static SurvivalFeature() => Statics.Register(typeof(SurvivalFeature), static () => { }, Connect);

    public override void Register()
    {
        Way(LobbyWay.Survival, ShowMainView);
        Serves(ModuleName.MowTalent);
        foreach (var condition in (ConditionType[])[ConditionType.MobChapter1023, ConditionType.MowKillNum1049, ConditionType.MowAwakenSkillNum1059])
            Jump(condition, static _ => ShowLobby());
        foreach (var condition in (ConditionType[])[ConditionType.BattleFieldTalentLvUp1043, ConditionType.BattleFieldTalentLvUpCount1044, ConditionType.BattleFieldTalentTimesActive1045])
            Jump(condition, static _ => UISystem.Show<MowTalentUI>(), ModuleName.MowTalent);
        // Beside the other one, which has its place there.
        Panel<MowWeaponThreeSelectUI>(2100);
        SoundSystem.ChooseRow = ChooseMusic(SoundSystem.ChooseRow);
        GameLauncher.BackKey = OnBackKey(GameLauncher.BackKey);
        ApplicationEvent.Event_PutAside += static () =>
        {
            if (MowPauseView.CanOpen) UISystem.Show<MowPauseView>();
        };
        // Nobody can go on with a run later: as when it is left, what was gathered stays. A killed game reports it at its next start.
        ApplicationEvent.Event_Closing += static () => MowInGameModel.OnMowBattleEndReq(false);
        LoginModel.Event_Entered += static () => MowInGameModel.ReportLastRun();
        // Whoever signs in next may be somebody else.
        LoginModel.Event_NeedSignIn += static () =>
        {
            if (MowInGameModel.IsStartGame) MowManager.Instance.EndMowGame();
        };
    }

    private static void Connect()
    {
        MowManager.Event_OnStart += OnStart;
        MowManager.Event_OnEnd += OnEnd;
        MowInGameModel.Event_OnActionPointShort += static () => LobbyWays.Open(LobbyWay.BuyActionPoint);
        MowInGameModel.Event_OnResult += static (isWin, cups) =>
        {
            // Opened in the very step that decided the run, it has nothing to pause.
            HideOpen<MowPauseView>();
            UISystem.Show<MowGameOverView>((isWin, cups));
        };
        MowInGameModel.Event_OnLastRunPaid += static items => TipsUIManager.SetTipsItemDatas(items);
        MowInGameModel.Event_OnReportFailed += AskToReportAgain;
        MowInGameModel.Event_OnChapterOpened += static _ => FinishTutorial();
        MowPlayerProp.Event_OnLevelUp += RunScreens.Offer<MowSkillExpUpgradeView>;
        MowPlayer.Event_OnRebornOffered += RunScreens.Offer<MowRebornUI>;
        MowWheelSkill.Event_OnFound += RunScreens.Offer<MowBoxWheelSkillView>;
        MowEnemySpawner.Event_OnAnnounced += static kind => UISystem.Show<MowComingUI>(ValueTuple.Create(kind));
    }

    private static void ShowLobby()
    {
        if (UISystem.Get<MainUI>() is not { } main) return;
        UISystem.BackwardTo(main);
        main.InitSelectToggle(ModuleName.None);
        UISystem.Show<HomeUI>()?.UIOnSelectModeEvent(GamePlaySystem.MowMode);
    }

    // It lies in the lobby, under the lobby's own bars.
    private static void ShowMainView()
    {
        if (UISystem.Get<HomeUI>() is not { } lobby || lobby.SceneObject.FindInTree("mowMask") is not { } place) return;
        var view = place.GetComponentInTree<MowMainView>(includeInactive: true);
        if (view == null)
        {
            if (AssetSystem.Load<SceneObject>(nameof(MowMainView)) is not { } template) return;
            view = template.Clone(place.Transform).GetComponent<MowMainView>()!;
            view.Event_OnBackBtnClick += () =>
            {
                GamePlaySystem.SetGamePlay(GamePlaySystem.AdvMode);
                lobby.OnMowMainBackBtnClick();
                lobby.RefreshMode();
            };
        }
        view.OnInit();
    }

    private static void OnStart()
    {
        UISystem.Show<MowGameView>();
        HideOpen<PlayerInfoPropsUI>();
        HideOpen<MainUI>();
        HideOpen<HomeUI>();
        HideOpen<PlayerInfoHeadUI>();
        HeroInUI.instance?.SetCameraVisible(false);
        MowSkillExpUpgradeView.GuideShow = false;
        if (GuideSystem.CurrentStep != GuideStep.EnterMow) return;
        // The lesson's key has held the screen until the run was there.
        FullScreenBlockUI.Hide();
        LayOrbs();
        GuideSystem.NextStep();
    }

    // The lesson speaks of light, so there has to be some.
    private static void LayOrbs()
    {
        var ring = new SceneObject(nameof(GuideSpawnerExp));
        ring.Transform.SetParent(GameNode.MowItemNode);
        ring.AddComponent<GuideSpawnerExp>();
    }

    private static void OnEnd()
    {
        RunScreens.Forget();
        HideOpen<MowGameView>();
        HideOpen<MowComingUI>();
        // What was still open belongs to a hero who is gone.
        HideOpen<MowSkillExpUpgradeView>();
        HideOpen<MowBoxWheelSkillView>();
        HideOpen<MowRebornUI>();
        HideOpen<MowPauseView>();
        HideOpen<MowGameOverView>();
        // A run by itself has no lobby to go back to.
        if (!LoginModel.HasEnteredLobby) return;
        UISystem.Show<MainUI>();
        FinishTutorial();
        GuideSystem.Check();
    }

    private static void HideOpen<T>() where T : BaseUI
    {
        if (UISystem.IsOpen<T>()) UISystem.Hide<T>();
    }

    private static void FinishTutorial()
    {
        if (!GuideSystem.IsGuideEnd(GuideSection.Mow) && GuideSystem.CurrentGuideData?.name == GuideSection.Mow) GuideSystem.FinishCurrentGuide();
    }

    private static void AskToReportAgain() => ConfirmUI.Ask(TextSystem.GetText(1930030), TextSystem.GetText(1930031), static again =>
    {
        if (again) MowInGameModel.SendReport();
        else MowManager.Instance.EndMowGame();
    }, confirmText: 1930032, cancelText: 1930014);

    // Each group of chapters has its own music.
    private static Func<BaseUI, List<SoundTableData>, SoundTableData?> ChooseMusic(Func<BaseUI, List<SoundTableData>, SoundTableData?> others) => (panel, rows) =>
        panel is MowGameView ? rows[Math.Clamp(MowManager.Data.MowChapterIdSelect.Value / MusicOfStages, 1, rows.Count) - 1] : others(panel, rows);

    private static Func<bool> OnBackKey(Func<bool> others) => () =>
        UISystem.IsOpen<MowGameView>() ? FightKey.Press<MowPauseView>(MowPauseView.CanOpen) : others();
}
