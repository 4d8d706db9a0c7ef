namespace GameFramework;

/// <summary>How the player gets from the lobby into each feature. Features name their own; what nobody named has no way in, and its buttons stay hidden.</summary>
public static class LobbyWays
{
    private static readonly Dictionary<LobbyWay, (Action Open, Func<bool>? IsOffered)> ways = [];

    static LobbyWays() => Statics.Register(typeof(LobbyWays), static () =>
    {
        ways.Clear();
        Doors.Clear();
    });

    /// <summary>Buttons that features bring along.</summary>
    internal static List<LobbyDoor> Doors { get; } = [];

    public static bool Has(LobbyWay way) => ways.ContainsKey(way);

    /// <summary>Whether there is anything behind it at the moment.</summary>
    public static bool IsOffered(LobbyWay way) => ways.TryGetValue(way, out var found) && (found.IsOffered?.Invoke() ?? true);

    public static void Open(LobbyWay way)
    {
        if (ways.TryGetValue(way, out var found)) found.Open();
    }

    /// <param name="isOffered">For what comes and goes, as an offer that can be bought once.</param>
    internal static void Add(LobbyWay way, Action open, Func<bool>? isOffered = null) => ways[way] = (open, isOffered);
}
