namespace GameFramework;

public enum TimerStatus
{
    Running = 0,

    /// <summary>Its end is reached; its callback waits for the end of the check.</summary>
    Closing = 1,

    Triggering = 2,
    Closed = 3,
}
