using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;

namespace GameFramework;

/// <summary>
/// The one connection to the game server: numbers requests, brings each reply to the request that waits for it, and pushes to their
/// handlers. Silence is answered with heartbeats, and after the third the connection ends.
/// </summary>
public static partial class NetworkSystem
{
    private const int HeartbeatTimeoutCountLimit = 3;
    private const float LongestWait = 15;

    // For a request that has ended the line already: the line is sound, and the server slow.
    private const float LastWait = 60;

    /// <summary>The result of a request that got no answer; no server sends it.</summary>
    public const int NotAnswered = -1;

    /// <summary>The server's disk is full: it has done nothing of what it was asked for.</summary>
    public const int DiskIsFull = 90001;

    // Seconds of silence before each heartbeat.
    private static readonly float[] HeartbeatDelta = [10, 30, 50];

    private static readonly Debug logger = new("NetworkSystem");
    private static readonly List<NetworkGameData> callbackDataList = [];
    private static readonly HashSet<int> givenUp = [];
    private static readonly Dictionary<GameProtocolNumber, NetworkCallback> serverPushCallbackDict = [];
    private static readonly HashSet<GameProtocolNumber> logIngoreCMD = [];
    private static NetworkMessageTool messageTool = new();
    private static GameSocket? webSocket;

    // Odd for requests, even for reports. A push has 0.
    private static int noCacheSequenceNumber;
    private static int cacheSequenceNumber;

    private static float sendHeartbeatTimer;
    private static int heartbeatTimeoutCount;

    static NetworkSystem() => Statics.Register(typeof(NetworkSystem), () =>
    {
        webSocket?.Abandon();
        webSocket = null;
        callbackDataList.Clear();
        givenUp.Clear();
        ForgetKept();
        serverPushCallbackDict.Clear();
        logIngoreCMD.Clear();
        messageTool = new();
        (sendHeartbeatTimer, heartbeatTimeoutCount) = (0, 0);
        (ManuallyDisconnectReason, IsReconnected) = ("", false);
    }, static () => (noCacheSequenceNumber, cacheSequenceNumber) = (1, 2));

    public static event Action? OnConnected;

    /// <summary>With the reason: what was given to <see cref="Disconnect"/>, then the close's own.</summary>
    public static event Action<string>? OnDisconnected;

    public static event Action<GameProtocolNumber, int>? OnBeforeSend;

    /// <summary>Before the callback of each delivery: the request's number, the frame's and its sequence number.</summary>
    public static event Action<GameProtocolNumber, GameProtocolNumber, int>? OnAfterReceived;

    /// <summary>After the callback of a refused request, if it has told the player nothing about it.</summary>
    public static event Action<NetworkGameData>? OnRefused;

    /// <summary>Why the client itself ended the connection; empty while it is open.</summary>
    public static string ManuallyDisconnectReason { get; private set; } = "";

    /// <summary>The server has something to answer, if only a heartbeat.</summary>
    internal static bool IsWaiting => callbackDataList.Count > 0 || heartbeatTimeoutCount > 0;

    /// <summary>The line is being opened or closed.</summary>
    internal static bool IsChanging => webSocket is { State: GameSocketState.Connecting or GameSocketState.Closing };

    /// <summary>The number of the request whose time to be answered runs.</summary>
    internal static int? AwaitedNumber => callbackDataList is [var next, ..] ? next.sequenceNumber : null;

    public static bool IsOpen => webSocket is { State: GameSocketState.Open };

    /// <summary>A request is on its way.</summary>
    public static bool IsAwaitingReply => callbackDataList.Count + kept.Count > 0;

    public static bool IsClosed => webSocket is null or { State: GameSocketState.Closed };

    /// <summary>The player was in the game before the connection was lost: nothing is opened anew.</summary>
    public static bool IsReconnected { get; set; }

    /// <summary>Opens the connection. Another server, or a closed connection, takes a new one; an open one stays.</summary>
    public static void Connect(string ip, int port)
    {
        if (!IsClosed) return;
        var address = GetGameServerURL(ip, port);
        logger.I("连接WebSocket: " + address);
        webSocket = new GameSocket(new Uri(address));
        webSocket.Opened += WebSocket_OnOpen;
        webSocket.Received += ReceiveData;
        webSocket.Closed += WebSocket_OnClose;
        webSocket.Failed += error => logger.I("WebSocket 连接异常: " + error);
        webSocket.Open();
    }

    /// <summary>Opens the closed connection to the same server again.</summary>
    public static void Reconnect() => webSocket?.Open();

    public static string GetGameServerURL(string ip, int port) =>
        ip.Contains("://") ? $"{ip}:{port}/websocket" : $"ws://{(ip.Contains(':') ? $"[{ip}]" : ip)}:{port}/websocket";

    public static void Disconnect(string reason)
    {
        (sendHeartbeatTimer, heartbeatTimeoutCount) = (0, 0);
        ManuallyDisconnectReason = reason;
        webSocket?.Close();
    }

