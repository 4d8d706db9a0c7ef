using Com.Zelk.Protocol;
using Google.Protobuf;

namespace GameFramework;

public delegate void NetworkCallback(NetworkGameData callbackData);

/// <summary>One answer of the game server: to a request, or a push of its own.</summary>
public sealed class NetworkGameData
{
    /// <summary>The request's number; a push has its own.</summary>
    public GameProtocolNumber reqCMD;

    public GameProtocolNumber respCMD;

    /// <summary>The request's place in the order of sending; 0 for a push.</summary>
    public int sequenceNumber;

    /// <summary>0 is success; what else it says stands in <see cref="ErrorCode"/>.</summary>
    public int responseCode;

    /// <summary>The reply; none when the caller asked for none.</summary>
    public IMessage? message;

    public bool isSucceed => responseCode == 0;

    /// <summary>Whether the server has decided. Otherwise the same may be asked again.</summary>
    public bool IsDecided => responseCode is not (NetworkSystem.NotAnswered or NetworkSystem.DiskIsFull);

    /// <summary>The line broke before the answer came: what the screen had worked out by itself was replaced by what the login brought.</summary>
    public bool HasOutlivedLine { get; internal set; }

    /// <summary>The answer was told again at a return: what the login brings next holds all that came of the request.</summary>
    public bool IsRepeated { get; internal set; }

    /// <summary>The player knows why it was refused, or needn't.</summary>
    public bool IsTold { get; set; }

    internal NetworkCallback? callback;

    /// <summary>As it was sent, to be sent again.</summary>
    internal byte[] frame = [];

    /// <summary>Seconds since the request was sent.</summary>
    internal float waited;

    /// <summary>The line was ended because no answer came.</summary>
    internal bool hasEndedLine;

    /// <summary>The reply as its own type.</summary>
    public T Message<T>() where T : class, IMessage => (T)message!;
}
