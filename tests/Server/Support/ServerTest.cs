/*
 * Gives a test its own server, started on the first use of Server from the Options in force at
 * that moment, with the shared clock as its time. Client and Player put what they make in a list,
 * so Dispose can close the clients before it stops the server they talk to.
 */
namespace Zelk.Server.Tests;

/// <summary>A server of its own for each test, with a clock that the test sets.</summary>
public abstract class ServerTest : IDisposable
{
    private protected readonly TestClock clock = new();
    private readonly List<TestClient> clients = [];
    private LocalServer? server;

    private protected LocalServer Server => server ??= LocalServer.Start(Options);

    private protected virtual LocalServerOptions Options =>
        new()
        {
            Port = 0, DataFolder = null, MapFolder = Path.Combine(AppContext.BaseDirectory, "Battle", "maps"), Clock = clock, Seed = 1,
            AllowsDeveloperCommands = true, TakesPlayMoney = true, BlockedWords = ["mud"], Log = Console.WriteLine,
        };

    private protected TestClient Client(string userId = "|||a|b|")
    {
        var client = new TestClient(Server.Address, userId);
        clients.Add(client);
        return client;
    }

    /// <summary>
    /// Signs in before it enters, because the login carries the id and token that signing in
    /// fetches.
    /// </summary>
    private protected async Task<TestClient> Player(string userId = "|||a|b|")
    {
        var client = Client(userId);
        await client.SignIn();
        await client.EnterGame();
        return client;
    }

    public virtual void Dispose()
    {
        foreach (var client in clients)
            client.Dispose();
        server?.Dispose();
    }
}
