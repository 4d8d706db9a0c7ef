using System.Collections.Concurrent;
using System.Reflection;
using Com.Zelk.Protocol;
using Google.Protobuf;

namespace Zelk.Protocol;

/// <summary>Finds the parser of a message by its type alone.</summary>
public static class MessageParsers
{
    private static readonly ConcurrentDictionary<Type, MessageParser> parsers = [];

    public static MessageParser Of(Type messageType) => parsers.GetOrAdd(messageType, type =>
        type.GetProperty("Parser", BindingFlags.Public | BindingFlags.Static)?.GetValue(null) as MessageParser
        ?? throw new ArgumentException($"{type} is no message.", nameof(messageType)));

    /// <summary>The class of a message by its name in the schema; null when the schema has none.</summary>
    internal static Type? FindType(string name) =>
        typeof(GameProtocolNumber).Assembly.GetType($"{typeof(GameProtocolNumber).Namespace}.{name}");
}
