using System.Collections.Concurrent;
using System.Security.Cryptography;
using Zelk.Server.Storage;

namespace Zelk.Server.Accounts;

/// <summary>Who may come in: accounts, the identities that lead to them, and the tokens of those who signed in.</summary>
internal sealed class AccountBook(Database database, Secrets secrets)
{
    private const long FirstUuid = 1_000_001;
    private const int TokenBytes = 32;

    private readonly ConcurrentDictionary<long, string> tokens = [];

    /// <returns>The account of a device or platform login; 0 when there is none.</returns>
    public long Find(string? userId) =>
        database.Read<long>("SELECT uuid FROM identities WHERE userId = $userId", ("$userId", userId ?? ""));

    public (long Uuid, bool IsNew) FindOrCreate(string userId) => database.Together(() =>
    {
        if (Find(userId) is > 0 and var known)
            return (known, false);
        var uuid = database.Read<long>(
            "INSERT INTO accounts (uuid) SELECT COALESCE(MAX(uuid) + 1, $first) FROM accounts RETURNING uuid", ("$first", FirstUuid));
        Bind(uuid, userId);
        return (uuid, true);
    });

    /// <returns>False when the identity leads to another account already.</returns>
    public bool Bind(long uuid, string userId)
    {
        database.Execute("INSERT OR IGNORE INTO identities VALUES ($userId, $uuid)", ("$userId", userId), ("$uuid", uuid));
        // A client that missed the answer asks again.
        return Find(userId) == uuid;
    }

    public bool Exists(long uuid) => database.Read<long>("SELECT uuid FROM accounts WHERE uuid = $uuid", ("$uuid", uuid)) > 0;

    public string PasswordOf(long uuid) => secrets.Of("password", uuid);

    public bool IsPassword(long uuid, string? password) => Exists(uuid) && secrets.Matches("password", uuid, password);

    /// <summary>The token with which the account's orders are placed.</summary>
    public string RechargeTokenOf(long uuid) => secrets.Of("recharge", uuid);

    public bool IsRechargeToken(long uuid, string? token) => secrets.Matches("recharge", uuid, token);

    /// <summary>Signs the account in; its earlier token ends.</summary>
    public string IssueToken(long uuid) => tokens[uuid] = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(TokenBytes));

    public bool IsToken(long uuid, string token) => tokens.TryGetValue(uuid, out var issued) && Secrets.AreEqual(issued, token);

    public bool IsBanned(long uuid) => database.Read<long>("SELECT banned FROM accounts WHERE uuid = $uuid", ("$uuid", uuid)) > 0;

    public void Ban(long uuid, bool banned) => database.Execute(
        "UPDATE accounts SET banned = $banned WHERE uuid = $uuid", ("$banned", banned ? 1 : 0), ("$uuid", uuid));
}
