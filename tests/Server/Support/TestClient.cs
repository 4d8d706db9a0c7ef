/*
 * Drives a server through HTTP and a WebSocket. SignIn fetches the id and token, and EnterGame
 * opens the socket, logs in with them and creates a role if needed. Ask then sends a numbered
 * request and reads frames through Receive until the matching reply comes, putting other frames in
 * Pushes or LastRefusal. The buffer, the queue and the sequence number are shared by all calls, so
 * one must end before the next begins.
 */
using System.Net.Http.Json;
using System.Net.WebSockets;
using System.Text.Json;
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

/// <summary>Speaks with the server as a client does, over real sockets, one request at a time.</summary>
internal sealed class TestClient(Uri server, string userId) : IDisposable
{
    /// <summary>
    /// The limit for one call of Receive, not for a whole request: each frame that Ask or Hear
    /// waits for gets a new 20 seconds.
    /// </summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    private readonly HttpClient http = new() { BaseAddress = server };
    private readonly NetworkMessageTool tool = new();
    /// <summary>
    /// One socket message can decode to several frames; those not yet handed out wait here.
    /// </summary>
    private readonly Queue<NetworkMessageData> arrived = [];
    /// <summary>
    /// Holds one whole message while its fragments are joined, so 262,144 bytes is the most that a
    /// message may have.
    /// </summary>
    private readonly byte[] buffer = new byte[256 * 1024];
    private ClientWebSocket socket = new();
    /// <summary>
    /// Grows by two before each send, so the first request bears 3 and the next 5. A reconnect
    /// doesn't set it back.
    /// </summary>
    private int sequenceNumber = 1;

    public Uri Server => server;

    public string UserId => userId;

    /// <summary>
    /// SignIn fills this and Token; a test may also set them itself before it connects.
    /// </summary>
    public long Uuid { get; set; }

    public string Token { get; set; } = "";

    public string DeviceId { get; set; } = "device";

    public LoginResp? Login { get; private set; }

    public long RoleId { get; private set; }

    /// <summary>What the server sent unasked, oldest first.</summary>
    public List<IMessage> Pushes { get; } = [];

    /// <summary>The code of a refusal that nobody awaited.</summary>
    public int LastRefusal { get; private set; }

    /// <summary>
    /// Belongs to the current socket, so it is null again after Connect.
    /// </summary>
    public WebSocketCloseStatus? CloseStatus => socket.CloseStatus;

    /// <summary>
    /// The caller has to dispose of this client, as no list keeps it.
    /// </summary>
    public static async Task<TestClient> Playing(Uri server, string userId)
    {
        var client = new TestClient(server, userId);
        await client.SignIn();
        await client.EnterGame();
        return client;
    }

    public async Task<JsonElement> Post(string path, object? call = null)
    {
        // Without a call object the body is an empty string, not the JSON word null.
        using var answer = await http.PostAsync(path, call == null ? new StringContent("") : JsonContent.Create(call));
        answer.EnsureSuccessStatusCode();
        return await answer.Content.ReadFromJsonAsync<JsonElement>();
    }

    public Task<HttpResponseMessage> Get(string path) => http.GetAsync(new Uri(server, path));

    /// <summary>The answer to a call with a header that a web page would send.</summary>
    public async Task<int> StatusWith(string header, string value)
    {
        using var call = new HttpRequestMessage(HttpMethod.Post, "/kesmirot/login/examine/check") { Headers = { { header, value } } };
        using var answer = await http.SendAsync(call);
        // The status is returned even when it is an error, where Post would throw.
        return (int)answer.StatusCode;
    }

    public async Task SignIn()
    {
        var data = (await Post("/kesmirot/login/get_token", new { userId, platform = "Guest" })).GetProperty("data");
        Uuid = data.GetProperty("uuid").GetInt64();
        Token = data.GetProperty("token").GetString()!;
    }

    public async Task Connect()
    {
        // A ClientWebSocket can't connect twice, so a new one replaces it. The decoder, the queue
        // and the pushes are emptied too, or frames of the old connection would be taken for news
        // of this one. Login and LastRefusal stay as they were.
        socket.Dispose();
        socket = new ClientWebSocket();
        tool.Reset();
        arrived.Clear();
        Pushes.Clear();
        await socket.ConnectAsync(new Uri($"ws://{server.Authority}/websocket"), CancellationToken.None);
    }

    /// <summary>Connects and logs in, with a new role where there is none.</summary>
    public async Task EnterGame(bool isRelogin = false)
    {
        await Connect();
        Login = await Ask<LoginResp>(new LoginReq
        {
            Uuid = Uuid, Userid = userId, Token = Token, DeviceId = DeviceId, IsRelogin = isRelogin,
        });
        // A role id of 0 in the login reply leads to a new role, and the id then comes from the
        // reply to its creation.
        RoleId = Login.RoleId > 0 ? Login.RoleId : (await Ask<CreateRoleResp>(NewRole())).RoleId;
        // The heartbeat's reply marks a point in the stream: pushes that came before it are in
        // Pushes when this returns.
        await Listen();
    }

    public CreateRoleReq NewRole() => new()
    {
        Uuid = Uuid, Userid = userId, Token = Token, HeroId = 1006, WeaponId = 1010101, HeadId = 5001, HeadFrameId = 5101,
    };

    /// <summary>
    /// Throws when the server refuses; a test that expects a refusal uses Code or the untyped Ask.
    /// </summary>
    public async Task<T> Ask<T>(IMessage request) where T : IMessage<T>, new() => Read<T>(await Ask(request));

