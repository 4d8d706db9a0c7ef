using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Plays the sections of the tutorial over the game's screens.</summary>
internal sealed class GuideStage : IGuideStage
{
    /// <summary>The player has left a lesson to fight: from then on there is one between two battles.</summary>
    public static bool IsHurried { get; set; }

    /// <summary>A lesson has ended since the last battle.</summary>
    public static bool HasTaught { get; set; }

    public bool IsOpen => UISystem.IsOpen<GuideUI>();

    public bool Teaches(GuideServerDataItem section) => section.name switch
    {
        GuideSection.Story => BattleManager.Mode == BattleMode.None && StorySystem.HasGuideStory,
        GuideSection.MainStageBattle => MainStageModel.Battle != null,
        // Each shows its own place, and waits until the player is there.
        GuideSection.Reborn => UISystem.IsOpen<BattleRebornUI>(),
        GuideSection.AutoLeaveRoom => UISystem.IsOpen<BattleUI>(),
        GuideSection.UnlockNewStage => IsInLobby(section),
        _ when IsHurried && HasTaught => false,
        // Who has fallen early lacks the gold for it, and learns it after a better battle.
        GuideSection.Rune => IsInLobby(section) && (section.index > section.Section.Begin || RunesModel.CanUpgradeWeapon()),
        GuideSection.Welfare => IsInLobby(section) && (section.index > section.Section.Begin || HasFirstGift()),
        GuideSection.Mow => IsInLobby(section) && UserInfoModel.ActionPoint >= GameConfig.GetEnterStageActionPointCost(),
        GuideSection.GeneralRune => IsInLobby(section) && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.UniversalRune),
        _ => IsInLobby(section),
    };

    public void Begin(GuideServerDataItem section)
    {
        switch (section.name)
        {
            case GuideSection.MainStageBattle:
                section.sectionEndAction = FirstBattleLesson.Begin();
                if (section.index != GuideStep.MainStageResume && BattleManager.Mode == BattleMode.None) MainStageModel.EnterSelectedSubStage();
                break;
            case GuideSection.Mow:
                section.sectionEndAction = FirstNightLesson.Begin();
                break;
            case GuideSection.Story:
                StorySystem.ShowGuideStory();
                break;
        }
    }

    public void ShowStep(int step) => (UISystem.Get<GuideUI>() ?? UISystem.Show<GuideUI>())?.ShowStep(step);

    public void Hide()
    {
        if (IsOpen) UISystem.Hide<GuideUI>();
    }

    // Each of the two gifts that the lesson shows may have been taken without it.
    private static bool HasFirstGift() =>
        TableDataSystem.GetAllMainStageTableData().Take(2).Any(static stage => ActivityModel.GetStageGiftReceivedStatus(stage.ID) == ReceiveAwardStatus.CanReceive);

    private static bool IsInLobby(GuideServerDataItem section) => UISystem.IsOpen<HomeUI>() && GuideUI.HasStep(section.index);
}
