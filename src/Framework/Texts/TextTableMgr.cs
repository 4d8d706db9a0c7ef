/*
 * Turns the JSON text that a handler of Event_OnLoadOneTableData supplies into rows, held as a
 * list and as a lookup by id. Both getters call CheckTextTableData first, which loads only while
 * rows is null, so after an unload the next getter reads afresh.
 */
using System.Text.Json;

namespace GameFramework;

/// <summary>One text in every language.</summary>
public sealed class TextTableData : TableDataBase
{
    /// <summary>From a language's name to its text.</summary>
    public Dictionary<string, string> dataDic = [];
}

/// <summary>The texts of the game by id, loaded at the first look.</summary>
public static class TextTableMgr
{
    /// <summary>
    /// The serializer passes over public fields unless told otherwise, and dataDic is a field.
    /// </summary>
    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    /// <summary>
    /// Null means not loaded yet; an empty list means that loading brought nothing, and isn't tried
    /// again until an unload.
    /// </summary>
    private static List<TextTableData>? rows;
    private static readonly Dictionary<int, TextTableData> byId = [];

    static TextTableMgr() => Statics.Register(typeof(TextTableMgr), UnloadAllTableData);

    /// <summary>Gives the text of the table.</summary>
    public static event Func<string, string?>? Event_OnLoadOneTableData;

    public static void CheckTextTableData()
    {
        // With no handler rows stays null, so a later call can still load.
        if (rows != null || Event_OnLoadOneTableData is not { } loader) return;
        rows = [];
        try
        {
            // A null from the handler becomes empty text, which is not valid JSON and ends in the
            // catch below.
            rows = JsonSerializer.Deserialize<List<TextTableData>>(loader("TextTableData") ?? "", Json) ?? [];
        }
        catch (JsonException exception)
        {
            Debug.ConsoleSink(LogType.Error, exception.Message);
        }
        if (rows.Count == 0) Debug.ConsoleSink(LogType.Error, "反序列化TextTableData.json文件不成功");
        foreach (var row in rows)
            if (!byId.TryAdd(row.ID, row))
                Debug.LogError($"There are two texts {row.ID}");
    }

    public static void UnloadAllTableData()
    {
        rows = null;
        byId.Clear();
    }

    public static void ReloadAllTableData()
    {
        UnloadAllTableData();
        CheckTextTableData();
    }

    public static TextTableData? GetSingleTextTableData(int id)
    {
        CheckTextTableData();
        return byId.GetValueOrDefault(id);
    }

    public static IReadOnlyList<TextTableData> GetAllTextTableData()
    {
        CheckTextTableData();
        return rows ?? [];
    }
}
