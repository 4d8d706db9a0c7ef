using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>
/// What the player asked for outlives the line. The server keeps its last answers and tells them again at the return, before the whole
/// state; what it never heard of goes out once that is read. So everything is carried out once and answered once.
/// </summary>
public static partial class NetworkSystem
{
    // In the order of asking.
    private static readonly List<NetworkGameData> kept = [];

    // Until the player is in the game, or back in it: what is asked for meanwhile waits its turn.
    private static bool isAway;

    /// <summary>Whether a request outlives the line: the player will be back, and no login asks for it anew.</summary>
    public static Func<GameProtocolNumber, bool> IsKept { get; set; } = static _ => false;

    /// <summary>Whether a request is no part of the way into the game, and would only make it longer.</summary>
    public static Func<GameProtocolNumber, bool> CanWait { get; set; } = static _ => false;

    /// <summary>The player is in the game, or back in it, and all state is known.</summary>
    public static void SendKept()
    {
        isAway = false;
        foreach (var request in TakeKept())
        {
            request.waited = 0;
            Send(request);
        }
    }

    /// <summary>The player will not be back.</summary>
    public static void DropKept()
    {
        foreach (var request in TakeKept())
            Deliver(request);
    }

    private static void Keep(NetworkGameData request)
    {
        request.HasOutlivedLine = true;
        kept.Add(request);
    }

    private static NetworkGameData[] TakeKept()
    {
        var requests = kept.ToArray();
        kept.Clear();
        return requests;
    }

    private static void ForgetKept()
    {
        kept.Clear();
        (isAway, IsKept, CanWait) = (false, static _ => false, static _ => false);
    }
}
