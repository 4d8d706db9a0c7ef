using Microsoft.Data.Sqlite;

namespace Zelk.Server.Storage;

/// <summary>The one file in which the server keeps everything. Safe to use from any thread.</summary>
internal sealed class Database : IDisposable
{
    private const string InMemory = ":memory:";
    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    private readonly FileStream? claim;
    private readonly SqliteConnection connection;
    private readonly Lock access = new();

    /// <param name="folder">Where the file lies; without one all is forgotten at the end.</param>
    /// <param name="log">Told of a damaged file.</param>
    /// <exception cref="IOException">Another server keeps its roles there.</exception>
    public Database(string? folder, Action<string>? log = null)
    {
        if (folder == null)
        {
            connection = Open(InMemory);
            return;
        }
        Directory.CreateDirectory(folder);
        claim = Claim(folder);
        try
        {
            connection = OpenOrReplace(Path.Combine(folder, "server.db"), log);
        }
        catch
        {
            claim.Dispose();
            throw;
        }
    }

    /// <returns>How many rows changed.</returns>
    public int Execute(string sql, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (access)
        {
            using var command = Command(sql, values);
            return command.ExecuteNonQuery();
        }
    }

    /// <returns>The first column of the first row; the default without a row.</returns>
    public T? Read<T>(string sql, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (access)
        {
            using var command = Command(sql, values);
            return command.ExecuteScalar() is T value ? value : default;
        }
    }

    /// <summary>All rows of a query, each as <paramref name="read"/> takes it.</summary>
    public List<T> ReadAll<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (access)
        {
            using var command = Command(sql, values);
            using var reader = command.ExecuteReader();
            var rows = new List<T>();
            while (reader.Read())
                rows.Add(read(reader));
            return rows;
        }
    }

    /// <summary>Runs several statements as one: all of them count or none.</summary>
    public T Together<T>(Func<T> work)
    {
        lock (access)
        {
            using var transaction = connection.BeginTransaction();
            var result = work();
            transaction.Commit();
            return result;
        }
    }

    public void Dispose()
    {
        lock (access)
            connection.Dispose();
        claim?.Dispose();
    }

    private static SqliteConnection OpenOrReplace(string file, Action<string>? log)
    {
        try
        {
            return Open(file);
        }
        catch (SqliteException exception) when (exception.SqliteErrorCode is Corrupt or NotADatabase)
        {
            log?.Invoke($"{file} is damaged and kept aside; all players begin anew: {exception.Message}");
            // The newest changes lie beside the file.
            foreach (var part in (string[])["", "-wal", "-shm"])
                if (File.Exists(file + part))
                    File.Move(file + part, file + ".damaged" + part, overwrite: true);
            return Open(file);
        }
    }

    private static SqliteConnection Open(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            connection.Open();
            // Whoever reads the file can sign in as anybody in it.
            if (file != InMemory && !OperatingSystem.IsWindows())
                File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
            using var command = connection.CreateCommand();
            // What is committed survives the end of the process at any moment; only a power cut may take the last commits.
            command.CommandText = "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;";
            command.ExecuteNonQuery();
            DatabaseVersions.BringUpToDate(connection);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    // Servers hold their roles in memory, so that two of them would undo each other's changes.
    private static FileStream Claim(string folder)
    {
        try
        {
            return new FileStream(Path.Combine(folder, "server.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException exception)
        {
            throw new IOException($"Another server keeps its players in {folder}: the game runs already.", exception);
        }
    }

    private SqliteCommand Command(string sql, ReadOnlySpan<(string Name, object Value)> values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue(name, value);
        return command;
    }
}
