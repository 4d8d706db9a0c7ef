using Com.Zelk.Protocol;
using Google.Protobuf;

namespace Zelk.Protocol;

/// <summary>The one table of all commands, read from the schema: a command is named after its message.</summary>
public static class ProtocolRegistry
{
    private const string CommandPrefix = "CMD_";

    private static readonly Dictionary<GameProtocolNumber, ProtocolCommand> commands =
        ReadSchema().ToDictionary(command => command.Number);

    private static readonly Dictionary<Type, GameProtocolNumber> numbers =
        commands.Values.Where(command => command.MessageType is not null)
            .ToDictionary(command => command.MessageType!, command => command.Number);

    public static IReadOnlyCollection<ProtocolCommand> All => commands.Values;

    /// <summary>The command of a number; null for a number that the schema doesn't name.</summary>
    public static ProtocolCommand? Find(GameProtocolNumber number) => commands.GetValueOrDefault(number);

    /// <summary>The number under which a message travels. Structures that only others embed have none.</summary>
    public static GameProtocolNumber NumberOf(IMessage message) =>
        numbers.TryGetValue(message.GetType(), out var number)
            ? number
            : throw new ArgumentException($"{message.GetType().Name} doesn't travel by itself.", nameof(message));

    private static IEnumerable<ProtocolCommand> ReadSchema()
    {
        var names = GameProtocolNumberReflection.Descriptor.EnumTypes[0].Values
            .Where(value => value.Name.StartsWith(CommandPrefix))
            .ToDictionary(value => value.Number, value => value.Name[CommandPrefix.Length..]);

        foreach (var (number, name) in names)
        {
            // A few replies have no request before them: the server sends them like a push.
            var isUnasked = name.EndsWith("Resp") && !names.GetValueOrDefault(number - 1, "").EndsWith("Req");
            yield return new ProtocolCommand(
                (GameProtocolNumber)number,
                MessageParsers.FindType(name),
                Reply: name.EndsWith("Req") ? (GameProtocolNumber)(number + 1) : null,
                IsPush: name.EndsWith("Notify") || isUnasked);
        }
    }
}
