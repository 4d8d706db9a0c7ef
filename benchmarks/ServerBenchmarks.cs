/*
 * Puts load on a local server from many clients in the same process and collects the time each
 * reply takes. Each benchmark starts its own server, logs the clients in and lets them run Play
 * side by side: PollChat with chat requests only, Meet with a round of requests between pairs.
 * Play adds its waiting times to the shared bag, and Report sorts and prints them once the
 * benchmark is over, then deletes the data folder.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server;
using Zelk.Server.Tests;
using Zelk.Tables;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Benchmarks;

/// <summary>
/// Lets many clients log in at once and play for ten seconds: they ask for chat messages thirty times as often as players do, or do something
/// with each other every second. It prints how long they waited for replies. Aim: 99 of 100 under 20 ms, or 50 ms for what they do together.
/// </summary>
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 0, iterationCount: 1)]
public class ServerBenchmarks
{
    private const int PlayerExperience = 4;
    private const int LevelRanking = 5;

    private static readonly TimeSpan length = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan pollPause = TimeSpan.FromMilliseconds(100);
    /// <summary>
    /// In ten seconds this leaves time for about ten steps, once through the cases of Mingle.
    /// </summary>
    private static readonly TimeSpan meetPause = TimeSpan.FromSeconds(1);

    /// <summary>
    /// The clients' loops add to it at the same time, which a plain list would not allow.
    /// </summary>
    private readonly ConcurrentBag<double> waits = [];
    private string folder = "";

    [Params(200)] public int Clients { get; set; }

    [GlobalSetup]
    public void FindTables()
    {
        TableDataSystem.Event_OnLoadOneTableData += TableLoadBenchmarks.TableText;
        folder = Directory.CreateTempSubdirectory().FullName;
    }

    [Benchmark]
    public async Task PollChat()
    {
        // Port 0 leaves the choice of a free port to the system, so the clients take the address
        // from the server.
        using var server = LocalServer.Start(new LocalServerOptions { Port = 0, DataFolder = folder, MapFolder = folder });
        await Task.WhenAll(Enumerable.Range(0, Clients).Select(async i =>
        {
            using var client = await TestClient.Playing(server.Address, $"client {i}");
            await Play(client, pollPause, static _ => ReadChat());
        }));
    }

    [Benchmark]
    public async Task Meet()
    {
        using var server = LocalServer.Start(new LocalServerOptions { Port = 0, DataFolder = folder, MapFolder = folder, AllowsDeveloperCommands = true });
        // All clients must be logged in before the play begins, because each needs the RoleId of
        // its partner.
        var clients = await Task.WhenAll(Enumerable.Range(0, Clients).Select(async i =>
        {
            var client = await TestClient.Playing(server.Address, $"client {i}");
            await client.Gain((PlayerExperience, 5_000));
            return client;
        }));
        // Flipping the lowest bit makes pairs: 0 with 1, 6 with 7, and back. The number of clients
        // must therefore be even.
        await Task.WhenAll(clients.Select((client, i) => Play(client, meetPause, step => Mingle(step, clients[i ^ 1].RoleId))));
        // Nobody leaves before all have finished, so a partner stays connected to the end.
        foreach (var client in clients)
            client.Dispose();
    }

    [GlobalCleanup]
    public void Report()
    {
        // The figures are picked by index, which needs at least one reply. Of 20000 sorted times,
        // the median is at index 10000 and the 99 % mark at 19800.
        var sorted = waits.Order().ToList();
        Console.WriteLine($"// {sorted.Count} replies, ms: median {sorted[sorted.Count / 2]:0.00},"
            + $" 99 % {sorted[sorted.Count * 99 / 100]:0.00}, longest {sorted[^1]:0.00}");
        Directory.Delete(folder, recursive: true);
    }

    private static ChatHistoryReq ReadChat() => new() { ChatType = ChatType.ServerChat, ChannelId = 1 };

    private static ChatSendReq Say(ChatType place, long to) => new()
    {
        ChatType = place, ReceiverId = to, Msg = new ChatMsgContentProtocal { ContentType = ChatContentType.ChatText, TextContent = "Good evening!" },
    };

    // Friends are made with the first steps; what comes too early or twice is refused, as it should be.
    private static IMessage Mingle(int step, long friend) => (step % 10) switch
    {
        0 => new FriendApplyReq { PlayerRoleId = friend },
        1 => new FriendAcceptApplyReq { PlayerRoleId = friend, Accept = true },
        2 => Say(ChatType.ServerChat, 0),
        3 => new FriendGiftEnergyReq { PlayerRoleId = friend },
        4 => new FriendGainGiftEnergyReq { PlayerRoleId = friend },
        5 => new RankListReq { RankId = LevelRanking },
        6 => new RankPraiseReq { RankId = LevelRanking },
        7 => new OtherPlayerReq { RoleId = friend },
        8 => Say(ChatType.PlayerChat, friend),
        _ => ReadChat(),
    };

    /// <summary>
    /// Asks one thing after another until the time is up. The clock is looked at only between
    /// requests, so the last request and its pause may run past the end.
    /// </summary>
    private async Task Play(TestClient client, TimeSpan pause, Func<int, IMessage> next)
    {
        // Players don't do things in step.
        await Task.Delay(pause * Random.Shared.NextDouble());
        var step = 0;
        for (var begin = Stopwatch.StartNew(); begin.Elapsed < length;)
        {
            var sent = Stopwatch.GetTimestamp();
            // Waits for the reply before going on, so a client has one request open at a time. The
            // step number grows by one with each request and selects the next in Mingle.
            await client.Ask(next(step++));
            waits.Add(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
            // The pause starts after the reply and is not part of the measured wait, so a slow
            // server also gets fewer requests.
            await Task.Delay(pause);
        }
    }
}
