using System.Collections.Concurrent;
using System.Net;
using System.Net.WebSockets;
using Com.Zelk.Protocol;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Zelk.Frames;
using Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Client.Tests;

/// <summary>What can become of an answer on its way.</summary>
public enum Spoiling
{
    Lost,
    Refused,
    /// <summary>It says that all is well, and nothing else.</summary>
    Empty,
    Damaged,
    /// <summary>The line ends in its place.</summary>
    Cut,
    /// <summary>Later than anybody waits.</summary>
    Late,
}

/// <summary>Stands between the game and its server, and spoils the answers that a test names.</summary>
public sealed class SpoilingProxy : IDisposable
{
    private const int RefusalCode = (int)ErrorCode.RequestParamError;

    // Seconds of the game.
    private const float Lateness = 40;

    private readonly WebApplication app;
    private readonly HttpClient client = new();
    private readonly CancellationTokenSource end = new();
    private readonly ConcurrentDictionary<string, Spoiling> orders = [];
    private readonly ConcurrentDictionary<string, string> texts = [];
    private readonly ConcurrentDictionary<int, bool> withheld = [];
    private readonly Uri server;
    private volatile bool hasSpoilt;
    private volatile bool isLate;
    private int withheldCalls;

    public SpoilingProxy(Uri server)
    {
        this.server = server;
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(static kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        app = builder.Build();
        app.UseWebSockets();
        app.Run(context => context.WebSockets.IsWebSocketRequest ? Play(context) : Answer(context));
        // The game's own thread would wait for itself.
        Task.Run(() => app.StartAsync()).Wait();
        Address = new Uri(app.Urls.First());
    }

    public Uri Address { get; }

    /// <summary>Whether the line of now has brought something that can't be used.</summary>
    public bool HasSpoilt => hasSpoilt;

    /// <summary>How many calls of services wait for an answer that never comes, or comes late.</summary>
    public int WithheldCalls => withheldCalls;

    /// <summary>Whether the answer to the game's request of this number never comes, or comes late; what follows a late one waits with it.</summary>
    public bool Withholds(int? request) => isLate || (request is { } number && withheld.ContainsKey(number));

    /// <summary>Spoils the next answer of this name: the last part of a service's path, or a message's number.</summary>
    public void Spoil(string answer, Spoiling how) => orders[answer] = how;

    /// <summary>Puts another text in the place of a service's next answer.</summary>
    public void Replace(string service, string text) => texts[service] = text;

    public void Dispose()
    {
        end.Cancel();
        Task.Run(async () => await app.DisposeAsync()).Wait();
        client.Dispose();
    }

    private async Task Answer(HttpContext context)
    {
        var path = context.Request.Path.Value!;
        using var response = await client.PostAsync(new Uri(server, path), new StreamContent(context.Request.Body));
        // Also the game itself is reached through here.
        var text = (await response.Content.ReadAsStringAsync()).Replace($"\"port\":{server.Port}", $"\"port\":{Address.Port}");
        var service = path[(path.LastIndexOf('/') + 1)..];
        if (texts.TryRemove(service, out var other)) text = other;
        if (orders.TryRemove(service, out var how))
        {
            if (how is Spoiling.Lost or Spoiling.Late) Interlocked.Increment(ref withheldCalls);
            if (how == Spoiling.Lost) await Task.Delay(Timeout.Infinite, context.RequestAborted);
            if (how == Spoiling.Late)
            {
                await LoseTime();
                Interlocked.Decrement(ref withheldCalls);
            }
            if (how == Spoiling.Cut)
            {
                context.Abort();
                return;
            }
            text = how switch
            {
                Spoiling.Refused => $$"""{"code":{{RefusalCode}},"msg":"refused"}""",
                Spoiling.Empty => """{"code":0,"msg":"","data":{"accountAndServerInfoOutputVoList":[]}}""",
                Spoiling.Damaged => text[..(text.Length / 2)],
                _ => text,
            };
        }
        await context.Response.WriteAsync(text);
    }

    private async Task Play(HttpContext context)
    {
        hasSpoilt = isLate = false;
        using var game = await context.WebSockets.AcceptWebSocketAsync();
        using var line = new ClientWebSocket();
        await line.ConnectAsync(new UriBuilder(server) { Scheme = "ws", Path = context.Request.Path }.Uri, end.Token);
        await Task.WhenAny(Carry(game, line, static frame => Task.FromResult<byte[]?>(frame)), Carry(line, game, Spoil));
        game.Abort();
        line.Abort();
    }

    private async Task Carry(WebSocket from, WebSocket to, Func<byte[], Task<byte[]?>> change)
    {
        var buffer = new byte[1 << 20];
        while (true)
        {
            var length = 0;
            ValueWebSocketReceiveResult part;
            do
            {
                part = await from.ReceiveAsync(buffer.AsMemory(length), end.Token);
                length += part.Count;
            }
            while (!part.EndOfMessage);
            if (part.MessageType == WebSocketMessageType.Close)
            {
                await to.CloseOutputAsync(from.CloseStatus ?? WebSocketCloseStatus.NormalClosure, null, end.Token);
                return;
            }
            if (await change(buffer[..length]) is { } frame) await to.SendAsync(frame, WebSocketMessageType.Binary, true, end.Token);
        }
    }

    private async Task<byte[]?> Spoil(byte[] frame)
    {
        var header = NetworkMessageHeader.Parse(frame);
        if (!orders.TryRemove(((GameProtocolNumber)header.CMD).ToString(), out var how)) return frame;
        hasSpoilt = true;
        // Nobody waits for a push.
        if (how == Spoiling.Lost && header.SequenceNumber != 0) withheld[header.SequenceNumber] = true;
        switch (how)
        {
            case Spoiling.Lost:
                return null;
            case Spoiling.Cut:
                throw new IOException("The line is cut.");
            case Spoiling.Late:
                isLate = true;
                await LoseTime();
                isLate = false;
                return frame;
            case Spoiling.Refused:
                return Frame(header with { ResponseCode = RefusalCode });
            case Spoiling.Damaged:
                // A text that is longer than the message.
                return Frame(header, 0x3A, 0x7F);
            default:
                return Frame(header);
        }
    }

    private async Task LoseTime()
    {
        for (var due = Clock.UnscaledTime + Lateness; Clock.UnscaledTime < due;)
            await Task.Delay(1, end.Token);
    }

    private static byte[] Frame(NetworkMessageHeader header, params byte[] body)
    {
        byte[] frame = [.. new byte[NetworkMessageHeader.HEADER_LENGTH], .. body];
        (header with { TotalLength = frame.Length }).WriteTo(frame);
        return frame;
    }
}
