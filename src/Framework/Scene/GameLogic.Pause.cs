using Zelk.Platform;

namespace GameFramework;

/// <summary>Why nobody can play although the game is open.</summary>
[Flags]
public enum Absence
{
    None = 0,
    LineLost = 1,
    WindowMinimised = 2,
}

/// <summary>When game time stands still. Nobody else sets its scale.</summary>
public static partial class GameLogic
{
    private static int pauseCount;
    private static float pace = 1;
    private static bool isStopped;
    private static Absence absence;

    /// <summary>True while somebody holds a pause, and while nobody can play.</summary>
    public static bool Paused => IsHeld || absence != Absence.None;

    /// <summary>True while something over the fight holds a pause.</summary>
    public static bool IsHeld => pauseCount > 0;

    /// <summary>The seconds since the last frame for a countdown that goes on over a paused fight: none while nobody can play, another window is in front or a question lies over it.</summary>
    public static float CountdownDelta => absence == Absence.None && !Application.IsBehind && !ConfirmUI.IsAsking ? Clock.UnscaledDelta : 0;

    /// <summary>Takes or gives back one pause; game time stands still while at least one is held.</summary>
    public static void SetPause(bool pause)
    {
        Debug.Log("SetPause:" + pause);
        pauseCount += pause ? 1 : -1;
        Apply();
    }

    /// <summary>Slows the fight down, or sets it back to 1. A pause stays one.</summary>
    public static void SetPace(float value)
    {
        pace = value;
        Apply();
    }

    /// <summary>Stops a run of the survival mode, or lets it go on. It isn't counted: the last call wins.</summary>
    public static void SetStopped(bool stopped)
    {
        isStopped = stopped;
        Apply();
    }

    /// <summary>Nobody can play, or can again: the world and its countdowns stand still meanwhile.</summary>
    public static void SetAbsent(Absence why, bool isAbsent)
    {
        absence = isAbsent ? absence | why : absence & ~why;
        Apply();
    }

    private static void Apply() => Clock.TimeScale = Paused || isStopped ? 0 : pace;
}
