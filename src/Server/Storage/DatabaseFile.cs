using Microsoft.Data.Sqlite;
using Zelk.Platform;

namespace Zelk.Server.Storage;

/// <summary>The server's file and beside it a copy of its last sound state, which takes its place when it is damaged.</summary>
internal sealed class DatabaseFile(string path, Action<string> log)
{
    // Errors that lie in the file itself; all others, as a full disk, lie around it and pass.
    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    // The file ends within a page.
    private const int ShortRead = 522;

    // What an update runs into that has been made already.
    private const int WrongStatement = 1;

    private readonly string copy = path + ".copy";

    /// <summary>Set when the file was damaged.</summary>
    public DataRepair? Repair { get; private set; }

    public static SqliteConnection OpenInMemory()
    {
        var connection = Connect(":memory:");
        DatabaseVersions.BringUpToDate(connection);
        return connection;
    }

    /// <exception cref="SqliteException">The file can't be used, although it may be sound.</exception>
    /// <exception cref="IOException">A newer version of the game has written it.</exception>
    public SqliteConnection Open()
    {
        // Without its file, a copy tells that there was one.
        if (File.Exists(path) || !File.Exists(copy))
            try
            {
                return OpenSound(mayBeNew: !File.Exists(copy));
            }
            catch (Exception exception) when (IsDamage(exception))
            {
                log($"{path} is damaged: {exception.Message}");
            }
        SetAside();
        Repair = new DataRepair(Restore(), path + ".damaged");
        log(Repair.RestoredFrom is { } time ? $"All players go on with what was kept at {time:s}." : "All players begin anew.");
        return OpenSound(mayBeNew: true);
    }

    /// <summary>Keeps the present state for the day on which the file is damaged. Only a sound one replaces the last.</summary>
    public void Keep(SqliteConnection connection)
    {
        try
        {
            Keep(connection, copy, static made =>
            {
                DatabaseCheck.Run(made);
                if (StateRescue.FindDamaged(made) is [var role, ..]) throw new InvalidDataException($"Role {role} can't be read.");
            });
        }
        catch (Exception exception) when (exception is SqliteException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            log($"The state of {path} could not be copied; the last copy stays: {exception.Message}");
        }
    }

    private static void Keep(SqliteConnection connection, string file, Action<SqliteConnection>? check = null)
    {
        var draft = file + ".new";
        HeldFile.Patiently(() => File.Delete(draft));
        using (var command = connection.CreateCommand())
        {
            command.CommandText = "VACUUM INTO $draft";
            command.Parameters.AddWithValue("$draft", draft);
            command.ExecuteNonQuery();
        }
        if (check != null)
            using (var made = Connect(draft))
                check(made);
        Protect(draft);
        Place(draft, file);
    }

    private static bool IsDamage(Exception exception) =>
        exception is InvalidDataException or SqliteException { SqliteErrorCode: Corrupt or NotADatabase } or SqliteException { SqliteExtendedErrorCode: ShortRead };

    private SqliteConnection OpenSound(bool mayBeNew)
    {
        if (File.Exists(path)) DatabaseCheck.ReadHeader(path);
        var connection = Connect(path);
        try
        {
            Protect(path);
            // What is committed survives the end of the process at any moment; only a power cut may take the last commits.
            Run(connection, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;");
            // An emptied file is sound, but not what was kept.
            var hasTables = DatabaseCheck.HasTables(connection);
            if (!mayBeNew || hasTables) DatabaseCheck.Run(connection);
            if (hasTables && DatabaseVersions.IsOld(connection)) Keep(connection, path + ".before-update");
            BringUpToDate(connection);
            Mend(connection);
            // Opening a file that can only be read is no error yet.
            Run(connection, "PRAGMA application_id = 0x5A656C6B");
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private void BringUpToDate(SqliteConnection connection)
    {
        try
        {
            DatabaseVersions.BringUpToDate(connection);
        }
        catch (Exception exception) when (exception is IOException or SqliteException { SqliteErrorCode: WrongStatement } && OpenCopy() is { } kept)
        {
            // Every start copies the file: it can't come from another version than its copy.
            kept.Dispose();
            throw new InvalidDataException("The number of its version is damaged.", exception);
        }
    }

    // What one player can't read costs nobody else anything.
    private void Mend(SqliteConnection connection)
    {
        if (StateRescue.FindDamaged(connection) is not { Count: > 0 } damaged) return;
        Keep(connection, path + ".damaged");
        using var kept = OpenCopy();
        using var transaction = connection.BeginTransaction();
        foreach (var role in damaged)
        {
            var isBack = kept != null && StateRescue.TakeBack(connection, kept, role);
            if (!isBack) StateRescue.KeepReadable(connection, role);
            Repair ??= new DataRepair(isBack ? File.GetLastWriteTime(copy) : null, path + ".damaged", IsMended: true);
            log($"Role {role} was damaged and goes on with {(isBack ? "what was kept" : "what could be read")}.");
        }
        transaction.Commit();
    }

    /// <returns>The copy; none when there is no sound one of this version.</returns>
    private SqliteConnection? OpenCopy()
    {
        if (!File.Exists(copy)) return null;
        SqliteConnection? kept = null;
        try
        {
            DatabaseCheck.ReadHeader(copy);
            kept = Connect(copy);
            DatabaseCheck.Run(kept);
            if (DatabaseVersions.IsCurrent(kept)) return kept;
        }
        catch (Exception exception) when (IsDamage(exception))
        {
            log($"{copy} is damaged as well: {exception.Message}");
        }
        kept?.Dispose();
        return null;
    }

    private static SqliteConnection Connect(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            connection.Open();
            // The file's own lower() knows no letters but English ones.
            connection.CreateFunction("folded", static (string text) => text.ToUpperInvariant(), isDeterministic: true);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private static void Run(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    // The newest changes lie beside the file. They go first: beside another file they would be taken for its own.
    private void SetAside()
    {
        foreach (var part in (string[])["-wal", "-shm", ""])
            if (File.Exists(path + part))
                HeldFile.Patiently(() => File.Move(path + part, path + ".damaged" + part, overwrite: true));
    }

    private DateTime? Restore()
    {
        if (!File.Exists(copy)) return null;
        try
        {
            DatabaseCheck.ReadHeader(copy);
            using (var kept = Connect(copy))
                DatabaseCheck.Run(kept);
            var time = File.GetLastWriteTime(copy);
            HeldFile.Patiently(() => File.Copy(copy, path + ".new", overwrite: true));
            Place(path + ".new", path);
            return time;
        }
        catch (Exception exception) when (IsDamage(exception))
        {
            log($"{copy} is damaged as well: {exception.Message}");
            HeldFile.Patiently(() => File.Move(copy, copy + ".damaged", overwrite: true));
            return null;
        }
    }

    // Whoever reads the file can sign in as anybody in it.
    private static void Protect(string file)
    {
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    // A name may reach the disk before the content does.
    private static void Place(string draft, string file)
    {
        using (var stream = HeldFile.Patiently(() => new FileStream(draft, FileMode.Open, FileAccess.ReadWrite)))
            stream.Flush(flushToDisk: true);
        HeldFile.Patiently(() => File.Move(draft, file, overwrite: true));
    }
}
