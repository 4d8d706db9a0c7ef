using System.Buffers;
using System.Net.WebSockets;
using System.Threading.Channels;
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;
using Zelk.Server.Players;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Sessions;

/// <summary>One client's WebSocket: takes requests one after another and sends what is put into its queue.</summary>
internal sealed class Connection(WebSocket socket, GameServer server)
{
    private const int ChunkSize = 16 * 1024;

    // A login is a few hundred bytes.
    private const int MostBeforeLogin = 64 * 1024;
    private const int MostUnsent = 16 * 1024 * 1024;

    private static readonly TimeSpan farewell = TimeSpan.FromSeconds(3);

    private readonly Channel<byte[]> outbox = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    private readonly NetworkMessageTool tool = new();
    private long lastHeard = server.Clock.Timestamp;
    private long unsent;
    private long heardBeforeLogin;
    private WebSocketCloseStatus status = WebSocketCloseStatus.NormalClosure;

    /// <summary>The account that signed in over this connection; 0 before.</summary>
    public long Uuid { get; set; }

    public bool IsStranger => Uuid == 0;

    /// <summary>When it came in, in milliseconds.</summary>
    public long Since { get; } = Environment.TickCount64;

    public string DeviceId { get; set; } = "";

    public Player? Player { get; set; }

    /// <summary>Why its player can't be looked after; null while all is well.</summary>
    public string? Fault { get; set; }

    /// <summary>Nothing reaches the client any more.</summary>
    public bool IsMute { get; set; }

    /// <summary>For how long nothing has come.</summary>
    public TimeSpan Silence => server.Clock.Since(lastHeard);

    public async Task Run()
    {
        var receiving = Receive();
        await Send();
        // The client closes in its turn; one that doesn't is left alone.
        await Task.WhenAny(receiving, Task.Delay(farewell));
        socket.Abort();
        await receiving;
    }

    /// <param name="message">What the client has not asked for.</param>
    /// <param name="request">The number of the request that brought it, when it is told again.</param>
    public void Push(IMessage message, int request = 0) => Enqueue(NetworkMessageTool.Encode(ProtocolRegistry.NumberOf(message), request, message));

    public void Reply(NetworkMessageData request, ErrorCode code, IMessage? message = null) =>
        Enqueue(NetworkMessageTool.Encode(request.cmd + 1, request.sequenceNumber, message, code));

    /// <summary>Shows the player why something went wrong that they have not asked for.</summary>
    public void Tell(ErrorCode code) => Enqueue(NetworkMessageTool.Encode(GameProtocolNumber.CmdSysHintNotify, 0, null, code));

    /// <summary>Sends what is waiting, then says goodbye.</summary>
    public void Close() => outbox.Writer.TryComplete();

    /// <summary>Ends the line at once, without a word.</summary>
    public void Cut()
    {
        socket.Abort();
        Close();
    }

    // Whoever asks and never reads would fill the memory.
    private void Enqueue(byte[] frame)
    {
        if (Interlocked.Add(ref unsent, frame.Length) > MostUnsent)
            Cut();
        else if (!IsMute)
            outbox.Writer.TryWrite(frame);
    }

    private async Task Send()
    {
        try
        {
            await foreach (var frame in outbox.Reader.ReadAllAsync())
            {
                await socket.SendAsync(frame, WebSocketMessageType.Binary, true, CancellationToken.None);
                Interlocked.Add(ref unsent, -frame.Length);
            }
            await socket.CloseOutputAsync(status, null, CancellationToken.None);
        }
        catch (Exception exception) when (IsEndOfLine(exception))
        {
            Close();
        }
    }

    private async Task Receive()
    {
        try
        {
            var message = new ArrayBufferWriter<byte>(ChunkSize);
            while (await socket.ReceiveAsync(message.GetMemory(ChunkSize), CancellationToken.None) is var part
                && part.MessageType != WebSocketMessageType.Close)
            {
                lastHeard = server.Clock.Timestamp;
                message.Advance(part.Count);
                heardBeforeLogin += IsStranger ? part.Count : 0;
                if (status != WebSocketCloseStatus.NormalClosure
                    || heardBeforeLogin > MostBeforeLogin
                    || message.WrittenCount > NetworkMessageTool.MaxFrameLength)
                    Refuse(message);
                else if (part.EndOfMessage && !await Handle(message))
                    Refuse(message);
            }
        }
        catch (Exception exception) when (IsEndOfLine(exception))
        {
            // Nobody is left to be told.
        }
        Close();
    }

    private async ValueTask<bool> Handle(ArrayBufferWriter<byte> message)
    {
        var isSound = tool.Decode(message.WrittenSpan, out var frames);
        message.ResetWrittenCount();
        foreach (var frame in frames)
            await server.Handle(this, frame);
        return isSound;
    }

    // What follows is still read, or the client would never read why it was refused.
    private void Refuse(ArrayBufferWriter<byte> message)
    {
        status = WebSocketCloseStatus.MessageTooBig;
        message.ResetWrittenCount();
        Close();
    }

    private static bool IsEndOfLine(Exception exception) =>
        exception is WebSocketException or OperationCanceledException or IOException or ObjectDisposedException;
}
