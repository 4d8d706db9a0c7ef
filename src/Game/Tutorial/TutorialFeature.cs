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
        BattleManager.Event_OnBegin += PutOffLobbyLesson;
        MowManager.Event_OnStart += PutOffLobbyLesson;
        BattleManager.Event_OnEnd += PutOffBattleLesson;
    }

    // Who would rather fight is taught afterwards.
    private static void PutOffLobbyLesson()
    {
        if (GuideSystem.CurrentGuideData?.name is GuideSection.Rune or GuideSection.Welfare or GuideSection.Equip or GuideSection.GeneralRune or GuideSection.UnlockNewStage)
            GuideSystem.PutOff();
    }

    // What was shown in a battle and not done there waits for the next one, and keeps no other lesson waiting.
    private static void PutOffBattleLesson()
    {
        if (GuideSystem.CurrentGuideData is { IsEnd: false, name: GuideSection.Reborn or GuideSection.AutoLeaveRoom }) GuideSystem.Stage?.Hide();
    }

    // Some steps end when the player has seen what they brought.
    private static void GoOnAfterReward()
    {
        if (GuideSystem.CurrentStep is GuideStep.WelfareReceiveReward1 or GuideStep.WelfareReceiveReward2 or GuideStep.EquipOpen10 or GuideStep.GeneralRuneMailReward)
            GuideSystem.NextStep();
    }
}
