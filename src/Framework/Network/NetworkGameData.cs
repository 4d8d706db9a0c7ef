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

    internal NetworkCallback? callback;

    /// <summary>Seconds since the request was sent.</summary>
    internal float waited;

    /// <summary>The reply as its own type.</summary>
    public T Message<T>() where T : class, IMessage => (T)message!;
}
