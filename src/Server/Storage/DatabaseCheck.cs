using System.Buffers.Binary;
using Microsoft.Data.Sqlite;
using Zelk.Platform;

namespace Zelk.Server.Storage;

/// <summary>Finds out whether a file is still the server's database. What features keep in it is up to <see cref="StateRescue"/>.</summary>
internal static class DatabaseCheck
{
    // Where the file says how long its pages are: so many bytes, or 1 for the longest.
    private const int PageLength = 16;
    private const int LongestPage = 65536;

    // Where it says by which rules it is read and written, and the last of them that there are.
    private const int WritingRule = 18;
    private const int ReadingRule = 19;
    private const int SchemaRule = 47;
    private const int LastWayOfWriting = 2;
    private const int LastSchemaRule = 4;

    /// <summary>Looks at what the database itself takes for the word of a newer one, or for a file that may only be read.</summary>
    /// <exception cref="InvalidDataException">It is damaged.</exception>
    public static void ReadHeader(string file)
    {
        var header = new byte[SchemaRule + 1];
        using var stream = HeldFile.Patiently(() => new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        if (stream.ReadAtLeast(header, header.Length, throwOnEndOfStream: false) < header.Length) return;
        if (header[WritingRule] > LastWayOfWriting || header[ReadingRule] > LastWayOfWriting || header[SchemaRule] > LastSchemaRule)
            throw new InvalidDataException("Its first bytes are damaged.");
        // What is missing would be read as zeros. After a crash it may still lie beside the file.
        int page = BinaryPrimitives.ReadUInt16BigEndian(header.AsSpan(PageLength));
        if (page == 1) page = LongestPage;
        if (page > 0 && stream.Length % page != 0 && !File.Exists(file + "-wal"))
            throw new InvalidDataException("It ends within a page.");
    }

    public static bool HasTables(SqliteConnection connection) => Count(connection, "SELECT COUNT(*) FROM sqlite_master") > 0;

    /// <exception cref="InvalidDataException">It is damaged.</exception>
    /// <exception cref="SqliteException">It is damaged, or can't be read.</exception>
    public static void Run(SqliteConnection connection)
    {
        using var command = connection.CreateCommand();
        command.CommandText = "PRAGMA integrity_check(1)";
        if (command.ExecuteScalar() is not "ok" and var fault) throw new InvalidDataException($"{fault}");
        if (Count(connection, "SELECT COUNT(*) FROM sqlite_master WHERE type = 'table' AND name = 'roles'") == 0)
            throw new InvalidDataException("The players are gone.");
        if (Count(connection, "SELECT COUNT(*) FROM roles WHERE uuid NOT IN (SELECT uuid FROM identities)") > 0)
            throw new InvalidDataException("A role has lost its player.");
    }

    private static long Count(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        return (long)command.ExecuteScalar()!;
    }
}
