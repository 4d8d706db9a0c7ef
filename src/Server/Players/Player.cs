using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;
using Zelk.Server.Features;
using Zelk.Server.Sessions;

namespace Zelk.Server.Players;

/// <summary>A role and the connection it is played over. One request at a time works on it.</summary>
internal sealed partial class Player(long roleId, long uuid, RoleState state, RoleBook roles, GameClock clock, Random random)
{
    private readonly Lock access = new();
    private readonly List<IMessage> pushesAhead = [];
    private readonly List<IMessage> pushes = [];
    private volatile byte[] saved = state.ToByteArray();
    private bool isPrepared;

    public long RoleId => roleId;

    public long Uuid => uuid;

    public RoleState State { get; private set; } = state;

    public GameClock Clock => clock;

    public Random Random => random;

    public RoleBook Roles => roles;

    /// <summary>None while nobody plays.</summary>
    public Connection? Connection { get; private set; }

    /// <summary>Sends a message after the reply to the request in hand, once and as it is then.</summary>
    public void Push(IMessage message)
    {
        if (!pushes.Exists(pending => ReferenceEquals(pending, message)))
            pushes.Add(message);
    }

    /// <summary>Sends a message before the reply, for screens that show the new state as soon as the reply comes.</summary>
    public void PushAhead(IMessage message) => pushesAhead.Add(message);

    /// <summary>
    /// Runs a request. What it changes is written before anybody hears of it; a refused or failed one changes nothing.
    /// </summary>
    public void Answer(Connection asker, NetworkMessageData request, Func<Player, Answer> handle)
    {
        lock (access)
        {
            // A client that was replaced may still have requests on their way.
            if (asker != Connection)
                return;
            var answer = Run(handle);
            foreach (var message in TakeAll(pushesAhead))
                asker.Push(message);
            asker.Reply(request, answer.Code, answer.Message);
            foreach (var message in TakeAll(pushes))
                asker.Push(message);
        }
    }

    /// <summary>Runs a change that nobody asked for over the connection, and tells the player of it.</summary>
    public ErrorCode Change(Func<Player, ErrorCode> change)
    {
        lock (access)
        {
            var code = Run(player => change(player)).Code;
            foreach (var message in (IMessage[])[.. TakeAll(pushesAhead), .. TakeAll(pushes)])
                Connection?.Push(message);
            return code;
        }
    }

    /// <summary>Begins to play over a connection, which first hears the whole state.</summary>
    /// <returns>The connection that was played over until now.</returns>
    public Connection? Enter(Connection connection)
    {
        lock (access)
        {
            var former = Connection;
            Connection = connection;
            Change(player =>
            {
                player.State.Profile.LoginNum++;
                player.State.Profile.LoginTimeMs = clock.NowMs;
                pushes.Clear();
                foreach (var push in FeatureCatalogue.Greet(player))
                    player.Push(push);
                return ErrorCode.NoError;
            });
            return former;
        }
    }

    public void Leave(Connection connection)
    {
        lock (access)
        {
            if (Connection != connection)
                return;
            Connection = null;
            Run(player =>
            {
                player.State.Profile.LogoutTimeMs = clock.NowMs;
                return ErrorCode.NoError;
            });
        }
    }

    /// <summary>The state as others see it: after the last finished request, and without waiting for the one in hand.</summary>
    public RoleState Look() => RoleState.Parser.ParseFrom(saved);

    private Answer Run(Func<Player, Answer> handle)
    {
        var isDone = false;
        try
        {
            if (!isPrepared)
                FeatureCatalogue.Prepare(this);
            isPrepared = true;
            PassTime();
            var answer = handle(this);
            if (answer.Code == ErrorCode.NoError)
            {
                PushItemChanges();
                Save();
                isDone = true;
            }
            return answer;
        }
        finally
        {
            if (!isDone)
                Undo();
        }
    }

    private void Save()
    {
        var bytes = State.ToByteArray();
        if (bytes.AsSpan().SequenceEqual(saved))
            return;
        roles.Write(this, bytes);
        saved = bytes;
    }

    private void Undo()
    {
        State = RoleState.Parser.ParseFrom(saved);
        isPrepared = false;
        pushesAhead.Clear();
        pushes.Clear();
        ForgetItemChanges();
    }

    private static IMessage[] TakeAll(List<IMessage> messages)
    {
        IMessage[] all = [.. messages];
        messages.Clear();
        return all;
    }
}
