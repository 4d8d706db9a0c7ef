/*
 * Sorts the top-level fields of each role's one stored message into rows of states, one row for
 * each target message, by copying raw protobuf values. Run loads the roles and inserts the rows,
 * Split looks each field up in places, and Move copies its value. It needs the table states to
 * exist and roles.state not yet to be dropped, as in the second step of DatabaseVersions.
 */
using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Zelk.Server.Storage;

/// <summary>Parts the one message that a role was kept in into a message for each feature.</summary>
internal static class StateSplit
{
    /// <summary>
    /// StateRescue finds messages by these full names and lets a name it doesn't know pass as
    /// readable, so a misspelt one would go unnoticed.
    /// </summary>
    private const string Own = "com.zelk.server.";
    private const string Pushed = "com.zelk.protocol.";

    // Where each field went: to a field of a message, or, as 0, it is the message.
    private static readonly Dictionary<int, (string State, int Field)> places = new()
    {
        [1] = (Own + "profile.ProfileState", 1),
        [2] = (Own + "profile.ProfileState", 2),
        [3] = (Own + "profile.ProfileState", 3),
        [4] = (Own + "profile.ProfileState", 4),
        [5] = (Pushed + "HeadAndFrameNotify", 0),
        [6] = (Pushed + "ClientDataUpdateNotify", 0),
        [7] = (Own + "RoleState", 1),
        [10] = (Own + "items.ItemState", 1),
        [11] = (Pushed + "ItemEnergyUpdateNotify", 0),
        [12] = (Pushed + "PropsPack", 0),
        [13] = (Own + "equipment.EquipmentState", 1),
        [14] = (Own + "equipment.EquipmentState", 2),
        [20] = (Pushed + "HeroInfoNotify", 0),
        [21] = (Pushed + "RingInfoNotify", 0),
        [22] = (Pushed + "RingBoxNotify", 0),
        [23] = (Pushed + "WeaponSlotOutNotify", 0),
        [24] = (Own + "runes.RuneState", 1),
        [25] = (Pushed + "TalentAwardPoolNotify", 0),
        [30] = (Own + "stages.StageState", 1),
        [31] = (Own + "stages.StageState", 2),
        [32] = (Own + "battle.BattleState", 0),
        [33] = (Own + "survival.SurvivalState", 1),
        [40] = (Own + "purchases.PurchaseState", 1),
    };

    public static void Run(SqliteConnection connection)
    {
        var roles = new List<(long RoleId, byte[] State)>();
        using (var command = connection.CreateCommand())
        {
            command.CommandText = "SELECT roleId, state FROM roles";
            using var reader = command.ExecuteReader();
            while (reader.Read())
                roles.Add((reader.GetInt64(0), reader.GetFieldValue<byte[]>(1)));
        }
        // A role with an empty state gets no rows; StateRescue then counts it as damaged for want
        // of a profile.
        foreach (var (roleId, whole) in roles)
            foreach (var (name, part) in Split(whole))
            {
                using var command = connection.CreateCommand();
                command.CommandText = "INSERT INTO states VALUES ($roleId, $name, $state)";
                command.Parameters.AddWithValue("$roleId", roleId);
                command.Parameters.AddWithValue("$name", name);
                command.Parameters.AddWithValue("$state", part.ToArray());
                command.ExecuteNonQuery();
            }
    }

    private static Dictionary<string, MemoryStream> Split(byte[] whole)
    {
        var parts = new Dictionary<string, MemoryStream>();
        var input = new CodedInputStream(whole);
        try
        {
            // ReadTag gives 0 at the end. A field without a place is lost once the column is
            // dropped.
            while (input.ReadTag() is not 0 and var tag)
                if (places.TryGetValue(WireFormat.GetTagFieldNumber(tag), out var place))
                    Move(input, WireFormat.GetTagWireType(tag), place.Field, PartOf(place.State));
                else
                    input.SkipLastField();
        }
        catch (InvalidProtocolBufferException)
        {
            // One damaged role must not keep everybody out: what stands before the damage is kept.
        }
        return parts;

        MemoryStream PartOf(string state)
        {
            if (!parts.TryGetValue(state, out var part))
                parts[state] = part = new MemoryStream();
            return part;
        }
    }

    private static void Move(CodedInputStream input, WireFormat.WireType type, int field, MemoryStream part)
    {
        // Disposal flushes into the part; leaveOpen lets the next field be appended to it.
        using var output = new CodedOutputStream(part, leaveOpen: true);
        if (type == WireFormat.WireType.Varint)
        {
            // Read before the tag is written: a value cut short throws here and leaves no lone tag
            // in the part.
            var number = input.ReadUInt64();
            output.WriteTag(field, type);
            output.WriteUInt64(number);
            return;
        }
        // All but varints are read as a length and its bytes, so places may list only these two
        // kinds.
        var bytes = input.ReadBytes();
        if (field == 0)
        {
            // Without tag and length, the content is the message itself; a second occurrence is
            // appended, which protobuf merges.
            part.Write(bytes.Span);
            return;
        }
        // Field 14, with tag 114, becomes field 2 of EquipmentState, with tag 18.
        output.WriteTag(field, type);
        output.WriteBytes(bytes);
    }
}
