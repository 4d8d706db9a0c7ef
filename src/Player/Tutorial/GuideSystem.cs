namespace GameFramework;

/// <summary>Leads a new player through one feature after another. Screens ask for the step and say when the player has done it.</summary>
public static class GuideSystem
{
    /// <summary>The step of the running section; 0 while none runs.</summary>
    public static int CurrentStep => 0;

    /// <summary>Goes on by one step, once the player has done what the current one asks for.</summary>
    public static void NextStep()
    {
    }
}
