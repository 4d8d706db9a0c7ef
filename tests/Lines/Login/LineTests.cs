using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Game.Tests.Login;

/// <summary>Servers that don't keep to the protocol.</summary>
public sealed class LineTests : GameTest
{
    [Fact]
    public void A_server_that_speaks_something_else_ends_the_try()
    {
        ConnectUntilTheEnd("gopher://127.0.0.1", 70);
        Assert.True(NetworkSystem.IsClosed);
    }

    [Fact]
    public void Who_gets_an_answer_that_cannot_be_read_hears_that_there_is_none()
    {
        using var server = new HttpListener();
        var port = FreePort();
        server.Prefixes.Add($"http://127.0.0.1:{port}/");
        server.Start();
        var serving = Task.Run(() => AnswerNonsense(server));

        var codes = new List<int>();
        NetworkSystem.OnConnected += () => NetworkSystem.Send(GameProtocolNumber.CmdLoginReq, null, data => codes.Add(data.responseCode));
        ConnectUntilTheEnd("127.0.0.1", port);
        Assert.Equal([NetworkSystem.NotAnswered], codes);
        Assert.True(serving.Wait(TimeSpan.FromSeconds(5)));
    }

    [Fact]
    public void A_lost_answer_ends_the_waiting_and_one_that_comes_late_goes_to_nobody_else()
    {
        using var server = new HttpListener();
        var port = FreePort();
        server.Prefixes.Add($"http://127.0.0.1:{port}/");
        server.Start();
        var serving = Task.Run(() => AnswerSecondRequestTwice(server));

        var codes = new List<int>();
        NetworkSystem.OnConnected += () => Ask(_ => Ask(_ => NetworkSystem.Disconnect("")));
        ConnectUntilTheEnd("127.0.0.1", port, frameSeconds: 0.1f);
        Assert.Equal([NetworkSystem.NotAnswered, (int)ErrorCode.NoError], codes);
        Assert.True(serving.Wait(TimeSpan.FromSeconds(5)));

        void Ask(NetworkCallback next) => NetworkSystem.Send(GameProtocolNumber.CmdPropsPackReq, null, data =>
        {
            codes.Add(data.responseCode);
            next(data);
        });
    }

    [Fact]
    public void A_server_that_takes_long_each_time_is_waited_for_after_the_return()
    {
        using var server = new HttpListener();
        var port = FreePort();
        server.Prefixes.Add($"http://127.0.0.1:{port}/");
        server.Start();
        var isDue = new TaskCompletionSource();
        var serving = Task.Run(() => AnswerOnSecondLine(server, isDue.Task));

        var codes = new List<int>();
        NetworkSystem.IsKept = static request => request == GameProtocolNumber.CmdPropsPackReq;
        NetworkSystem.Send(GameProtocolNumber.CmdPropsPackReq, null, data => codes.Add(data.responseCode));
        NetworkSystem.OnConnected += NetworkSystem.SendKept;
        ConnectUntilTheEnd("127.0.0.1", port, frameSeconds: 0.1f);
        NetworkSystem.Reconnect();
        for (var (frame, passed) = (0, 0f); frame < 2_000 && codes.Count == 0; frame++)
        {
            Engine.Step(0.1f);
            if (NetworkSystem.IsOpen && (passed += 0.1f) > 20) isDue.TrySetResult();
            Thread.Sleep(2);
        }
        Assert.Equal([(int)ErrorCode.NoError], codes);
        Assert.True(serving.Wait(TimeSpan.FromSeconds(5)));
    }

    [Fact]
    public void A_message_without_an_end_ends_the_line()
    {
        using var server = new HttpListener();
        var port = FreePort();
        server.Prefixes.Add($"http://127.0.0.1:{port}/");
        server.Start();
        var serving = Task.Run(() => TalkForEver(server));

        ConnectUntilTheEnd("127.0.0.1", port);
        Assert.True(serving.Wait(TimeSpan.FromSeconds(5)));
    }

    private static async Task TalkForEver(HttpListener server)
    {
        using var socket = (await (await server.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket;
        await Assert.ThrowsAnyAsync<Exception>(async () =>
        {
            while (true)
                await socket.SendAsync(new byte[64 * 1024], WebSocketMessageType.Binary, endOfMessage: false, CancellationToken.None);
        });
    }

    // First with the answer to the first request, which is a refusal.
    private static async Task AnswerSecondRequestTwice(HttpListener server)
    {
        using var socket = (await (await server.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket;
        var requests = new byte[2][];
        for (var i = 0; i < requests.Length;)
        {
            var buffer = new byte[1024];
            var length = (await socket.ReceiveAsync(buffer, CancellationToken.None)).Count;
            if (NetworkMessageHeader.Parse(buffer).CMD == (int)GameProtocolNumber.CmdPropsPackReq) requests[i++] = buffer[..length];
        }
        foreach (var (request, code) in requests.Zip([ErrorCode.RequestParamError, ErrorCode.NoError]))
        {
            var header = NetworkMessageHeader.Parse(request);
            var answer = NetworkMessageTool.Encode(GameProtocolNumber.CmdPropsPackResp, header.SequenceNumber, new PropsPackResp(), code);
            await socket.SendAsync(answer, WebSocketMessageType.Binary, true, CancellationToken.None);
        }
        await socket.ReceiveAsync(new byte[1024], CancellationToken.None);
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
    }

    private static async Task AnswerOnSecondLine(HttpListener server, Task isDue)
    {
        var buffer = new byte[1024];
        using (var first = (await (await server.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket)
        {
            while ((await first.ReceiveAsync(buffer, CancellationToken.None)).MessageType != WebSocketMessageType.Close)
            {
            }
            await first.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
        }
        using var second = (await (await server.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket;
        await second.ReceiveAsync(buffer, CancellationToken.None);
        var header = NetworkMessageHeader.Parse(buffer);
        await isDue;
        await second.SendAsync(NetworkMessageTool.Encode(GameProtocolNumber.CmdPropsPackResp, header.SequenceNumber, new PropsPackResp()), WebSocketMessageType.Binary, true, CancellationToken.None);
    }

    private static async Task AnswerNonsense(HttpListener server)
    {
        using var socket = (await (await server.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket;
        await socket.ReceiveAsync(new byte[1024], CancellationToken.None);
        // A text that is longer than the message.
        byte[] frame = [.. new byte[16], 0x3A, 0x7F];
        BinaryPrimitives.WriteInt32BigEndian(frame, frame.Length);
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(4), (int)GameProtocolNumber.CmdLoginResp);
        await socket.SendAsync(frame, WebSocketMessageType.Binary, true, CancellationToken.None);
        await socket.ReceiveAsync(new byte[1024], CancellationToken.None);
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
    }

    private static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private static void ConnectUntilTheEnd(string ip, int port, float frameSeconds = 0.001f)
    {
        var hasEnded = false;
        NetworkSystem.OnDisconnected += _ => hasEnded = true;
        // What is awaited from now on resumes in the game's own frames.
        Engine.Step(0);
        NetworkSystem.Connect(ip, port);
        for (var waited = 0; waited < 5_000 && !hasEnded; waited += 2)
        {
            Engine.Step(frameSeconds);
            Thread.Sleep(2);
        }
        Assert.True(hasEnded);
    }
}
