using GameFramework;
using Zelk.Platform;
using Zelk.Tables;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Zelk.Client.Tests;

/// <summary>Every test starts from a fresh game that knows only the rows it gives it.</summary>
public abstract class GameTest : ITableHost, IDisposable
{
    // Attack, health and defence with their percentages, and two that only exist outside battles.
    private const string Attributes = """
        [{"ID":5,"Name":"HP","Power":1},{"ID":6,"Name":"HP%","Power":0},{"ID":9,"Name":"Attack","Power":2},{"ID":10,"Name":"Attack%","Power":0},
        {"ID":11,"Name":"Defend","Power":3},{"ID":12,"Name":"Defend%","Power":0},{"ID":20,"Name":"Crit%","Power":1},
        {"ID":102,"Name":"AllEquip%","Power":0},{"ID":103,"Name":"AllHero%","Power":0},{"ID":130,"Name":"BoxExp%","Power":5},
        {"ID":131,"Name":"PetHP","Power":0},{"ID":133,"Name":"PetAttack","Power":0},{"ID":135,"Name":"PetDefend","Power":0}]
        """;

    private readonly DirectoryInfo data = Directory.CreateTempSubdirectory("zelk-test-");
    private readonly Dictionary<string, string> tables = new() { ["AttributeTableData"] = Attributes };

    protected GameTest()
    {
        DataFolder.Path = data.FullName;
        TableDataSystem.UnloadAllTableData();
        Engine.Reset();
        TableDataSystem.Event_OnLoadOneTableData += Load;
        TableDataSystem.Host = this;
    }

    public void Dispose()
    {
        Close();
        TableDataSystem.Event_OnLoadOneTableData -= Load;
        TableDataSystem.UnloadAllTableData();
        Engine.Reset();
        data.Delete(recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Ends what the test itself has started.</summary>
    protected virtual void Close() { }

    // A table that the test doesn't fill is empty, which is no fault here.
    void ITableHost.LogError(string message) { }

    ICurve? ITableHost.LoadCurve(string assetName) => TableCurve.Load(assetName);

    /// <param name="rows">As JSON; each row begins with its ID.</param>
    /// <param name="inEach">Columns that all rows share; a row's own values win.</param>
    protected void Table(string name, string rows, string inEach = "") =>
        tables[name] = inEach.Length == 0 ? rows : rows.Replace("{\"ID\"", $"{{{inEach},\"ID\"");

    private string? Load(string name) => tables.GetValueOrDefault(name, "[]");
}
