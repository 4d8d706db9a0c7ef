using System.Net;
using Zelk.Server.Accounts;
using Zelk.Server.Features.Battle;
using Zelk.Server.Features.Purchases;
using Zelk.Server.Files;
using Zelk.Server.Players;
using Zelk.Server.Sessions;
using Zelk.Server.Storage;
using Zelk.Tables;

namespace Zelk.Server;

/// <summary>
/// The login, game, order and file server of one machine, for its own players only. The design tables must be registered with
/// the table system.
/// </summary>
public sealed class LocalServer : IDisposable
{
    private const int LargestCall = 64 * 1024;

    private static readonly TimeSpan watchPeriod = TimeSpan.FromSeconds(1);

    private readonly WebApplication app;
    private readonly Database database;
    private readonly AccountBook accounts;
    private readonly RoleBook roles;
    private readonly GameServer game;
    private readonly Timer watch;

    private LocalServer(LocalServerOptions options, Database database)
    {
        this.database = database;
        var clock = new GameClock(options.Clock);
        var secrets = new Secrets(database);
        accounts = new AccountBook(database, secrets);
        roles = new RoleBook(database, clock, options.Seed, options.Log)
        {
            HasNeighbours = options.HasNeighbours, BlockedWords = new BlockedWords(options.BlockedWords), Signs = options.Signs,
            Rooms = new RoomMaps(options.MapFolder),
        };
        game = new GameServer(accounts, roles, clock, Switches, options);

        app = Listener(options);
        new LoginService(accounts, roles, options, () => Address).Serve(app);
        new OrderService(accounts, roles, secrets, options.TakesPlayMoney).Serve(app);
        if (options.BundleFolder != null)
            new FileService(options.BundleFolder).Serve(app);
        app.Map("/websocket", Play);
        watch = new Timer(_ => game.Watch(), null, watchPeriod, watchPeriod);
    }

    /// <summary>Such as "http://127.0.0.1:8079".</summary>
    public Uri Address => new(app.Urls.First());

    /// <summary>Set when the players' file was damaged at the start, for them to be told.</summary>
    public DataRepair? Repair => database.Repair;

    /// <summary>All who have a role, the last player first.</summary>
    public IReadOnlyList<KnownPlayer> KnownPlayers => roles.ListKnown();

    /// <summary>Whether an identity has signed in here before.</summary>
    public bool Knows(string identity) => accounts.Find(identity) > 0;

    /// <summary>Faults that tests can ask for.</summary>
    public ServerSwitches Switches { get; } = new();

    /// <exception cref="DataFolderTakenException">Another server has the data folder.</exception>
    /// <exception cref="IOException">Another program has the port, or the data folder can't be used.</exception>
    public static LocalServer Start(LocalServerOptions options)
    {
        var database = new Database(options.DataFolder, options.Log);
        LocalServer? server = null;
        try
        {
            server = new LocalServer(options, database);
            Finish(() => server.app.StartAsync());
            return server;
        }
        catch
        {
            (server ?? (IDisposable)database).Dispose();
            throw;
        }
    }

    /// <summary>Ends the game of an account and keeps it out until it is pardoned.</summary>
    public void Ban(long uuid)
    {
        accounts.Ban(uuid, banned: true);
        End(uuid, LogoutReason.Banned);
    }

    public void Pardon(long uuid) => accounts.Ban(uuid, banned: false);

    public void Kick(long uuid) => End(uuid, LogoutReason.Kicked);

    /// <summary>Cuts all connections, without a goodbye.</summary>
    public void CutConnections() => game.CutAll();

    /// <summary>Ends all games; what players did is kept.</summary>
    public void Dispose()
    {
        using (var watched = new ManualResetEvent(false))
            if (watch.Dispose(watched))
                watched.WaitOne();
        game.Close();
        Finish(async () =>
        {
            await app.StopAsync();
            await app.DisposeAsync();
        });
        database.Dispose();
    }

    // On a thread of its own: a game's main thread that waits here would hold up what it waits for.
    private static void Finish(Func<Task> work) => Task.Run(work).GetAwaiter().GetResult();

    private static WebApplication Listener(LocalServerOptions options)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, options.Port);
            kestrel.Limits.MaxRequestBodySize = LargestCall;
        });
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, OwnerLifetime>();

        var app = builder.Build();
        // Any web page may send to this machine, but never without naming itself here.
        app.Use((context, next) =>
        {
            if (IsOwn(context.Request))
                return next();
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return Task.CompletedTask;
        });
        app.Use(async (context, next) =>
        {
            try
            {
                await next();
            }
            catch (Exception exception) when (!context.RequestAborted.IsCancellationRequested)
            {
                options.Log($"{context.Request.Path}: {exception}");
                throw;
            }
        });
        app.UseWebSockets();
        return app;
    }

    private static bool IsOwn(HttpRequest request) => request.Headers.Origin.Count == 0
        && (request.Host.Host == "localhost" || (IPAddress.TryParse(request.Host.Host, out var address) && IPAddress.IsLoopback(address)));

    private void End(long uuid, LogoutReason reason)
    {
        if (roles.OfAccount(uuid) is { } player)
            game.End(player, reason);
    }

    private async Task Play(HttpContext context)
    {
        if (context.WebSockets.IsWebSocketRequest)
            await game.Serve(await context.WebSockets.AcceptWebSocketAsync());
        else
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
    }
}
