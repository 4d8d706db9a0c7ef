using Com.Zelk.Protocol;
using Google.Protobuf;

namespace Zelk.Protocol;

/// <summary>What travels under one command number.</summary>
/// <param name="MessageType">The message in the body; null when the body is always empty.</param>
/// <param name="Reply">The number that answers a request; null for all that is no request.</param>
/// <param name="IsPush">The server sends it unasked.</param>
public sealed record ProtocolCommand(
    GameProtocolNumber Number, Type? MessageType, GameProtocolNumber? Reply, bool IsPush)
{
    /// <summary>Reads a body, which may be missing. Fails with an <see cref="InvalidProtocolBufferException"/>.</summary>
    public IMessage? Parse(byte[]? body) =>
        MessageType is null ? null : MessageParsers.Of(MessageType).ParseFrom(body ?? []);
}
