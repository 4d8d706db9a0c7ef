using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Zelk.Tables;

namespace Zelk.Benchmarks;

/// <summary>Loads every design table in a fresh process, as a player's first lookups do. Aim: under 300 ms.</summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 10, warmupCount: 0, iterationCount: 1)]
public class TableLoadBenchmarks
{
    [GlobalSetup]
    public void FindTables() => TableDataSystem.Event_OnLoadOneTableData += TableText;

    [Benchmark]
    public void LoadAllTables() => TableDataSystem.LoadAllTableData();

    internal static string TableText(string name)
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "Zelk.slnx")))
            root = root.Parent!;
        return File.ReadAllText(Path.Combine(root.FullName, "content", "tables", name + ".json"));
    }
}

/// <summary>Looks rows up as the code of a frame does. Aim: no allocation.</summary>
[MemoryDiagnoser]
public class TableLookupBenchmarks
{
    private int id;

    [GlobalSetup]
    public void FindItem()
    {
        TableDataSystem.Event_OnLoadOneTableData += TableLoadBenchmarks.TableText;
        id = TableDataSystem.GetAllProps_Props()[^1].ID;
    }

    [Benchmark]
    public Props_Props? RowById() => TableDataSystem.GetSingleProps_Props(id);

    [Benchmark]
    public float Constant() => GameConfig.GetWeaponSpeedCorrectCoeff(WeaponType.Sword);
}
