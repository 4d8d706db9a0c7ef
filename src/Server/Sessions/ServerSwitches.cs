using System.Collections.Concurrent;
using Com.Zelk.Protocol;

namespace Zelk.Server.Sessions;

/// <summary>Lets a test make the game server misbehave.</summary>
public sealed class ServerSwitches
{
    private readonly ConcurrentDictionary<GameProtocolNumber, ErrorCode> refusals = [];
    private readonly ConcurrentDictionary<GameProtocolNumber, bool> cuts = [];
    private readonly ConcurrentDictionary<GameProtocolNumber, bool> lostAnswers = [];

    /// <summary>Hears everything and answers nothing, not even heartbeats.</summary>
    public volatile bool StopAnswering;

    /// <summary>Passes before each answer.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>Refuses the next request of this number with a code.</summary>
    public void RefuseNext(GameProtocolNumber request, ErrorCode code) => refusals[request] = code;

    /// <summary>Cuts the connection, without a goodbye, when the next request of this number comes.</summary>
    public void CutAt(GameProtocolNumber request) => cuts[request] = true;

    /// <summary>Does what the next request of this number asks for, but cuts the connection before the answer.</summary>
    public void LoseAnswerTo(GameProtocolNumber request) => lostAnswers[request] = true;

    internal bool TakeRefusal(GameProtocolNumber request, out ErrorCode code) => refusals.TryRemove(request, out code);

    internal bool TakeCut(GameProtocolNumber request) => cuts.TryRemove(request, out _);

    internal bool TakeLostAnswer(GameProtocolNumber request) => lostAnswers.TryRemove(request, out _);
}
