namespace GameFramework;

/// <summary>
/// What the server says first of the player, and without which there is no lobby. Features name it, by
/// <c>OnPush(..., isAwaited: true)</c> or <c>Awaits</c>; every sign-in waits until all of it has arrived.
/// </summary>
internal static class FirstAnswers
{
    private static readonly List<string> all = [];
    private static readonly HashSet<string> missing = [];

    static FirstAnswers() => Statics.Register(typeof(FirstAnswers), static () =>
    {
        all.Clear();
        missing.Clear();
    });

    /// <summary>The last one has arrived.</summary>
    public static event Action? Event_Complete;

    public static IReadOnlyCollection<string> Missing => missing;

    /// <returns>Says that it is there.</returns>
    public static Action Add(string name)
    {
        all.Add(name);
        return () =>
        {
            if (missing.Remove(name) && missing.Count == 0) Event_Complete.Raise();
        };
    }

    /// <summary>A connection begins, over which the server says everything again.</summary>
    public static void Begin() => missing.UnionWith(all);
}
