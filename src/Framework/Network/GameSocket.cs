using System.Net.WebSockets;
using System.Threading;
using System.Threading.Channels;
using Zelk.Protocol;

namespace GameFramework;

public enum GameSocketState { Closed, Connecting, Open, Closing }

/// <summary>
/// A WebSocket whose events come on the main thread, in order. It can be opened again after it closed; a failed opening raises an error and
/// then a close, and every close ends within seconds, also on a dead line.
/// </summary>
internal sealed class GameSocket(Uri address)
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan OpeningTime = TimeSpan.FromSeconds(10);

    private Line? line;

    public event Action? Opened;

    public event Action<byte[]>? Received;

    /// <summary>With the close status and the reason given.</summary>
    public event Action<int, string>? Closed;

    public event Action<string>? Failed;

    public GameSocketState State { get; private set; }

    public void Open()
    {
        if (State != GameSocketState.Closed) return;
        State = GameSocketState.Connecting;
        line = new Line(this);
        line.Run(address).Forget();
    }

    public void Send(byte[] frame) => line?.Outgoing.Writer.TryWrite(frame);

    public void Close()
    {
        if (State is GameSocketState.Closed or GameSocketState.Closing) return;
        State = GameSocketState.Closing;
        line!.Close().Forget();
    }

    /// <summary>Closes it, and tells nobody any more: who listened may have begun anew.</summary>
    public void Abandon()
    {
        (Opened, Received, Closed, Failed) = (null, null, null, null);
        Close();
    }

    /// <summary>One connection. What it still says after the next one began is not heard.</summary>
    private sealed class Line(GameSocket owner)
    {
        private readonly ClientWebSocket socket = new();
        private readonly CancellationTokenSource end = new();

        public Channel<byte[]> Outgoing { get; } = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });

        public async Task Run(Uri address)
        {
            var status = (int)WebSocketCloseStatus.Empty;
            var reason = "";
            try
            {
                using (var opening = CancellationTokenSource.CreateLinkedTokenSource(end.Token))
                {
                    opening.CancelAfter(OpeningTime);
                    await socket.ConnectAsync(address, opening.Token);
                }
                owner.State = GameSocketState.Open;
                owner.Opened.Raise();
                // On the main thread each message would wait for the next frame.
                Task.Run(SendAll).Forget();
                await ReceiveAll();
                status = (int)(socket.CloseStatus ?? WebSocketCloseStatus.Empty);
                reason = socket.CloseStatusDescription ?? "";
            }
            catch (Exception exception) when (exception is WebSocketException or OperationCanceledException or IOException or InvalidOperationException)
            {
                if (!end.IsCancellationRequested) owner.Failed.Raise(exception.Message);
            }
            finally
            {
                Outgoing.Writer.TryComplete();
                socket.Dispose();
                owner.State = GameSocketState.Closed;
                // Whatever ended the line, those who wait for it hear of it.
                owner.Closed.Raise(status, reason);
            }
        }

        public async Task Close()
        {
            if (socket.State == WebSocketState.Open)
            {
                using var patience = new CancellationTokenSource(Patience);
                try
                {
                    await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, "", patience.Token);
                    await Task.Delay(Patience, end.Token);
                }
                catch (Exception exception) when (exception is WebSocketException or OperationCanceledException or ObjectDisposedException)
                {
                }
            }
            // The other side did not answer: the line is cut.
            end.Cancel();
        }

        private async Task ReceiveAll()
        {
            var buffer = new byte[16 * 1024];
            var message = new MemoryStream();
            while (true)
            {
                var part = await socket.ReceiveAsync(buffer, end.Token);
                if (part.MessageType == WebSocketMessageType.Close)
                {
                    if (socket.State == WebSocketState.CloseReceived)
                        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, "", end.Token);
                    return;
                }
                // No message is longer than one frame may be; one without an end would fill the memory.
                if (message.Length + part.Count > NetworkMessageTool.MaxFrameLength) throw new WebSocketException("The server's message is too long.");
                message.Write(buffer, 0, part.Count);
                if (!part.EndOfMessage) continue;
                owner.Received?.Invoke(message.ToArray());
                message.SetLength(0);
            }
        }

        private async Task SendAll()
        {
            try
            {
                await foreach (var frame in Outgoing.Reader.ReadAllAsync(end.Token))
                    await socket.SendAsync(frame, WebSocketMessageType.Binary, true, end.Token);
            }
            catch (Exception exception) when (exception is WebSocketException or OperationCanceledException or ObjectDisposedException)
            {
                // The receiving side notices the same and reports it.
            }
        }
    }
}
