using System.Collections.Concurrent;
using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Com.Zelk.Protocol;
using Zelk.Server;
using Zelk.Server.Tests;
using Zelk.Tables;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Benchmarks;

/// <summary>
/// Lets many clients log in at once and ask for chat messages for ten seconds, thirty times as often as players do.
/// It prints how long they waited for replies. Aim: 99 of 100 under 20 ms.
/// </summary>
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 0, iterationCount: 1)]
public class ServerBenchmarks
{
    private static readonly TimeSpan length = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(100);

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
        using var server = LocalServer.Start(new LocalServerOptions { Port = 0, DataFolder = folder });
        await Task.WhenAll(Enumerable.Range(0, Clients).Select(i => Play(server.Address, $"client {i}")));
    }

    [GlobalCleanup]
    public void Report()
    {
        var sorted = waits.Order().ToList();
        Console.WriteLine($"// {sorted.Count} replies, ms: median {sorted[sorted.Count / 2]:0.00},"
            + $" 99 % {sorted[sorted.Count * 99 / 100]:0.00}, longest {sorted[^1]:0.00}");
        Directory.Delete(folder, recursive: true);
    }

    private async Task Play(Uri address, string name)
    {
        using var client = await TestClient.Playing(address, name);
        for (var begin = Stopwatch.StartNew(); begin.Elapsed < length;)
        {
            var sent = Stopwatch.GetTimestamp();
            await client.Ask(new ChatHistoryReq { ChatType = ChatType.ServerChat, ChannelId = 1 });
            waits.Add(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
            await Task.Delay(pause);
        }
    }
}
