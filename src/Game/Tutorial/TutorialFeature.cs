using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The tutorial: what starts its sections, and where they are shown.</summary>
internal sealed class TutorialFeature : GameFeature
{
    static TutorialFeature() => Statics.Register(typeof(TutorialFeature), static () => (GuideSystem.Stage, GuideStage.IsHurried, GuideStage.HasTaught) = (null, false, false), Connect);

    public override void Register() => OnClientData(ClientDataType.Guide, GuideSystem.LoadServerData);

    private static void Connect()
    {
        GuideSystem.Stage = new GuideStage();
        LobbyPopups.Event_AllShown += GuideSystem.Check;
        GuideSystem.Event_OnSectionCompleted += CollectDataSystem.RecordCompleteTutorial;
        GuideSystem.Event_OnSectionCompleted += static _ => GuideStage.HasTaught |= BattleManager.Mode == BattleMode.None;
        GetItemTipsUI.Event_AllSeen += GoOnAfterReward;
        BattleManager.Event_OnBegin += PutOffLobbyLesson;
        MowManager.Event_OnStart += PutOffLobbyLesson;
        BattleManager.Event_OnEnterRoom += static _ => PutOffBattleLesson();
        BattleManager.Event_OnEnd += PutOffBattleLesson;
    }

    // Who would rather fight is taught afterwards.
    private static void PutOffLobbyLesson()
    {
        GuideStage.HasTaught = false;
        if (GuideSystem.CurrentGuideData is not { IsEnd: false, name: GuideSection.Rune or GuideSection.Welfare or GuideSection.Equip or GuideSection.GeneralRune
            or GuideSection.UnlockNewStage }) return;
        GuideStage.IsHurried = true;
        GuideSystem.PutOff();
    }

    // What was shown in a battle and not done there covers no fight, waits for the next open door, and keeps no other lesson waiting.
    private static void PutOffBattleLesson()
    {
        if (GuideSystem.CurrentGuideData is { IsEnd: false, name: GuideSection.Reborn or GuideSection.AutoLeaveRoom }) GuideSystem.Stage?.Hide();
    }

    // Some steps end when the player has seen what they brought. Other gifts may come at any time.
    private static void GoOnAfterReward()
    {
        if (UISystem.Get<GuideUI>()?.GetKey(GuideSystem.CurrentStep) is not { IsInPlace: true }) return;
        if (GuideSystem.CurrentStep is GuideStep.WelfareReceiveReward1 or GuideStep.WelfareReceiveReward2 or GuideStep.EquipOpen10 or GuideStep.GeneralRuneMailReward)
            GuideSystem.NextStep();
    }
}
