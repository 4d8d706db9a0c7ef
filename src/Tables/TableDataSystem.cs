using System.Text.Json;
using GameFramework;

namespace Zelk.Tables;

/// <summary>The design tables: each loads at its first lookup, and client and server read the same ones.</summary>
public static partial class TableDataSystem
{
    // The local server looks tables up on threads of its own.
    private static readonly Lock Loading = new();

    public static ITableHost Host { get; set; } = new StandaloneHost();

    /// <summary>Gives a table's JSON text by the table's name. Of several loaders the last one's text counts.</summary>
    public static event Func<string, string?>? Event_OnLoadOneTableData;

    public static void LoadAllTableData()
    {
        foreach (var table in TableCatalogue.All)
            table.Rows();
    }

    public static void ReloadAllTableData()
    {
        UnloadAllTableData();
        LoadAllTableData();
    }

    private static void ForgetWhatWasMadeOfRows()
    {
        CurveCacheDict.Clear();
        DropWeightRandomCacheDict.Clear();
        HeroUpgradeAttributeCacheDict.Clear();
        HeroGrowAttributeCacheDict.Clear();
        EquipTables.Forget();
    }

    // Who looks something up keeps the table that it got: another thread may unload all of them meanwhile.
    private static DataSet<T>? Load<T>(ref DataSet<T>? table) where T : TableDataBase
    {
        lock (Loading)
        {
            if (table is { } known) return known;
            if (Event_OnLoadOneTableData is not { } loader) return null;

            var name = typeof(T).Name;
            var rows = Parse<T>(name, loader(name));
            if (rows is not { Length: > 0 })
                Host.LogError($"反序列化{name}.json文件不成功");

            var loaded = new DataSet<T>();
            loaded.SetData(rows);
            return table = loaded;
        }
    }

    private static T[]? Parse<T>(string name, string? text) where T : TableDataBase
    {
        if (text == null)
            throw new InvalidDataException($"Table {name} has no text.");
        try
        {
            return RowReader.Read<T>(text);
        }
        catch (JsonException fault)
        {
            throw new InvalidDataException($"Table {name}: {fault.Message}", fault);
        }
    }
}
