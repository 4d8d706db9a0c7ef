/*
 * Carries each client from its socket to a player and routes its requests. Serve registers a
 * Connection and runs it; the connection hands each decoded frame to Handle, which applies the
 * test switches and then calls Answer inside Guard. Login and CreateRole lead to Enter, which ties
 * a Player to the connection; other requests need that player and go to the feature that answers
 * them. Watch has to be called again and again from outside, since it ends silent lines and looks
 * after idle players. Connections run side by side, so what they share here lies in concurrent
 * dictionaries and a volatile flag.
 */
using System.Collections.Concurrent;
using System.Net.WebSockets;
using Com.Zelk.Protocol;
using Microsoft.Data.Sqlite;
using Zelk.Protocol;
using Zelk.Server.Accounts;
using Zelk.Server.Features;
using Zelk.Server.Features.Profile;
using Zelk.Server.Players;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Sessions;

/// <summary>Plays the game with all who are connected.</summary>
internal sealed class GameServer(
    AccountBook accounts, RoleBook roles, GameClock clock, ServerSwitches switches, LocalServerOptions options)
{
    private static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(120);

    /// <summary>
    /// Up to 32 connections without a login are left alone. From 33 on, the oldest is cut if it has
    /// waited more than 10 seconds; from 1001 on, it is cut however short its wait.
    /// </summary>
    private const int FewStrangers = 32;
    private const int MostStrangers = 1000;
    private const long LongestLoginMs = 10_000;

    // What the database says of a disk, and the code by which players read it. Nothing else answers with that.
    private const int NoSpace = 13;
    private const ErrorCode DiskIsFull = (ErrorCode)90001;

    /// <summary>
    /// Used as a set; the values mean nothing.
    /// </summary>
    private readonly ConcurrentDictionary<Connection, bool> connections = [];
    private readonly ConcurrentDictionary<GameProtocolNumber, bool> unanswered = [];
    private volatile bool isClosed;

    public GameClock Clock => clock;

    public async Task Serve(WebSocket socket)
    {
        var connection = new Connection(socket, this);
        // Registered before isClosed is read, while Close sets the flag before it goes through the
        // connections. So a socket that arrives during Close is cut by one side or the other.
        connections[connection] = true;
        // Whoever comes in while the server ends would hold it up.
        if (isClosed)
            connection.Cut();
        CutStranger();
        await connection.Run();
        connections.TryRemove(connection, out _);
        connection.Player?.Leave(connection);
    }

    // Everybody comes back at once when a line was broken, but nobody needs long to log in: who has waited longer will not.
    private void CutStranger()
    {
        // The newcomer is already registered and counts too. At most one connection is cut for
        // each arrival.
        var strangers = connections.Keys.Where(other => other.IsStranger).ToList();
        if (strangers.Count > FewStrangers && strangers.MinBy(stranger => stranger.Since) is { } first
            && (strangers.Count > MostStrangers || Environment.TickCount64 - first.Since > LongestLoginMs))
            first.Cut();
    }

    /// <summary>Looks after those who sent nothing: energy comes back, days begin, and dead lines end.</summary>
    public void Watch()
    {
        // Keys is a snapshot, so connections may come and go during the round. A dismissed one
        // stays registered until its Serve ends.
        foreach (var connection in connections.Keys)
            if (connection.Silence >= longestSilence)
                Dismiss(connection, new HeartBeatNotify { Time = clock.NowMs });
            else
                LookAfter(connection);
    }

    public async ValueTask Handle(Connection connection, NetworkMessageData request)
    {
        // A cut is taken even while StopAnswering is set. Lost answers and refusals are looked at
        // only after that check, so they stay armed until answering resumes. The connection awaits
        // this method for each frame, so Delay also holds back its later requests.
        if (switches.TakeCut(request.cmd))
        {
            connection.Cut();
            return;
        }
        if (switches.Delay > TimeSpan.Zero)
            await Task.Delay(switches.Delay);
        if (switches.StopAnswering)
            return;

        if (switches.TakeLostAnswer(request.cmd))
        {
            // Who is cut off first may have left before the request is done.
            connection.IsMute = true;
            Guard(connection, () => Answer(connection, request));
            connection.Cut();
            return;
        }
        // A refusal replaces the work: the request is not carried out.
        if (switches.TakeRefusal(request.cmd, out var code))
            connection.Reply(request, code);
        else if (Guard(connection, () => Answer(connection, request)) is var fault and not ErrorCode.NoError)
            connection.Reply(request, fault);
    }

    /// <summary>Ends the game of a role for a reason that the client shows.</summary>
    public void End(Player player, LogoutReason reason)
    {
        if (player.Connection is { } connection)
            Dismiss(connection, new LogoutNotify { Type = (int)reason });
    }

    public void CutAll()
    {
        foreach (var connection in connections.Keys)
            connection.Cut();
    }

    /// <summary>Cuts all connections, also those that are only now being made.</summary>
    public void Close()
    {
        isClosed = true;
        CutAll();
    }

    private void Answer(Connection connection, NetworkMessageData request)
    {
        switch (request.cmd)
        {
            case GameProtocolNumber.CmdHeartBeatReq:
                connection.Reply(request, ErrorCode.NoError, new HeartBeatResp { Time = clock.NowMs });
                break;
            case GameProtocolNumber.CmdLoginReq:
                // A request without data is parsed as a message whose fields all have their
                // defaults.
                Login(connection, request, LoginReq.Parser.ParseFrom(request.data ?? []));
                break;
            case GameProtocolNumber.CmdCreateRoleReq:
                CreateRole(connection, request, CreateRoleReq.Parser.ParseFrom(request.data ?? []));
                break;
            // The condition covers both numbers. With developer commands allowed, they fall
            // through to the default case and need a player like any other request.
            case GameProtocolNumber.CmdGmcommandBookReq or GameProtocolNumber.CmdGmcommandReq when !options.AllowsDeveloperCommands:
                connection.Reply(request, ErrorCode.GmNotOpen);
                break;
            case GameProtocolNumber.CmdRechargeReq when !options.TakesPlayMoney:
                connection.Reply(request, ErrorCode.RechargeError);
                break;
            default:
                if (connection.Player == null)
                    connection.Reply(request, ErrorCode.UserNoLogin);
                else if (FeatureCatalogue.Find(request) is { } answer)
                    connection.Player.Answer(connection, request, answer);
                else
                    AnswerNothing(connection, request);
                break;
        }
    }

    // A screen waits for every reply, even for one that says nothing.
    private void AnswerNothing(Connection connection, NetworkMessageData request)
    {
        if (unanswered.TryAdd(request.cmd, true))
            options.Log($"Nothing answers {request.cmd} yet.");
        // A reply has the number of its request plus one. If the registry knows that number as a
        // push, no reply is sent; an unknown number still gets an empty one.
        if (ProtocolRegistry.Find(request.cmd + 1) is not { IsPush: true })
            connection.Reply(request, ErrorCode.NoError);
    }

    private void Login(Connection connection, NetworkMessageData request, LoginReq login)
    {
        if (!accounts.IsToken(login.Uuid, login.Token))
        {
            connection.Reply(request, ErrorCode.UserNoLogin);
            return;
        }
        if (accounts.IsBanned(login.Uuid))
        {
            Dismiss(connection, new LogoutNotify { Type = (int)LogoutReason.Banned });
            return;
        }

        // Another account on the same line first takes leave of its former player. A repeated
        // login of the same account keeps the player.
        if (connection.Uuid != login.Uuid)
        {
            connection.Player?.Leave(connection);
            connection.Player = null;
        }
        connection.Uuid = login.Uuid;
        connection.DeviceId = login.DeviceId;
        // Null for an account without a role: the client gets RoleId 0, and until CreateRole
        // succeeds the requests that need a player are answered with UserNoLogin.
        var player = roles.OfAccount(login.Uuid);
        connection.Reply(request, ErrorCode.NoError, new LoginResp
        {
            Uuid = login.Uuid,
            RoleId = player?.RoleId ?? 0,
            ServerId = LoginService.ServerId,
            ServerTimeMs = clock.NowMs,
            ServerTimeZone = (int)clock.Offset.TotalSeconds,
            Password = accounts.PasswordOf(login.Uuid),
            RechargeToken = accounts.RechargeTokenOf(login.Uuid),
        });
        // Comes after the reply, so that whatever entering puts into the queue reaches the client
        // behind it.
        if (player != null)
            Enter(connection, player, login.IsRelogin);
    }

    private void CreateRole(Connection connection, NetworkMessageData request, CreateRoleReq wish)
    {
        // Uuid is set only by a login that passed, so a role can be created only on a line that
        // has logged in, and only for that account.
        if (connection.Uuid == 0 || wish.Uuid != connection.Uuid || !accounts.IsToken(wish.Uuid, wish.Token))
        {
            connection.Reply(request, ErrorCode.UserNoLogin);
            return;
        }
        var (player, refusal) = roles.Create(wish.Uuid, player => Beginning.Of(player, wish));
        if (player == null)
        {
            connection.Reply(request, refusal);
            return;
        }
        connection.Reply(request, ErrorCode.NoError, new CreateRoleResp
        {
            Uuid = wish.Uuid,
            RoleId = player.RoleId,
            ServerTimeMs = clock.NowMs,
            ServerTimeZone = (int)clock.Offset.TotalSeconds,
        });
        if (connection.Player == null)
            Enter(connection, player, isRelogin: false);
    }

    private void Enter(Connection connection, Player player, bool isRelogin)
    {
        connection.Player = player;
        // Stays null when Enter throws, so a failed entry puts nobody else out.
        Connection? former = null;
        // The login is answered already: a client that got nothing after it would wait for ever.
        if (Guard(connection, () => former = player.Enter(connection, isRelogin)) is var fault and not ErrorCode.NoError)
        {
            connection.Tell(fault);
            connection.Close();
        }
        if (former == null || former == connection)
            return;
        // A client that lost its line may be back before the server has noticed.
        if (isRelogin && former.DeviceId == connection.DeviceId)
            former.Close();
        else
            Dismiss(former, new LogoutNotify { Type = (int)LogoutReason.LoggedInElsewhere });
    }

    // What fails here fails again every second, and is told once.
    private void LookAfter(Connection connection)
    {
        string? fault = null;
        try
        {
            // The work given does nothing and its result is ignored; only an exception out of
            // Change counts as a fault.
            connection.Player?.Change(static _ => ErrorCode.NoError);
        }
        catch (Exception exception)
        {
            fault = exception.Message;
            // Compares messages: the same fault in three rounds is logged once, a different one is
            // logged anew, and the first good round logs the recovery.
            if (fault != connection.Fault)
                LogFault(connection, exception);
        }
        if (fault == null && connection.Fault != null)
            options.Log($"Role {connection.Player?.RoleId ?? 0}: can be kept again.");
        connection.Fault = fault;
    }

    private static void Dismiss(Connection connection, Google.Protobuf.IMessage reason)
    {
        // Has to come before Close, which lets the queue drain but accepts nothing more.
        connection.Push(reason);
        connection.Close();
    }

    // A fault in one request must not take the connection with it.
    private ErrorCode Guard(Connection connection, Action work)
    {
        try
        {
            work();
            return ErrorCode.NoError;
        }
        catch (Exception exception)
        {
            LogFault(connection, exception);
            // Only a SqliteException with code 13 becomes 90001. Everything else, such as a
            // message that can't be parsed, becomes RequestParamError.
            return exception is SqliteException { SqliteErrorCode: NoSpace } ? DiskIsFull : ErrorCode.RequestParamError;
        }
    }

    private void LogFault(Connection connection, Exception exception) => options.Log($"Role {connection.Player?.RoleId ?? 0}: {exception}");
}
