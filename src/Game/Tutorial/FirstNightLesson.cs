namespace GameFramework;

/// <summary>Teaches to move and to gather light in the first survival run.</summary>
internal static class FirstNightLesson
{
    /// <returns>What ends the lesson.</returns>
    public static Action Begin()
    {
        End();
        MowInGameModel.Event_JoyTouched += OnMoved;
        MowInGameModel.Event_GetFirstExp += OnGathered;
        return End;
    }

    private static void End()
    {
        MowInGameModel.Event_JoyTouched -= OnMoved;
        MowInGameModel.Event_GetFirstExp -= OnGathered;
    }

    private static void OnMoved()
    {
        if (GuideSystem.CurrentStep == GuideStep.MowMove) GuideSystem.NextStep();
    }

    // Light may lie where the hero stands.
    private static void OnGathered()
    {
        OnMoved();
        if (GuideSystem.CurrentStep == GuideStep.MowExp) GuideSystem.NextStep();
    }
}
