using Microsoft.Data.Sqlite;

namespace Zelk.Server.Storage;

/// <summary>
/// How the file became what it is, one entry a version. An entry runs once on each file and never changes; a new one goes to
/// the end. What features keep needs none: it is messages, which grow by themselves.
/// </summary>
internal static class DatabaseVersions
{
    private static readonly Action<SqliteConnection>[] steps =
    [
        connection => Run(connection, """
            CREATE TABLE IF NOT EXISTS accounts (uuid INTEGER PRIMARY KEY, banned INTEGER NOT NULL DEFAULT 0);
            CREATE TABLE IF NOT EXISTS identities (userId TEXT PRIMARY KEY, uuid INTEGER NOT NULL) WITHOUT ROWID;
            CREATE TABLE IF NOT EXISTS roles (
                roleId INTEGER PRIMARY KEY, uuid INTEGER NOT NULL UNIQUE, name TEXT NOT NULL, state BLOB NOT NULL);
            CREATE INDEX IF NOT EXISTS roleNames ON roles (name);
            CREATE TABLE IF NOT EXISTS secrets (name TEXT PRIMARY KEY, value BLOB NOT NULL) WITHOUT ROWID;
            """),
        connection =>
        {
            Run(connection, """
                CREATE TABLE states (
                    roleId INTEGER NOT NULL, name TEXT NOT NULL, state BLOB NOT NULL, PRIMARY KEY (roleId, name)) WITHOUT ROWID;
                """);
            StateSplit.Run(connection);
            Run(connection, "ALTER TABLE roles DROP COLUMN state;");
        },
        connection => Run(connection, """
            CREATE TABLE parcels (id INTEGER PRIMARY KEY AUTOINCREMENT, roleId INTEGER NOT NULL, kind TEXT NOT NULL, body BLOB NOT NULL);
            CREATE INDEX parcelsOfRole ON parcels (roleId);
            """),
    ];

    /// <summary>Whether an update would change the file.</summary>
    public static bool IsOld(SqliteConnection connection) => Of(connection) < steps.Length;

    public static bool IsCurrent(SqliteConnection connection) => Of(connection) == steps.Length;

    /// <exception cref="IOException">A newer version of the game has written the file.</exception>
    public static void BringUpToDate(SqliteConnection connection)
    {
        var version = Of(connection);
        if (version < 0 || version > steps.Length)
            throw new IOException(
                $"{connection.DataSource} comes from a newer version of the game (it has format {version}, this game knows {steps.Length}).");

        for (; version < steps.Length; version++)
        {
            using var transaction = connection.BeginTransaction();
            steps[version](connection);
            Run(connection, $"PRAGMA user_version = {version + 1}");
            transaction.Commit();
        }
    }

    private static int Of(SqliteConnection connection)
    {
        using var command = connection.CreateCommand();
        command.CommandText = "PRAGMA user_version";
        return Convert.ToInt32(command.ExecuteScalar());
    }

    private static void Run(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
