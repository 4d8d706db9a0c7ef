/*
 * Moves the guide through its first steps as the player enters and clears rooms. Begin attaches
 * the room handlers, and the action it returns must be called to detach them. Entering a room
 * either completes the current step or shows its hint; clearing one points to the way out.
 */
namespace GameFramework;

/// <summary>Teaches to run, to shoot and to roll, each in a room of the first battle.</summary>
internal static class FirstBattleLesson
{
    private const int RoomOfRolling = 2;
    private const int RoomAfterLesson = 3;

    /// <returns>What ends the lesson.</returns>
    public static Action Begin()
    {
        BattleManager.Event_OnEnterRoom += OnEnterRoom;
        BattleManager.Event_OnKillAllMonster += OnCleared;
        return static () =>
        {
            BattleManager.Event_OnEnterRoom -= OnEnterRoom;
            BattleManager.Event_OnKillAllMonster -= OnCleared;
            // The drag handler may still be attached if the player never moved the stick.
            MoveJoy.OnTouchDragging -= OnDragging;
        };
    }

    private static void OnEnterRoom(Room room)
    {
        // Each step ends on entering a later room: rolling, for example, ends once the chapter
        // index is 3 or more. One entry completes at most one step.
        var isLearnt = GuideSystem.CurrentStep switch
        {
            GuideStep.MainStageBegin => room.RoomAssetName != RoomGenerateBase.FirstRoom,
            GuideStep.MainStageBattleAttack => BattleModel.ChapterIndex >= RoomOfRolling,
            GuideStep.MainStageRoll => BattleModel.ChapterIndex >= RoomAfterLesson,
            _ => false,
        };
        if (isLearnt)
        {
            GuideSystem.NextStep();
            return;
        }
        if (GuideSystem.CurrentStep == GuideStep.MainStageBegin)
        {
            // Removing it first keeps the handler attached only once when a room is entered again
            // during the same step.
            MoveJoy.OnTouchDragging -= OnDragging;
            MoveJoy.OnTouchDragging += OnDragging;
        }
        GuideSystem.Stage?.ShowStep(GuideSystem.CurrentStep);
    }

    // Nobody is left to shoot at or to roll away from.
    private static void OnCleared(Room room)
    {
        if (GuideSystem.CurrentStep is GuideStep.MainStageBattleAttack or GuideStep.MainStageRoll) GuideSystem.Stage?.ShowStep(GuideStep.MainStageLeave);
    }

    private static void OnDragging(Vector3 direction)
    {
        // The first drag is enough, so the handler detaches itself and the hand is hidden once.
        MoveJoy.OnTouchDragging -= OnDragging;
        UISystem.Get<GuideUI>()?.HideMainStageBattleGuideHand();
    }
}