    public async Task<T> Ask<T>(GameProtocolNumber request) where T : IMessage<T>, new() => Read<T>(await Ask(request));

    public Task<NetworkMessageData> Ask(IMessage request) => Ask(ProtocolRegistry.NumberOf(request), request);

    /// <returns>The reply, whatever its code; pushes that came before it are in <see cref="Pushes"/>.</returns>
    public async Task<NetworkMessageData> Ask(GameProtocolNumber request, IMessage? message = null)
    {
        await SendRaw(NetworkMessageTool.Encode(request, sequenceNumber += 2, message));
        while (true)
        {
            var frame = await Receive();
            // A reply bears the request's number plus one and the same sequence number: 990001
            // with sequence 3 is answered by 990002 with 3. It is returned even if it is a
            // refusal.
            if (frame.cmd == request + 1 && frame.sequenceNumber == sequenceNumber)
                return frame;
            // A failed frame that answers something else leaves just its code, and a later one
            // overwrites it.
            if (!frame.isSucceed)
                LastRefusal = frame.responseCode;
            else
                Pushes.Add(ProtocolRegistry.Find(frame.cmd)!.Parse(frame.data)!);
        }
    }

    /// <summary>The result of a request whose reply says nothing more.</summary>
    public async Task<ErrorCode> Code(IMessage request) => (ErrorCode)(await Ask(request)).responseCode;

    /// <summary>Gets what a player would have to earn.</summary>
    public async Task Gain(params (int Item, int Count)[] goods)
    {
        // The pair (2, 1000) becomes "item gain 2 1000". A refused command throws and ends the
        // loop, so the goods after it aren't given.
        foreach (var (item, count) in goods)
            await Ask<GMCommandResp>(new GMCommandReq { Command = $"item gain {item} {count}" });
        await Listen();
    }

    public async Task<PropsPack> Bag() => (await Ask<PropsPackResp>(GameProtocolNumber.CmdPropsPackReq)).Pack;

    /// <summary>Takes in all that the server has sent by now.</summary>
    public Task Listen() => Ask(GameProtocolNumber.CmdHeartBeatReq);

    /// <summary>Waits, without a word, until a push of a kind comes.</summary>
    public async Task Hear<T>() where T : IMessage
    {
        // Returns at once if such a push has already come since the last Connect, so it doesn't
        // prove that a new one was sent.
        while (!Pushes.OfType<T>().Any())
        {
            var frame = await Receive();
            Pushes.Add(ProtocolRegistry.Find(frame.cmd)!.Parse(frame.data)!);
        }
    }

    /// <summary>The newest push of a kind.</summary>
    public T Pushed<T>() where T : IMessage => Pushes.OfType<T>().Last();

    /// <summary>What the player has of a currency, as it was pushed last.</summary>
    public long Amount(int currency) => Pushes.OfType<CurrencyUpdateNotify>()
        .SelectMany(push => push.CurrencyInfoList).Last(entry => entry.CurrencyId == currency).Count;

    /// <summary>
    /// Sends the bytes as one complete binary message, without a check or a change of the sequence
    /// number.
    /// </summary>
    public Task SendRaw(byte[] bytes) => socket.SendAsync(bytes, WebSocketMessageType.Binary, true, CancellationToken.None);

    /// <summary>Takes in what comes until the server closes the connection.</summary>
    public async Task ListenToTheEnd()
    {
        // Receive turns a close frame into a WebSocketException, which is the normal way out of
        // this loop. A timeout is another exception and passes through, so a server that keeps the
        // connection open fails the test.
        try
        {
            while (true)
            {
                var frame = await Receive();
                Pushes.Add(ProtocolRegistry.Find(frame.cmd)!.Parse(frame.data)!);
            }
        }
        catch (WebSocketException)
        {
        }
    }

    public void Dispose()
    {
        socket.Dispose();
        http.Dispose();
    }

    private static T Read<T>(NetworkMessageData frame) where T : IMessage<T>, new()
    {
        // The message names the reply and its error code, so a failed test shows why the server
        // refused.
        if (!frame.isSucceed)
            throw new InvalidOperationException($"{frame.cmd} says {(ErrorCode)frame.responseCode}.");
        var message = new T();
        // A reply without data leaves all fields at their defaults.
        message.MergeFrom(frame.data ?? []);
        return message;
    }

    private async Task<NetworkMessageData> Receive()
    {
        // When the time runs out, the pending read is cancelled, and that also aborts the socket;
        // the client must connect again before it can go on.
        using var end = new CancellationTokenSource(patience);
        // The socket is read just when no frame is waiting, and again if a message held no frame.
        while (arrived.Count == 0)
        {
            var length = 0;
            ValueWebSocketReceiveResult part;
            do
            {
                // Writes behind the fragments already received. Starting at 0 each time would
                // overwrite the beginning of a long message.
                part = await socket.ReceiveAsync(buffer.AsMemory(length), end.Token);
                if (part.MessageType == WebSocketMessageType.Close)
                    throw new WebSocketException($"Closed with {socket.CloseStatus}.");
                length += part.Count;
            }
            while (!part.EndOfMessage);
            if (!tool.Decode(buffer.AsSpan(0, length), out var frames))
                throw new InvalidDataException(tool.Fault);
            foreach (var frame in frames)
                arrived.Enqueue(frame);
        }
        return arrived.Dequeue();
    }
}
