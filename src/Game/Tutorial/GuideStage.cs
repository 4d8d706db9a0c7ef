namespace GameFramework;

/// <summary>Plays the sections of the tutorial over the game's screens.</summary>
internal sealed class GuideStage : IGuideStage
{
    public bool IsOpen => UISystem.IsOpen<GuideUI>();

    public bool Teaches(GuideServerDataItem section) => section.name switch
    {
        GuideSection.Story => BattleManager.Mode == BattleMode.None,
        GuideSection.MainStageBattle => MainStageModel.Battle != null,
        // Each shows its own place, and waits until the player is there.
        GuideSection.Reborn => UISystem.IsOpen<BattleRebornUI>(),
        GuideSection.AutoLeaveRoom => UISystem.IsOpen<BattleUI>(),
        // Who has fallen early lacks the gold for it, and learns it after a better battle.
        GuideSection.Rune => IsInLobby(section) && (section.index > section.Section.Begin || RunesModel.CanUpgradeWeapon()),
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

    private static bool IsInLobby(GuideServerDataItem section) => UISystem.IsOpen<HomeUI>() && GuideUI.HasStep(section.index);
}
