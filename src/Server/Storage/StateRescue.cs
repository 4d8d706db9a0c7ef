using System.Collections;
using System.Reflection;
using Com.Zelk.Protocol;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Microsoft.Data.Sqlite;
using Zelk.Server.Features.Profile;

namespace Zelk.Server.Storage;

/// <summary>
/// Finds what can't be read of the players' states: the file's own check sees damaged pages, but not what changed inside a value.
/// One player's damage is mended for that player alone.
/// </summary>
internal static class StateRescue
{
    // Nobody comes in without a profile: where it is gone, an empty one stands for it, which counts as damaged.
    private static readonly string allStates =
        $"""
        SELECT roleId, name, state FROM states UNION ALL SELECT roleId, '{ProfileState.Descriptor.FullName}', x'' FROM roles
        WHERE roleId NOT IN (SELECT roleId FROM states WHERE name = '{ProfileState.Descriptor.FullName}')
        """;

    private static readonly Dictionary<string, Type> messages =
        new[] { Assembly.GetExecutingAssembly(), typeof(LoginReq).Assembly }.SelectMany(assembly => assembly.GetTypes())
            .Where(type => type.IsAssignableTo(typeof(IMessage)) && !type.IsAbstract)
            .ToDictionary(type => New(type).Descriptor.FullName);

    /// <summary>The roles that have a state which can't be read.</summary>
    public static List<long> FindDamaged(SqliteConnection connection)
    {
        var damaged = new SortedSet<long>();
        foreach (var (roleId, name, state) in Read(connection, allStates))
            if (!TryRead(name, state, out _))
                damaged.Add(roleId);
        return [.. damaged];
    }

    /// <summary>Puts a role back to where a sound copy has it, all of it, so that nothing is there twice.</summary>
    /// <returns>False when the copy doesn't know the role.</returns>
    public static bool TakeBack(SqliteConnection connection, SqliteConnection copy, long roleId)
    {
        var kept = Read(copy, $"SELECT * FROM ({allStates}) WHERE roleId = $roleId", roleId).ToList();
        if (kept.Count == 0 || kept.Exists(static state => !TryRead(state.Name, state.State, out _))) return false;
        Run(connection, "DELETE FROM states WHERE roleId = $roleId", roleId);
        foreach (var (_, name, state) in kept)
            Run(connection, "INSERT INTO states VALUES ($roleId, $name, $state)", roleId, name, state);
        return true;
    }

    /// <summary>Keeps what stands before the damage.</summary>
    public static void KeepReadable(SqliteConnection connection, long roleId)
    {
        foreach (var (_, name, state) in Read(connection, $"SELECT * FROM ({allStates}) WHERE roleId = $roleId", roleId).ToList())
            if (!TryRead(name, state, out var readable))
            {
                if (readable is ProfileState profile) Complete(profile, connection, roleId);
                Run(connection, "INSERT OR REPLACE INTO states VALUES ($roleId, $name, $state)", roleId, name, readable.ToByteArray());
            }
    }

    // Others know the player by these. The level is found again when the player comes.
    private static void Complete(ProfileState state, SqliteConnection connection, long roleId)
    {
        using var command = connection.CreateCommand();
        command.CommandText = "SELECT name FROM roles WHERE roleId = $roleId";
        command.Parameters.AddWithValue("$roleId", roleId);
        var profile = state.Profile ??= new UserBaseInfo();
        profile.RoleId = roleId;
        if (profile.Name.Length == 0) profile.Name = $"{command.ExecuteScalar()}";
    }

    private static bool TryRead(string name, byte[] state, out IMessage message)
    {
        // What a feature kept that is no more harms nobody.
        message = messages.TryGetValue(name, out var type) ? New(type) : new LoginReq();
        if (type == null) return true;
        try
        {
            message.MergeFrom(state);
            return message is not ProfileState { Profile: null };
        }
        catch (InvalidProtocolBufferException)
        {
            DropEmptyEnds(message);
            return false;
        }
    }

    // Of the last entry nothing may have been left but its beginning, and no feature knows what to do with nothing.
    private static void DropEmptyEnds(IMessage message)
    {
        foreach (var field in message.Descriptor.Fields.InDeclarationOrder())
            if (field is { IsRepeated: true, IsMap: false, FieldType: FieldType.Message }
                && field.Accessor.GetValue(message) is IList { Count: > 0 and var count } entries && ((IMessage)entries[count - 1]!).CalculateSize() == 0)
                entries.RemoveAt(count - 1);
    }

    private static IMessage New(Type type) => (IMessage)Activator.CreateInstance(type)!;

    private static IEnumerable<(long RoleId, string Name, byte[] State)> Read(SqliteConnection connection, string sql, long roleId = 0)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.Parameters.AddWithValue("$roleId", roleId);
        using var states = command.ExecuteReader();
        while (states.Read())
            yield return (states.GetInt64(0), states.GetString(1), states.GetFieldValue<byte[]>(2));
    }

    private static void Run(SqliteConnection connection, string sql, long roleId, string name = "", byte[]? state = null)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.Parameters.AddWithValue("$roleId", roleId);
        command.Parameters.AddWithValue("$name", name);
        command.Parameters.AddWithValue("$state", state ?? []);
        command.ExecuteNonQuery();
    }
}
