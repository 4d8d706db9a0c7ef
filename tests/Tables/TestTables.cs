[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Zelk.Tables.Tests;

/// <summary>Tables with the rows that a test gives them by name, played by a host that keeps what was logged.</summary>
internal sealed class TestTables : Dictionary<string, string?>, ITableHost, IDisposable
{
    public TestTables()
    {
        TableDataSystem.UnloadAllTableData();
        TableDataSystem.Event_OnLoadOneTableData += Load;
        TableDataSystem.Host = this;
    }

    public List<string> Errors { get; } = [];

    public List<string> Loaded { get; } = [];

    public int CurrentSubStageID { get; init; }

    public int CurrentSeasonPassOrder { get; init; }

    public int MonthCardActionPoints { get; init; }

    public void LogError(string message) => Errors.Add(message);

    public string GetText(int textID) => $"<{textID}>";

    public void Dispose() => TableDataSystem.Event_OnLoadOneTableData -= Load;

    private string? Load(string name)
    {
        Loaded.Add(name);
        return this[name];
    }
}
