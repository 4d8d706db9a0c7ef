using Google.Protobuf;

namespace Zelk.Server.Players;

/// <summary>
/// What a request may see of other players. It can't change them: <see cref="Player.SendParcel"/> asks them to do so themselves.
/// </summary>
internal readonly struct OtherPlayers(RoleBook roles)
{
    /// <summary>The roles of those who play now.</summary>
    public IEnumerable<long> Online => roles.Online.Select(player => player.RoleId);

    public bool Exists(long roleId) => roles.Exists(roleId);

    public bool IsOnline(long roleId) => roles.Find(roleId)?.Connection != null;

    /// <returns>What is kept of a player in this kind of message, after their last finished request; null without such a role.</returns>
    public T? Look<T>(long roleId) where T : class, IMessage<T>, new() => roles.Find(roleId)?.Look<T>();
}
