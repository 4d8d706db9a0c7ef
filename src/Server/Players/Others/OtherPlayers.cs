using Google.Protobuf;

namespace Zelk.Server.Players;

/// <summary>
/// What a request may see of other players. It can't change them: <see cref="Player.SendParcel"/> asks them to do so themselves.
/// </summary>
internal readonly struct OtherPlayers(RoleBook roles)
{
    /// <summary>The roles of those who play now.</summary>
    public IEnumerable<long> Online => roles.Online.Select(player => player.RoleId);

    public IReadOnlyList<long> All => roles.ListAll();

    /// <summary>Whether the game's own people stand among the players, so that somebody who plays alone isn't.</summary>
    public bool HasNeighbours => roles.HasNeighbours;

    public bool Exists(long roleId) => roles.Exists(roleId);

    public bool IsOnline(long roleId) => roles.Find(roleId)?.Connection != null;

    /// <returns>What is kept of a player in this kind of message, after their last finished request; null without such a role.</returns>
    public T? Look<T>(long roleId) where T : class, IMessage<T>, new() => roles.Find(roleId)?.Look<T>();

    /// <returns>Those whose name has the text in it, in any letter case.</returns>
    public IReadOnlyList<long> FindByName(string text, int most) => roles.FindByName(text, most);

    /// <inheritdoc cref="Boards.Read"/>
    public List<Note<T>> Read<T>(Board board, long after = 0, int most = 100) where T : class, IMessage<T>, new() =>
        roles.Boards.Read<T>(board, after, most);

    /// <inheritdoc cref="Boards.Trim"/>
    public void Trim(Board board, int kept) => roles.Boards.Trim(board, kept);

    /// <summary>Something that all requests of this server share and that can be worked out anew at any time.</summary>
    public T Common<T>() where T : class, new() => (T)roles.Common.GetOrAdd(typeof(T), static _ => new T());
}
