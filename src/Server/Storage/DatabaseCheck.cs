using System.Reflection;
using Com.Zelk.Protocol;
using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Zelk.Server.Storage;

/// <summary>Finds out whether a file still holds what was written into it.</summary>
internal static class DatabaseCheck
{
    private static readonly Type[] messages =
        [.. new[] { Assembly.GetExecutingAssembly(), typeof(LoginReq).Assembly }.SelectMany(assembly => assembly.GetTypes())
            .Where(type => type.IsAssignableTo(typeof(IMessage)) && !type.IsAbstract)];

    public static bool HasTables(SqliteConnection connection) => Count(connection, "SELECT COUNT(*) FROM sqlite_master") > 0;

    /// <exception cref="InvalidDataException">It is damaged.</exception>
    /// <exception cref="SqliteException">It is damaged, or can't be read.</exception>
    public static void Run(SqliteConnection connection)
    {
        using var command = connection.CreateCommand();
        command.CommandText = "PRAGMA integrity_check(1)";
        if (command.ExecuteScalar() is not "ok" and var fault) throw new InvalidDataException($"{fault}");
        if (!HasTable(connection, "roles")) throw new InvalidDataException("The players are gone.");
        if (Count(connection, "SELECT COUNT(*) FROM roles WHERE uuid NOT IN (SELECT uuid FROM identities)") > 0)
            throw new InvalidDataException("A role has lost its player.");
        // Files of earlier versions have none.
        if (HasTable(connection, "states")) ReadStates(connection);
    }

    // The file's own check finds damaged pages and indexes, but not what changed inside a value.
    private static void ReadStates(SqliteConnection connection)
    {
        using var command = connection.CreateCommand();
        command.CommandText = "SELECT roleId, name, state FROM states";
        using var states = command.ExecuteReader();
        var parsers = new Dictionary<string, MessageParser?>();
        while (states.Read())
        {
            var name = states.GetString(1);
            if (!parsers.TryGetValue(name, out var parser)) parsers[name] = parser = FindParser(name);
            try
            {
                parser?.ParseFrom(states.GetFieldValue<byte[]>(2));
            }
            catch (Exception exception) when (exception is InvalidProtocolBufferException or InvalidCastException)
            {
                throw new InvalidDataException($"{name} of role {states[0]} can't be read.", exception);
            }
        }
    }

    private static MessageParser? FindParser(string name) =>
        messages.Where(type => name.EndsWith("." + type.Name, StringComparison.Ordinal))
            .Select(type => ((IMessage)Activator.CreateInstance(type)!).Descriptor)
            .FirstOrDefault(descriptor => descriptor.FullName == name)?.Parser;

    private static bool HasTable(SqliteConnection connection, string name) =>
        Count(connection, $"SELECT COUNT(*) FROM sqlite_master WHERE type = 'table' AND name = '{name}'") > 0;

    private static long Count(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        return (long)command.ExecuteScalar()!;
    }
}
