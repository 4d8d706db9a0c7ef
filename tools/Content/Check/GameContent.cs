using System.Text.Json;
using GameFramework;
using Zelk.Content.Rows;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>The tables, texts and asset names of a content folder, read as the game reads them. Only one may be open at a time.</summary>
public sealed class GameContent : ITableHost, IDisposable
{
    private readonly string tables;
    private readonly List<string> errors = [];

    public GameContent(string root)
    {
        Root = root;
        tables = Path.Combine(root, "tables");
        Templates = Directory.GetFiles(root, "*.xml", SearchOption.AllDirectories);
        Assets = new AssetNames(root);
        TableDataSystem.UnloadAllTableData();
        TableDataSystem.Event_OnLoadOneTableData += Load;
        TableDataSystem.Host = this;
        foreach (var table in TableCatalogue.All)
            Tables.Add(table.RowType, Read(table));
        Texts = ReadTexts();
    }

    public string Root { get; }

    /// <summary>All rows by their class, in file order.</summary>
    public Dictionary<Type, IReadOnlyList<TableDataBase>> Tables { get; } = [];

    /// <summary>From a text's id to its words in each language.</summary>
    public Dictionary<int, Dictionary<string, string>> Texts { get; }

    public AssetNames Assets { get; }

    /// <summary>The paths of all templates.</summary>
    public IReadOnlyList<string> Templates { get; }

    /// <summary>What went wrong while the tables were read.</summary>
    public List<Finding> Faults { get; } = [];

    public IEnumerable<T> Rows<T>() where T : TableDataBase => Tables[typeof(T)].Cast<T>();

    /// <returns>What the table code complained about since the last call.</returns>
    public string[] TakeErrors()
    {
        string[] taken = [.. errors];
        errors.Clear();
        return taken;
    }

    public void LogError(string message) => errors.Add(message);

    public void Dispose()
    {
        TableDataSystem.Event_OnLoadOneTableData -= Load;
        TableDataSystem.UnloadAllTableData();
    }

    private string? Load(string name)
    {
        var path = Path.Combine(tables, name + ".json");
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    private IReadOnlyList<TableDataBase> Read(TableEntry table)
    {
        IReadOnlyList<TableDataBase> rows = [];
        try
        {
            rows = table.Rows();
        }
        catch (InvalidDataException fault)
        {
            LogError(fault.Message);
        }
        Faults.AddRange(TakeErrors().Select(error => new Finding(table.Name, 0, "", error)));
        FillGaps(table.RowType, rows);
        return rows;
    }

    /// <summary>Reports values that every row must give, and puts empty ones there so that the rules can look at the rest.</summary>
    private void FillGaps(Type type, IReadOnlyList<TableDataBase> rows)
    {
        foreach (var column in type.GetFields().Where(column => !column.FieldType.IsValueType && RowColumns.IsNeeded(column)))
            foreach (var row in rows.Where(row => column.GetValue(row) == null))
            {
                Faults.Add(new Finding(type.Name, row.ID, column.Name, "is missing"));
                column.SetValue(row, RowColumns.Empty(column));
            }
    }

    private Dictionary<int, Dictionary<string, string>> ReadTexts()
    {
        var texts = new Dictionary<int, Dictionary<string, string>>();
        foreach (var file in Directory.GetFiles(tables, TableFiles.Texts + "*.json").Order(StringComparer.Ordinal))
            foreach (var text in JsonSerializer.Deserialize<List<Text>>(File.ReadAllText(file)) ?? [])
                if (!texts.TryAdd(text.ID, text.dataDic))
                    Faults.Add(new Finding(Path.GetFileNameWithoutExtension(file), text.ID, "", "stands there twice"));
        return texts;
    }

    private sealed record Text(int ID, Dictionary<string, string> dataDic);
}
