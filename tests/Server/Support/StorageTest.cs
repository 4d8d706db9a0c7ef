/*
 * Gives storage tests a new temporary folder and a way to run SQL on a database file.
 */
using Microsoft.Data.Sqlite;

namespace Zelk.Server.Tests;

/// <summary>Servers that keep their players in a folder, one after the other.</summary>
public abstract class StorageTest : ServerTest
{
    private protected readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public override void Dispose()
    {
        // The server has to stop before its folder goes, since files it holds open could block the
        // deletion.
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private protected static void Run(string file, string sql)
    {
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
