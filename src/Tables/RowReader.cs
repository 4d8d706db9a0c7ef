/*
 * Turns JSON into arrays of rows in one forward pass. Read starts it; Value picks a conversion by
 * the token and the wanted type, and calls List or Record, which call Value again for what they
 * hold. They share one reader by reference and keep one rule: each starts on the first token of
 * its value and ends on the last. ColumnsOf supplies the fields by name, gathered by reflection
 * and kept for each type.
 */
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Zelk.Tables;

/// <summary>
/// Reads a table's JSON text into rows by their public fields. The common serializer needs up to 30 ms to get ready for a
/// row class, which a player would feel at a table's first lookup; this needs 2.
/// </summary>
internal static class RowReader
{
    private const int LongestName = 64;

    private static readonly Dictionary<Type, Dictionary<string, FieldInfo>> Columns = [];

    /// <returns>The rows, or none when the text is empty or null.</returns>
    /// <exception cref="JsonException">The text is no array of rows, or a value doesn't fit its column.</exception>
    public static T[]? Read<T>(string text) where T : class
    {
        if (string.IsNullOrWhiteSpace(text))
            return null;
        var utf8 = Encoding.UTF8.GetBytes(text);
        var json = new Utf8JsonReader(utf8);
        try
        {
            json.Read();
            var rows = (T[]?)Value(ref json, typeof(T[]));
            // Returns false at the end of the text, but throws if anything other than white space
            // follows the array.
            json.Read();
            return rows;
        }
        catch (JsonException fault) when (fault.LineNumber == null)
        {
            var line = utf8.AsSpan(0, (int)json.TokenStartIndex).Count((byte)'\n') + 1;
            throw new JsonException($"{fault.Message} Line {line}.", fault);
        }
    }

    private static object? Value(ref Utf8JsonReader json, Type type)
    {
        switch (json.TokenType)
        {
            // Record then leaves the field at its initial value, while List refuses the null.
            case JsonTokenType.Null:
                return null;
            // A number such as 1.5 or 3000000000 fails TryGetInt32 and ends in the default case,
            // which throws.
            case JsonTokenType.Number when type == typeof(int) && json.TryGetInt32(out var number):
                return number;
            case JsonTokenType.Number when type == typeof(float):
                return json.GetSingle();
            case JsonTokenType.Number when type.IsEnum && json.TryGetInt32(out var kind):
                return Enum.ToObject(type, kind);
            case JsonTokenType.String when type.IsEnum && Enum.TryParse(type, json.GetString(), true, out var member):
                return member;
            case JsonTokenType.String when type == typeof(string):
                return json.GetString();
            case JsonTokenType.True or JsonTokenType.False when type == typeof(bool):
                return json.GetBoolean();
            case JsonTokenType.StartArray when type.IsArray:
                return List(ref json, type.GetElementType()!);
            case JsonTokenType.StartObject when !type.IsPrimitive && !type.IsArray && type != typeof(string):
                return Record(ref json, type);
            default:
                throw new JsonException($"{Encoding.UTF8.GetString(json.ValueSpan)} is no {type.Name}.");
        }
    }

    private static Array List(ref Utf8JsonReader json, Type type)
    {
        var values = new List<object>();
        while (json.Read() && json.TokenType != JsonTokenType.EndArray)
            values.Add(Value(ref json, type) ?? throw new JsonException("A list holds no null."));

        var list = Array.CreateInstance(type, values.Count);
        for (var i = 0; i < values.Count; i++)
            list.SetValue(values[i], i);
        return list;
    }

    private static object Record(ref Utf8JsonReader json, Type type)
    {
        // A struct stays boxed here, so SetValue fills this same instance.
        var record = Activator.CreateInstance(type)!;
        var columns = ColumnsOf(type).GetAlternateLookup<ReadOnlySpan<char>>();
        Span<char> buffer = stackalloc char[LongestName];
        while (json.Read() && json.TokenType != JsonTokenType.EndObject)
        {
            // UTF-8 never has fewer bytes than the name has chars, so a name within the limit fits
            // the buffer. A longer one becomes empty, matches no field and is skipped.
            var name = json.ValueSpan.Length <= LongestName ? buffer[..json.CopyString(buffer)] : default;
            // Skip moves from the name over its whole value, nested ones included, so the loop
            // goes on at the next name.
            if (!columns.TryGetValue(name, out var column))
                json.Skip();
            else if (json.Read() && Value(ref json, column.FieldType) is { } value)
                column.SetValue(record, value);
        }
        return record;
    }

    private static Dictionary<string, FieldInfo> ColumnsOf(Type type)
    {
        if (!Columns.TryGetValue(type, out var columns))
        {
            // Inherited public fields count too. Two names that differ only in case would make
            // ToDictionary throw.
            columns = type.GetFields(BindingFlags.Public | BindingFlags.Instance)
                .ToDictionary(field => field.Name, StringComparer.OrdinalIgnoreCase);
            Columns.Add(type, columns);
        }
        return columns;
    }
}
