using System.Collections.Concurrent;
using Google.Protobuf;
using Zelk.Server.Storage;

namespace Zelk.Server.Players;

/// <summary>Something on a board. Later notes have greater ids, and no id is ever used again.</summary>
internal readonly record struct Note<T>(long Id, T Content);

/// <summary>
/// What players put up for everybody to see, such as the messages of the world chat. Notes are kept like parcels that nobody
/// takes away, under numbers that no role has.
/// </summary>
internal sealed class Boards(Database database)
{
    private readonly ConcurrentDictionary<Board, object> locks = [];

    public object LockOf(Board board) => locks.GetOrAdd(board, static _ => new object());

    /// <returns>The newest notes after an id, oldest first.</returns>
    public List<Note<T>> Read<T>(Board board, long after, int most) where T : class, IMessage<T>, new()
    {
        var notes = database.ReadAll(
            "SELECT id, body FROM parcels WHERE roleId = $board AND id > $after ORDER BY id DESC LIMIT $most",
            static row => TryRead<T>(row.GetInt64(0), row.GetFieldValue<byte[]>(1)),
            ("$board", (long)board), ("$after", after), ("$most", most));
        notes.Reverse();
        return [.. notes.OfType<Note<T>>()];
    }

    // All players read them: a damaged one would keep everybody out.
    private static Note<T>? TryRead<T>(long id, byte[] body) where T : class, IMessage<T>, new()
    {
        try
        {
            var content = new T();
            content.MergeFrom(body);
            return new(id, content);
        }
        catch (InvalidProtocolBufferException)
        {
            return null;
        }
    }

    /// <summary>Takes down all but the newest notes.</summary>
    public void Trim(Board board, int kept) => database.Execute(
        """
        DELETE FROM parcels WHERE roleId = $board
        AND id <= (SELECT id FROM parcels WHERE roleId = $board ORDER BY id DESC LIMIT 1 OFFSET $kept)
        """,
        ("$board", (long)board), ("$kept", kept));
}
