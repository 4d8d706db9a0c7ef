/*
 * Builds JSON text from objects by reflection. ToJson gives each row to Record with the columns
 * that RowColumns finds for its type; Record asks Value for the text of each field, and Value
 * returns to Record for whatever has no simpler form, so records nest to any depth.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using GameFramework;

namespace Zelk.Content.Rows;

/// <summary>Writes rows as a JSON array, one row a line, so that changes are easy to read.</summary>
public static class RowWriter
{
    private static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string ToJson(IEnumerable<TableDataBase> rows) =>
        $"[\n{string.Join(",\n", rows.Select(row => Record(row, RowColumns.Of(row.GetType()))))}\n]\n";

    /// <summary>
    /// The order of the cases matters: a string is also IEnumerable, and flags and enums are also
    /// IConvertible, so further down they would come out as a list of letters, as True, or as a
    /// member's name.
    /// </summary>
    private static string Value(object value) => value switch
    {
        string text => JsonSerializer.Serialize(text, Plain),
        bool flag => flag ? "true" : "false",
        Enum member => Convert.ToInt32(member, CultureInfo.InvariantCulture).ToString(CultureInfo.InvariantCulture),
        IEnumerable list => $"[{string.Join(',', list.Cast<object>().Select(Value))}]",
        IConvertible number => number.ToString(CultureInfo.InvariantCulture),
        _ => Record(value, value.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance)),
    };

    private static string Record(object record, FieldInfo[] fields)
    {
        var json = new StringBuilder("{");
        // A field that is null is left out together with its key. The comma depends on the length,
        // which stays 1 until a field is written, so nulls at the start leave no stray comma.
        foreach (var field in fields)
            if (field.GetValue(record) is { } value)
                json.Append(json.Length > 1 ? "," : "").Append('"').Append(Key(field)).Append("\":").Append(Value(value));
        return json.Append('}').ToString();
    }

    // The coordinates of a vector are written small, like the fields of the other records.
    private static string Key(FieldInfo field) => field.Name is "X" or "Y" or "Z" ? field.Name.ToLowerInvariant() : field.Name;
}
