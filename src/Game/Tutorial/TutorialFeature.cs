using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The tutorial: what starts its sections, and where they are shown.</summary>
internal sealed class TutorialFeature : GameFeature
{
    static TutorialFeature() => Statics.Register(typeof(TutorialFeature), static () => GuideSystem.Stage = null, Connect);

    public override void Register() => OnClientData(ClientDataType.Guide, GuideSystem.LoadServerData);

    private static void Connect()
    {
        GuideSystem.Stage = new GuideStage();
        LobbyPopups.Event_AllShown += GuideSystem.Check;
        GuideSystem.Event_OnSectionCompleted += CollectDataSystem.RecordCompleteTutorial;
        GetItemTipsUI.Event_AllSeen += GoOnAfterReward;
        BattleManager.Event_OnEnd += PutOffBattleLesson;
    }

    // What was shown in a battle and not done there waits for the next one, and keeps no other lesson waiting.
    private static void PutOffBattleLesson()
    {
        if (GuideSystem.CurrentGuideData is { IsEnd: false, name: GuideSection.Reborn or GuideSection.AutoLeaveRoom } && UISystem.IsOpen<GuideUI>()) UISystem.Hide<GuideUI>();
    }

    // Some steps end when the player has seen what they brought.
    private static void GoOnAfterReward()
    {
        if (GuideSystem.CurrentStep is GuideStep.WelfareReceiveReward1 or GuideStep.WelfareReceiveReward2 or GuideStep.EquipOpen10 or GuideStep.GeneralRuneMailReward)
            GuideSystem.NextStep();
    }
}
