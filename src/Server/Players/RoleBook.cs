using System.Collections.Concurrent;
using Com.Zelk.Protocol;
using Zelk.Server.Storage;

namespace Zelk.Server.Players;

/// <summary>All roles. Each is in memory once, from its first use on.</summary>
internal sealed class RoleBook(Database database, GameClock clock, int? seed)
{
    private const long FirstRoleId = 100_001;

    private readonly ConcurrentDictionary<long, Player> players = [];
    private readonly Lock creation = new();
    private long lastRoleId = database.Read<long>("SELECT MAX(roleId) FROM roles");

    /// <summary>Those who play now.</summary>
    public IEnumerable<Player> Online => players.Values.Where(player => player.Connection != null);

    public Player? OfAccount(long uuid) =>
        Find(database.Read<long>("SELECT roleId FROM roles WHERE uuid = $uuid", ("$uuid", uuid)));

    public Player? Find(long roleId)
    {
        if (players.TryGetValue(roleId, out var known))
            return known;
        var uuid = database.Read<long>("SELECT uuid FROM roles WHERE roleId = $roleId", ("$roleId", roleId));
        if (uuid == 0)
            return null;
        var bytes = database.Read<byte[]>("SELECT state FROM roles WHERE roleId = $roleId", ("$roleId", roleId))!;
        return players.GetOrAdd(roleId, Make(roleId, uuid, RoleState.Parser.ParseFrom(bytes)));
    }

    /// <summary>Makes the account's role unless it has one. Nothing is kept of a role whose beginning is refused.</summary>
    public (Player? Player, ErrorCode Refusal) Create(long uuid, Func<Player, ErrorCode> begin)
    {
        lock (creation)
        {
            if (OfAccount(uuid) is { } known)
                return (known, ErrorCode.NoError);
            var player = Make(Math.Max(lastRoleId + 1, FirstRoleId), uuid, new RoleState());
            var refusal = player.Change(begin);
            if (refusal != ErrorCode.NoError)
                return (null, refusal);
            lastRoleId = player.RoleId;
            // Since it was written, somebody else may have found it.
            return (players.GetOrAdd(player.RoleId, player), ErrorCode.NoError);
        }
    }

    /// <inheritdoc cref="LocalServer.KnownPlayers"/>
    public IReadOnlyList<KnownPlayer> ListKnown() =>
        [.. from row in database.ReadAll("SELECT roleId, MIN(userId) FROM roles JOIN identities USING (uuid) GROUP BY roleId")
            let profile = Find((long)row[0])!.Look().Profile
            orderby profile.LoginTimeMs descending
            select new KnownPlayer((string)row[1], profile.Name, profile.Level)];

    public bool IsNameTaken(string name) =>
        database.Read<long>("SELECT COUNT(*) FROM roles WHERE name = $name", ("$name", name)) > 0;

    public void Write(Player player, byte[] state) => database.Execute(
        """
        INSERT INTO roles VALUES ($roleId, $uuid, $name, $state)
        ON CONFLICT (roleId) DO UPDATE SET name = excluded.name, state = excluded.state
        """,
        ("$roleId", player.RoleId), ("$uuid", player.Uuid), ("$name", player.State.Profile.Name), ("$state", state));

    private Player Make(long roleId, long uuid, RoleState state) =>
        new(roleId, uuid, state, this, clock, seed == null ? Random.Shared : new Random(seed.Value ^ (int)roleId));
}
