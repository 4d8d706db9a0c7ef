using Com.Zelk.Protocol;
using Google.Protobuf;

namespace Zelk.Server.Features;

/// <summary>How a request ends: with a message, with success alone, or with the reason of a refusal.</summary>
internal readonly record struct Answer(ErrorCode Code, IMessage? Message = null)
{
    public static implicit operator Answer(ErrorCode code) => new(code);

    public static Answer With(IMessage message) => new(ErrorCode.NoError, message);
}
