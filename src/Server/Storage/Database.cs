using Microsoft.Data.Sqlite;
using Zelk.Platform;

namespace Zelk.Server.Storage;

/// <summary>The one file in which the server keeps everything. Safe to use from any thread.</summary>
internal sealed class Database : IDisposable
{
    // How systems say that a file is locked.
    private const int SharingViolation = unchecked((int)0x80070020);
    private const int WouldBlock = 11;
    private const int WouldBlockOnMac = 35;

    private readonly FileStream? claim;
    private readonly DatabaseFile? file;
    private readonly SqliteConnection connection;
    private readonly Lock access = new();

    /// <param name="folder">Where the file lies; without one all is forgotten at the end.</param>
    /// <param name="log">Told of a damaged file.</param>
    /// <exception cref="DataFolderTakenException">Another server keeps its roles there.</exception>
    public Database(string? folder, Action<string>? log = null)
    {
        if (folder == null)
        {
            connection = DatabaseFile.OpenInMemory();
            return;
        }
        Directory.CreateDirectory(folder);
        claim = Claim(folder);
        try
        {
            file = new DatabaseFile(Path.Combine(folder, "server.db"), log ?? (static _ => { }));
            connection = file.Open();
            file.Keep(connection);
        }
        catch
        {
            claim.Dispose();
            throw;
        }
    }

    /// <summary>Set when the file was damaged at the start.</summary>
    public DataRepair? Repair => file?.Repair;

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
        {
            file?.Keep(connection);
            connection.Dispose();
        }
        claim?.Dispose();
    }

    // Servers hold their roles in memory, so that two of them would undo each other's changes.
    private static FileStream Claim(string folder)
    {
        var file = Path.Combine(folder, "server.lock");
        // On Windows everybody may read it meanwhile. Elsewhere nothing less keeps another server out.
        var others = OperatingSystem.IsWindows() ? FileShare.Read : FileShare.None;
        try
        {
            return HeldFile.Patiently(() => new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, others));
        }
        catch (IOException exception) when (exception.HResult is WouldBlock or WouldBlockOnMac || exception.HResult == SharingViolation && CanBeRead(file))
        {
            throw new DataFolderTakenException($"Another server keeps its players in {folder}: the game runs already.", exception);
        }
    }

    // Whoever lets nobody read it is no server, but scans or copies the file.
    private static bool CanBeRead(string file)
    {
        try
        {
            using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            return true;
        }
        catch (IOException)
        {
            return false;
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
