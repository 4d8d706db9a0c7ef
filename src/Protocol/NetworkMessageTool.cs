using System.Runtime.InteropServices;
using Com.Zelk.Protocol;
using Google.Protobuf;

namespace Zelk.Protocol;

/// <summary>Builds frames to send, and cuts the received bytes of one connection into frames.</summary>
public sealed class NetworkMessageTool
{
    public const int MaxFrameLength = 16 * 1024 * 1024;

    // Frames travel as they are: every byte stands for itself.
    public static readonly IReadOnlyList<byte> ENCRYPT_MAP = [.. Enumerable.Range(0, 256).Select(static value => (byte)value)];
    public static readonly IReadOnlyList<byte> DECRYPT_MAP = ENCRYPT_MAP;

    private readonly List<NetworkMessageData> messageList = new(4);
    private readonly List<byte> buff = [];
    private NetworkMessageHeader currentMessageHeader;
    private bool currentMessageParseComplete = true;

    /// <summary>Why the bytes can't be read any further; null while they can.</summary>
    public string? Fault { get; private set; }

    /// <summary>One whole frame, to be sent as one WebSocket message.</summary>
    public static byte[] Encode(
        GameProtocolNumber cmd, int sequenceNumber, IMessage? message = null, ErrorCode responseCode = ErrorCode.NoError)
    {
        var frame = new byte[NetworkMessageHeader.HEADER_LENGTH + (message?.CalculateSize() ?? 0)];
        new NetworkMessageHeader(frame.Length, (int)cmd, sequenceNumber, (int)responseCode).WriteTo(frame);
        message?.WriteTo(frame.AsSpan(NetworkMessageHeader.HEADER_LENGTH));
        return frame;
    }

    /// <summary>Forgets what an earlier connection left. Call it whenever a socket opens.</summary>
    public void Reset()
    {
        buff.Clear();
        currentMessageParseComplete = true;
        Fault = null;
    }

    /// <summary>
    /// Takes the bytes of one WebSocket message and gives the frames they complete, in a list that the next call reuses.
    /// False when a frame states an impossible length: handle the frames before it, log <see cref="Fault"/> and close
    /// the connection.
    /// </summary>
    /// <param name="bytes">One message, whole.</param>
    /// <param name="frames">In the order of their arrival.</param>
    /// <param name="decrypt">Makes no difference as long as nothing is ciphered.</param>
    public bool Decode(ReadOnlySpan<byte> bytes, out IReadOnlyList<NetworkMessageData> frames, bool decrypt = false)
    {
        messageList.Clear();
        frames = messageList;
        if (Fault is not null)
            return false;

        var continues = buff.Count > 0;
        if (continues)
            buff.AddRange(bytes);
        var unread = continues ? CollectionsMarshal.AsSpan(buff) : bytes;

        // The last bytes of a body wait for the next message while they are fewer than a header's; a heartbeat brings it.
        while (unread.Length >= NetworkMessageHeader.HEADER_LENGTH)
        {
            if (currentMessageParseComplete && !ReadHeader(ref unread))
                return false;

            var bodyLength = currentMessageHeader.BodyLength;
            currentMessageParseComplete = unread.Length >= bodyLength;
            if (!currentMessageParseComplete)
                break;

            messageList.Add(new NetworkMessageData(
                (GameProtocolNumber)currentMessageHeader.CMD,
                currentMessageHeader.SequenceNumber,
                currentMessageHeader.ResponseCode,
                bodyLength == 0 ? null : unread[..bodyLength].ToArray()));
            unread = unread[bodyLength..];
        }

        if (continues)
            buff.RemoveRange(0, buff.Count - unread.Length);
        else
            buff.AddRange(unread);
        return true;
    }

    private bool ReadHeader(ref ReadOnlySpan<byte> unread)
    {
        currentMessageHeader = NetworkMessageHeader.Parse(unread);
        if (currentMessageHeader.TotalLength is < NetworkMessageHeader.HEADER_LENGTH or > MaxFrameLength)
        {
            Fault = $"A frame of command {currentMessageHeader.CMD} states a length of {currentMessageHeader.TotalLength}"
                + $" bytes, not {NetworkMessageHeader.HEADER_LENGTH} to {MaxFrameLength}.";
            return false;
        }

        unread = unread[NetworkMessageHeader.HEADER_LENGTH..];
        return true;
    }
}
