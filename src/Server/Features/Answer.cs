using Com.Zelk.Protocol;
using Google.Protobuf;

namespace Zelk.Server.Features;

/// <summary>
/// How a request ends: with a message, with success alone, or with the reason of a refusal. All that the request pushed reaches
/// the client before it, since screens draw the new state as soon as the reply comes.
/// </summary>
internal readonly record struct Answer(ErrorCode Code, IMessage? Message = null)
{
    private readonly int[]? told;

    /// <summary>Whether the reply goes out before the pushes.</summary>
    public bool IsFirst { get; private init; }

    /// <summary>Items and currencies whose new amounts are not pushed.</summary>
    public IReadOnlyCollection<int> Told
    {
        get => told ?? [];
        private init => told = [.. value];
    }

    public static implicit operator Answer(ErrorCode code) => new(code);

    public static Answer With(IMessage message) => new(ErrorCode.NoError, message);

    /// <summary>For a client that adds a gain to what it has when the reply comes: an amount that came before would count twice.</summary>
    public Answer BeforePushes() => this with { IsFirst = true };

    /// <summary>For a client that adds the gain later still, as when its icons have landed: their amounts are not pushed now.</summary>
    public Answer WithoutPushOf(params int[] items) => this with { Told = items };
}
