using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;
using Zelk.Server.Features;
using Zelk.Server.Features.Battle;
using Zelk.Server.Features.Profile;
using Zelk.Server.Sessions;

namespace Zelk.Server.Players;

/// <summary>A role and the connection it is played over. One request at a time works on it.</summary>
internal sealed partial class Player(long roleId, long uuid, StateShelf shelf, RoleBook roles, GameClock clock, Random random)
{
    // Two players who change each other inside their requests would wait for each other for ever.
    [ThreadStatic]
    private static Player? atWork;

    private readonly Lock access = new();
    private readonly List<IMessage> pushes = [];
    private bool isPrepared;

    public long RoleId => roleId;

    public long Uuid => uuid;

    public GameClock Clock => clock;

    public Random Random => random;

    /// <summary>What may be seen of all the others.</summary>
    public OtherPlayers Others => new(roles);

    /// <summary>Who waits in the rooms of battles.</summary>
    public RoomMaps Rooms => roles.Rooms;

    /// <summary>None while nobody plays.</summary>
    public Connection? Connection { get; private set; }

    /// <summary>The player as others see them: name, level, looks.</summary>
    public UserBaseInfo Profile => State<ProfileState>().Profile;

    /// <summary>What is kept of the player in this kind of message. A refused request changes nothing of it.</summary>
    public T State<T>() where T : class, IMessage<T>, new() => shelf.Take<T>();

    /// <summary>The state after the last finished request, for others: nobody waits for the one in hand.</summary>
    public T Look<T>() where T : class, IMessage<T>, new() => shelf.Look<T>();

    public void Log(string message) => roles.Log($"Role {roleId}: {message}");

    /// <summary>Sends a message before the reply to the request in hand, once and as it is at the end.</summary>
    public void Push(IMessage message)
    {
        if (!pushes.Exists(pending => ReferenceEquals(pending, message)))
            pushes.Add(message);
    }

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
            TakeParcels();
            var answer = Run(handle, request: request);
            if (answer.IsFirst)
                asker.Reply(request, answer.Code, answer.Message);
            SendPushes();
            if (!answer.IsFirst)
                asker.Reply(request, answer.Code, answer.Message);
        }
    }

    /// <summary>Runs a change that nobody asked for over the connection, and tells the player of it.</summary>
    public ErrorCode Change(Func<Player, ErrorCode> change)
    {
        lock (access)
        {
            TakeParcels();
            var code = Run(player => change(player)).Code;
            SendPushes();
            return code;
        }
    }

    /// <summary>Begins to play over a connection, which first hears the whole state.</summary>
    /// <param name="connection">Over which the player came.</param>
    /// <param name="isReturn">The client was in the game already, and its line broke.</param>
    /// <returns>The connection that was played over until now.</returns>
    public Connection? Enter(Connection connection, bool isReturn)
    {
        lock (access)
        {
            var former = Connection;
            // The date may have been set right since the last login.
            isPrepared = false;
            // Nobody hears of what arrived meanwhile before the whole state.
            Connection = null;
            TakeParcels();
            var playedMs = Look<RoleState>().PlayedMs;
            Connection = connection;
            Run(_ =>
            {
                ListenTo(connection.DeviceId, isReturn);
                // Before the whole state: what a client does on an answer, it does with what it knew when it asked.
                RepeatAnswers(connection);
                Profile.LoginNum++;
                // Whoever comes back over a new line, before the server has missed the old one, was there until now.
                if (former != null)
                    Profile.LogoutTimeMs = clock.NowMs;
                // A killed server has seen nobody leave.
                else if (Profile.LogoutTimeMs < Profile.LoginTimeMs)
                    Profile.LogoutTimeMs = playedMs;
                Profile.LoginTimeMs = clock.NowMs;
                ForgetAmounts();
                pushes.Clear();
                foreach (var push in FeatureCatalogue.Greet(this))
                    Push(push);
                return ErrorCode.NoError;
            });
            SendPushes();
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
            Run(_ =>
            {
                Profile.LogoutTimeMs = clock.NowMs;
                return ErrorCode.NoError;
            });
            pushes.Clear();
        }
    }

    private Answer Run(Func<Player, Answer> handle, long parcel = 0, NetworkMessageData? request = null)
    {
        if (atWork != null)
            throw new InvalidOperationException($"Role {atWork.RoleId} is at work: changes of others go by {nameof(SendParcel)}.");
        atWork = this;
        clock.Hold();
        var isDone = false;
        try
        {
            formerStartMs ??= Look<ProfileState>().Profile?.LoginTimeMs ?? 0;
            PassTime();
            var answer = handle(this);
            if (answer.Code == ErrorCode.NoError)
            {
                PushAmounts(answer.Told);
                Save(parcel, request, answer);
                isDone = true;
            }
            return answer;
        }
        finally
        {
            atWork = null;
            clock.Release();
            if (!isDone)
                Undo();
            ReleaseNames();
            LeaveBoard();
        }
    }

    private void Save(long parcel, NetworkMessageData? request, Answer answer)
    {
        var changes = shelf.FindChanges();
        if (changes.Count == 0 && parcel == 0 && outgoing.Count == 0)
            return;
        if (request != null && FeatureCatalogue.IsAwaited(request.cmd))
            changes[AnswerState.Descriptor.FullName] = KeepAnswer(request, answer).ToByteArray();
        roles.Write(this, changes, outgoing, parcel);
        shelf.Keep(changes);
        outgoing.Clear();
    }

    private void Undo()
    {
        shelf.Undo();
        isPrepared = false;
        pushes.Clear();
        outgoing.Clear();
        ForgetAmounts();
        gains.Clear();
    }

    private void SendPushes()
    {
        foreach (var message in pushes)
            Connection?.Push(message);
        pushes.Clear();
    }
}
