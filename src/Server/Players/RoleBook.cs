/*
 * Hands out the one Player object of each role and does the database work behind it. Find takes a
 * role from memory or builds it from its stored states, and Create makes a new one under a lock,
 * running its beginning before others can find it in memory. A player's request comes back here
 * through Write, which stores its changes in one step and then tells receivers in memory of their
 * parcels. Names are reserved in memory while a request runs, since the database shows a new name
 * only after that write.
 */
using System.Collections.Concurrent;
using System.Collections.Immutable;
using Com.Zelk.Protocol;
using Zelk.Server.Features.Battle;
using Zelk.Server.Features.Profile;
using Zelk.Server.Storage;
using Zelk.Tables;

namespace Zelk.Server.Players;

/// <summary>All roles. Each is in memory once, from its first use on.</summary>
internal sealed class RoleBook(Database database, GameClock clock, int? seed, Action<string> log)
{
    /// <summary>
    /// The lowest id given: with lastRoleId at 0, Create takes the greater of 1 and 100_001; with
    /// 100_001 it goes on to 100_002.
    /// </summary>
    private const long FirstRoleId = 100_001;

    /// <summary>
    /// Requests of a role exclude each other by a lock inside its Player, so two objects for one
    /// role would overwrite each other's state.
    /// </summary>
    private readonly ConcurrentDictionary<long, Player> players = [];
    /// <summary>
    /// Name to the role whose request wants it. Capitals make no difference here, so "Anna" also
    /// holds "anna".
    /// </summary>
    private readonly ConcurrentDictionary<string, long> reservedNames = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// Guards lastRoleId and the step from finding no role to writing one.
    /// </summary>
    private readonly Lock creation = new();
    private long lastRoleId = database.Read<long>("SELECT MAX(roleId) FROM roles");

    public Action<string> Log => log;

    public Boards Boards { get; } = new(database);

    /// <inheritdoc cref="OtherPlayers.HasNeighbours"/>
    public bool HasNeighbours { get; init; }

    /// <inheritdoc cref="LocalServerOptions.BlockedWords"/>
    public BlockedWords BlockedWords { get; init; } = new([]);

    /// <inheritdoc cref="LocalServerOptions.Signs"/>
    public string Signs { get; init; } = "";

    /// <inheritdoc cref="Player.Rooms"/>
    public required RoomMaps Rooms { get; init; }

    /// <inheritdoc cref="OtherPlayers.Common"/>
    public ConcurrentDictionary<Type, object> Common { get; } = [];

    /// <summary>Those who play now.</summary>
    public IEnumerable<Player> Online => players.Values.Where(player => player.Connection != null);

    public Player? OfAccount(long uuid) =>
        Find(database.Read<long>("SELECT roleId FROM roles WHERE uuid = $uuid", ("$uuid", uuid)));

    public bool Exists(long roleId) => players.ContainsKey(roleId) || AccountOf(roleId) != 0;

    public Player? Find(long roleId)
    {
        if (players.TryGetValue(roleId, out var known))
            return known;
        // An account of 0 stands for a role that doesn't exist, and the caller gets null.
        var uuid = AccountOf(roleId);
        if (uuid == 0)
            return null;
        var states = database.ReadAll(
            "SELECT name, state FROM states WHERE roleId = $roleId",
            row => KeyValuePair.Create(row.GetString(0), row.GetFieldValue<byte[]>(1)),
            ("$roleId", roleId));
        // Two threads may both have read the states; GetOrAdd gives both the Player that was
        // entered first, and the other is dropped.
        return players.GetOrAdd(roleId, Make(roleId, uuid, [.. states]));
    }

    /// <summary>Makes the account's role unless it has one. Nothing is kept of a role whose beginning is refused.</summary>
    public (Player? Player, ErrorCode Refusal) Create(long uuid, Func<Player, ErrorCode> begin)
    {
        lock (creation)
        {
            // Asked inside the lock, so that two logins of one account at once end up with the
            // same role.
            if (OfAccount(uuid) is { } known)
                return (known, ErrorCode.NoError);
            var player = Make(Math.Max(lastRoleId + 1, FirstRoleId), uuid, []);
            // Runs as a change like others, so Write inserts the row of the role when it succeeds.
            var refusal = player.Change(begin);
            if (refusal != ErrorCode.NoError)
                return (null, refusal);
            // Moves on only after success: the id of a refused role goes to the next one.
            lastRoleId = player.RoleId;
            // Since it was written, somebody else may have found it, or sent it something that nobody told it of.
            player = players.GetOrAdd(player.RoleId, player);
            player.AnnounceParcel();
            return (player, ErrorCode.NoError);
        }
    }