    public static void AddLogIgnoreCMD(GameProtocolNumber cmd) => logIngoreCMD.Add(cmd);

    public static bool CanPrintLog(GameProtocolNumber cmd) => !logIngoreCMD.Contains(cmd);

    /// <summary>Has a push handled; the first handler of a number stays.</summary>
    public static void RegisterServerPushMessageCallback(GameProtocolNumber cmd, NetworkCallback callback) =>
        serverPushCallbackDict.TryAdd(cmd, callback);

    /// <summary>Sends a request; its number follows from its message. The callback always comes, once: with the reply, or <see cref="NotAnswered"/>.</summary>
    public static int Send(IMessage message, NetworkCallback? callback = null) => Send(ProtocolRegistry.NumberOf(message), message, callback);

    /// <summary>Sends a report, which takes its number from a series of its own.</summary>
    public static int SendCache(IMessage message, NetworkCallback? callback = null) => SendCache(ProtocolRegistry.NumberOf(message), message, callback);

    /// <summary>The same for requests that say nothing but their number.</summary>
    /// <returns>The request's sequence number; 0 when there is no connection. The callback then comes with a failure in the next frame.</returns>
    public static int Send(GameProtocolNumber reqCMD, IMessage? message = null, NetworkCallback? callback = null) =>
        Send(reqCMD, message, callback, TakeNumber(reqCMD, ref noCacheSequenceNumber));

    /// <summary>The same for reports that say nothing but their number.</summary>
    public static int SendCache(GameProtocolNumber reqCMD, IMessage? message = null, NetworkCallback? callback = null) =>
        Send(reqCMD, message, callback, TakeNumber(reqCMD, ref cacheSequenceNumber));

    // A refused request uses up no number.
    private static int TakeNumber(GameProtocolNumber request, ref int next)
    {
        if (!IsOpen && !IsKept(request)) return 0;
        var taken = next;
        next += 2;
        return taken;
    }

    private static int Send(GameProtocolNumber reqCMD, IMessage? message, NetworkCallback? callback, int sequenceNumber)
    {
        var pending = new NetworkGameData
        {
            reqCMD = reqCMD, respCMD = reqCMD + 1, sequenceNumber = sequenceNumber, callback = callback,
            frame = NetworkMessageTool.Encode(reqCMD, sequenceNumber, message),
        };
        if ((isAway || !IsOpen) && IsKept(reqCMD))
        {
            Keep(pending);
            return sequenceNumber;
        }
        if (IsOpen && isAway && CanWait(reqCMD))
        {
            kept.Add(pending);
            return sequenceNumber;
        }
        if (!IsOpen)
        {
            logger.E("WebSocket未连接！:" + (webSocket?.State ?? GameSocketState.Closed));
            pending.responseCode = NotAnswered;
            if (callback != null) MainThread.Post(() => callback(pending));
            return 0;
        }
        if (CanPrintLog(reqCMD)) logger.I($"发送非缓存消息 cmd: {reqCMD} message: {message}");
        Send(pending);
        return sequenceNumber;
    }

    private static void Send(NetworkGameData pending)
    {
        OnBeforeSend.Raise(pending.reqCMD, pending.sequenceNumber);
        if (pending.reqCMD != GameProtocolNumber.CmdHeartBeatReq) callbackDataList.Add(pending);
        webSocket!.Send(pending.frame);
    }

    private static void WebSocket_OnOpen()
    {
        logger.I("WebSocket 连接成功");
        // What the last connection left half-said must not run into this one.
        messageTool.Reset();
        ManuallyDisconnectReason = "";
        isAway = true;
        (sendHeartbeatTimer, heartbeatTimeoutCount) = (0, 0);
        Updater.AddUpdate("NetworkSystem", Update, ignoreTimeScale: true);
        OnConnected.Raise();
    }

    private static void WebSocket_OnClose(int code, string reason)
    {
        Updater.RemoveUpdate("NetworkSystem", Update);
        // While a dead line closes, seconds pass and more is asked for.
        NetworkGameData[] unanswered = [.. callbackDataList, .. TakeKept()];
        callbackDataList.Clear();
        givenUp.Clear();
        isAway = true;
        foreach (var pending in unanswered)
            if (IsKept(pending.reqCMD)) Keep(pending);
        // Nobody answers the others any more. Who asked knows it before the next login begins.
        foreach (var pending in unanswered)
            if (!IsKept(pending.reqCMD)) Deliver(pending);
        OnDisconnected.Raise($"{ManuallyDisconnectReason} code: {code} reason: {reason}");
    }

    private static void Update(float deltaTime)
    {
        if (!IsOpen) return;
        GiveUpLost(deltaTime);
        if (!IsOpen) return;
        sendHeartbeatTimer += deltaTime;
        if (sendHeartbeatTimer < HeartbeatDelta[heartbeatTimeoutCount]) return;
        Send(GameProtocolNumber.CmdHeartBeatReq);
        sendHeartbeatTimer = 0;
        if (++heartbeatTimeoutCount >= HeartbeatTimeoutCountLimit) Disconnect("心跳停止");
    }
}
