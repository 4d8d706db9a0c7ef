using System.Collections.Concurrent;
using Com.Zelk.Protocol;

namespace Zelk.Server.Sessions;

/// <summary>Lets a test make the game server misbehave.</summary>
public sealed class ServerSwitches
{
    private readonly ConcurrentDictionary<GameProtocolNumber, ErrorCode> refusals = [];
    private readonly ConcurrentDictionary<GameProtocolNumber, bool> cuts = [];

    /// <summary>Hears everything and answers nothing, not even heartbeats.</summary>
    public volatile bool StopAnswering;

    /// <summary>Passes before each answer.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>Refuses the next request of this number with a code.</summary>
    public void RefuseNext(GameProtocolNumber request, ErrorCode code) => refusals[request] = code;

    /// <summary>Cuts the connection, without a goodbye, when the next request of this number comes.</summary>
    /// <param name="request">The request.</param>
    /// <param name="isDone">Whether it is still carried out, so that only the answer is lost.</param>
    public void CutAt(GameProtocolNumber request, bool isDone = false) => cuts[request] = isDone;

    internal bool TakeRefusal(GameProtocolNumber request, out ErrorCode code) => refusals.TryRemove(request, out code);

    internal bool TakeCut(GameProtocolNumber request, out bool isDone) => cuts.TryRemove(request, out isDone);
}