    /// <inheritdoc cref="LocalServer.KnownPlayers"/>
    public IReadOnlyList<KnownPlayer> ListKnown() =>
        [.. from known in database.ReadAll(
                "SELECT roleId, MIN(userId) FROM roles JOIN identities USING (uuid) GROUP BY roleId",
                static row => (RoleId: row.GetInt64(0), Identity: row.GetString(1)))
            let profile = Find(known.RoleId)!.Look<ProfileState>().Profile
            orderby profile.LoginTimeMs descending
            select new KnownPlayer(known.Identity, profile.Name, profile.Level)];

    public IReadOnlyList<long> ListAll() => database.ReadAll("SELECT roleId FROM roles", static row => row.GetInt64(0));

    /// <inheritdoc cref="OtherPlayers.FindByName"/>
    public IReadOnlyList<long> FindByName(string text, int most) => database.ReadAll(
        "SELECT roleId FROM roles WHERE instr(folded(name), folded($text)) > 0 ORDER BY length(name), roleId LIMIT $most",
        static row => row.GetInt64(0),
        ("$text", text), ("$most", most));

    /// <returns>False while another role's request wants the name.</returns>
    public bool ReserveName(string name, long roleId) => reservedNames.GetOrAdd(name, roleId) == roleId;

    /// <summary>
    /// A player lets go only after Write or Undo, so a name that was written is found by
    /// IsNameTaken before its reservation ends.
    /// </summary>
    public void ReleaseName(string name) => reservedNames.TryRemove(name, out _);

    // Players may change the capitals of their own.
    public bool IsNameTaken(string name, long roleId) =>
        database.Read<long>(
            "SELECT COUNT(*) FROM roles WHERE folded(name) = folded($name) AND (roleId <> $roleId OR name = $name)",
            ("$name", name), ("$roleId", roleId)) > 0
        || (HasNeighbours && TableDataSystem.GetAllRankNeighbourTableData().Any(neighbour => neighbour.Name.Equals(name, StringComparison.OrdinalIgnoreCase)));

    /// <summary>Writes what a request changed, with the parcels it sent and without the one it unpacked: all of it or nothing.</summary>
    public void Write(Player player, Dictionary<string, byte[]> states, List<Parcel> sent, long unpacked)
    {
        database.Together(() =>
        {
            // The first write of a role inserts its row; later ones touch it only when the name
            // differs.
            database.Execute(
                """
                INSERT INTO roles VALUES ($roleId, $uuid, $name)
                ON CONFLICT (roleId) DO UPDATE SET name = excluded.name WHERE name <> excluded.name
                """,
                ("$roleId", player.RoleId), ("$uuid", player.Uuid), ("$name", player.Profile.Name));
            foreach (var (name, state) in states)
                database.Execute(
                    "INSERT OR REPLACE INTO states VALUES ($roleId, $name, $state)",
                    ("$roleId", player.RoleId), ("$name", name), ("$state", state));
            foreach (var parcel in sent)
                database.Execute(
                    "INSERT INTO parcels (roleId, kind, body) VALUES ($roleId, $kind, $body)",
                    ("$roleId", parcel.RoleId), ("$kind", parcel.Kind), ("$body", parcel.Content));
            // Deleted together with the states it changed, so a parcel is neither lost nor
            // unpacked twice when the write fails. 0 means that none was unpacked.
            return unpacked == 0 ? 0 : database.Execute("DELETE FROM parcels WHERE id = $id", ("$id", unpacked));
        });
        // Whoever isn't in memory looks for parcels when they come there.
        foreach (var parcel in sent)
            if (players.TryGetValue(parcel.RoleId, out var receiver))
                receiver.AnnounceParcel();
    }

    /// <summary>
    /// In the order of their ids, which the database gives as they are inserted.
    /// </summary>
    public List<Parcel> ParcelsFor(long roleId) => database.ReadAll(
        "SELECT id, kind, body FROM parcels WHERE roleId = $roleId ORDER BY id",
        row => new Parcel(row.GetInt64(0), roleId, row.GetString(1), row.GetFieldValue<byte[]>(2)),
        ("$roleId", roleId));

    private long AccountOf(long roleId) => database.Read<long>("SELECT uuid FROM roles WHERE roleId = $roleId", ("$roleId", roleId));

    /// <summary>
    /// With a seed each role draws its own repeatable sequence, whatever the others do: seed 1 and
    /// role 100_001 give 100_000.
    /// </summary>
    private Player Make(long roleId, long uuid, ImmutableDictionary<string, byte[]> states) =>
        new(roleId, uuid, new StateShelf(states), this, clock.Copy(), seed == null ? Random.Shared : new Random(seed.Value ^ (int)roleId));
}
