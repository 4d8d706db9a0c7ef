namespace GameFramework;

/// <summary>Signals that come once for each player who signs in.</summary>
public static class Signals
{
    /// <summary>Gets a signal ready for the next player. Waits that have not ended yet go on, and end with theirs.</summary>
    public static TaskCompletionSource Renew(this TaskCompletionSource signal) => signal.Task.IsCompleted ? new() : signal;
}
