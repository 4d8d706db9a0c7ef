using System.Collections.Concurrent;
using System.Net;
using System.Net.Http;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using Com.Zelk.Protocol;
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

    private static readonly TimeSpan lateness = TimeSpan.FromSeconds(1.5);

    private readonly HttpListener listener = new();
    private readonly HttpClient client = new();
    private readonly CancellationTokenSource end = new();
    private readonly ConcurrentDictionary<string, Spoiling> orders = [];
    private readonly ConcurrentDictionary<string, string> texts = [];
    private readonly Uri server;

    public SpoilingProxy(Uri server)
    {
        this.server = server;
        Address = new Uri($"http://127.0.0.1:{FindPort()}/");
        listener.Prefixes.Add(Address.ToString());
        listener.Start();
        Task.Run(Listen);
    }

    public Uri Address { get; }

    /// <summary>Spoils the next answer of this name: the last part of a service's path, or a message's number.</summary>
    public void Spoil(string answer, Spoiling how) => orders[answer] = how;

    /// <summary>Puts another text in the place of a service's next answer.</summary>
    public void Replace(string service, string text) => texts[service] = text;

    public void Dispose()
    {
        end.Cancel();
        listener.Close();
        client.Dispose();
    }

    private static int FindPort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private async Task Listen()
    {
        while (!end.IsCancellationRequested)
        {
            var context = await listener.GetContextAsync();
            _ = context.Request.IsWebSocketRequest ? Play(context) : Answer(context);
        }
    }

    private async Task Answer(HttpListenerContext context)
    {
        var path = context.Request.Url!.AbsolutePath;
        using var body = new MemoryStream();
        await context.Request.InputStream.CopyToAsync(body);
        using var response = await client.PostAsync(new Uri(server, path), new ByteArrayContent(body.ToArray()));
        // Also the game itself is reached through here.
        var text = (await response.Content.ReadAsStringAsync()).Replace($"\"port\":{server.Port}", $"\"port\":{Address.Port}");
        var service = path[(path.LastIndexOf('/') + 1)..];
        if (texts.TryRemove(service, out var other)) text = other;
        if (orders.TryRemove(service, out var how))
        {
            if (how == Spoiling.Lost) return;
            if (how == Spoiling.Late) await Task.Delay(lateness);
            if (how == Spoiling.Cut)
            {
                context.Response.Abort();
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
        context.Response.Close(Encoding.UTF8.GetBytes(text), willBlock: false);
    }

    private async Task Play(HttpListenerContext context)
    {
        using var game = (await context.AcceptWebSocketAsync(null)).WebSocket;
        using var line = new ClientWebSocket();
        await line.ConnectAsync(new UriBuilder(server) { Scheme = "ws", Path = context.Request.Url!.AbsolutePath }.Uri, end.Token);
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
        switch (how)
        {
            case Spoiling.Lost:
                return null;
            case Spoiling.Cut:
                throw new IOException("The line is cut.");
            case Spoiling.Late:
                await Task.Delay(lateness);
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

    private static byte[] Frame(NetworkMessageHeader header, params byte[] body)
    {
        byte[] frame = [.. new byte[NetworkMessageHeader.HEADER_LENGTH], .. body];
        (header with { TotalLength = frame.Length }).WriteTo(frame);
        return frame;
    }
}
