namespace GameFramework;

/// <summary>Leads a new player through one feature after another. Screens ask for the step and say when the player has done it.</summary>
public static class GuideSystem
{
    /// <summary>The step of the running section; 0 while none runs.</summary>
    public static int CurrentStep => 0;

    public static bool IsGuideEnd(string guideSectionName) => true;

    public static bool IsGuideLocked(string guideSectionName) => false;

    /// <param name="guideSectionName">What the player may learn from now on.</param>
    /// <param name="force">Also begins it anew.</param>
    public static void UnlockGuide(string guideSectionName, bool force)
    {
    }

    /// <summary>Starts the first section that is open and not at its end.</summary>
    public static void Check()
    {
    }

    /// <summary>Goes on by one step, once the player has done what the current one asks for.</summary>
    public static void NextStep()
    {
    }

    public static void FinishCurrentGuide()
    {
    }
}
