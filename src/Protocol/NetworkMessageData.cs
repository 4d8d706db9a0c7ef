using Com.Zelk.Protocol;

namespace Zelk.Protocol;

/// <summary>One received frame.</summary>
public sealed class NetworkMessageData(GameProtocolNumber cmd, int sequenceNumber, int responseCode, byte[]? data)
{
    public readonly GameProtocolNumber cmd = cmd;
    public readonly int sequenceNumber = sequenceNumber;

    /// <summary>An <see cref="ErrorCode"/>, as a number because a peer may know more of them.</summary>
    public readonly int responseCode = responseCode;

    /// <summary>The body; null when the frame has none.</summary>
    public readonly byte[]? data = data;

    public readonly bool isSucceed = responseCode == (int)ErrorCode.NoError;
}
