using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Zelk.Tables;

namespace Zelk.Server.Tests;

/// <summary>
/// The few rows that the server needs to play, with small round numbers. Each feature has its own beside its tests, in files that
/// end in ".rows.json"; a table is put together from all of them, and one that nobody names is empty.
/// </summary>
internal sealed class TestRows : ITableHost
{
    private static readonly Dictionary<string, string> tables = ReadFiles()
        .SelectMany(file => file)
        .GroupBy(table => table.Key, table => table.Value!.AsArray())
        .ToDictionary(table => table.Key, table => $"[{string.Join(',', table.SelectMany(rows => rows).Select(row => row!.ToJsonString()))}]");

    public static string Read(string table) => tables.GetValueOrDefault(table, "[]");

    public void LogError(string message)
    {
    }

    [ModuleInitializer]
    internal static void Register()
    {
        TableDataSystem.Host = new TestRows();
        TableDataSystem.Event_OnLoadOneTableData += Read;
    }

    private static IEnumerable<JsonObject> ReadFiles()
    {
        var assembly = Assembly.GetExecutingAssembly();
        foreach (var name in assembly.GetManifestResourceNames())
            if (name.EndsWith(".rows.json"))
                using (var file = assembly.GetManifestResourceStream(name)!)
                    yield return JsonNode.Parse(file)!.AsObject();
    }
}
