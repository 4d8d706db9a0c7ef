/*
 * Lists the fields of a row class and supplies the value for a column that a recipe leaves out;
 * RowBook.Row uses both. What reflection finds is kept in static dictionaries without locks, so
 * calls must come from one thread at a time.
 */
using System.Reflection;
using GameFramework;

namespace Zelk.Content.Rows;

/// <summary>The columns of a row class and what stands in them where a recipe says nothing.</summary>
public static class RowColumns
{
    private static readonly Dictionary<Type, FieldInfo[]> Columns = [];
    private static readonly NullabilityInfoContext Nullability = new();
    private static readonly Dictionary<FieldInfo, bool> Needed = [];

    /// <returns>The id, then the columns in their order.</returns>
    public static FieldInfo[] Of(Type row)
    {
        if (!Columns.TryGetValue(row, out var columns))
        {
            // False sorts before true and the sort is stable, so the id moves to the front and the
            // rest keep their order.
            columns = [.. row.GetFields(BindingFlags.Public | BindingFlags.Instance).OrderBy(column => column.Name != nameof(TableDataBase.ID))];
            Columns.Add(row, columns);
        }
        return columns;
    }

    /// <summary>Whether every row must give the column a value.</summary>
    public static bool IsNeeded(FieldInfo column)
    {
        if (!Needed.TryGetValue(column, out var needed))
            Needed.Add(column, needed = Nullability.Create(column).ReadState == NullabilityState.NotNull);
        return needed;
    }

    public static object? Empty(FieldInfo column)
    {
        var type = column.FieldType;
        // Value types get their default; for others the declaration decides: `string?` gives null,
        // `string` an empty text.
        if (type.IsValueType)
            return Activator.CreateInstance(type);
        if (!IsNeeded(column))
            return null;
        if (type.IsArray)
            return Array.CreateInstance(type.GetElementType()!, 0);
        return type == typeof(string) ? "" : EmptyRecord(type);
    }

    /// <summary>
    /// Fills reference fields all the way down, even those declared nullable, so their types need a
    /// constructor without parameters and must not contain themselves.
    /// </summary>
    private static object EmptyRecord(Type type)
    {
        var record = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
            if (!field.FieldType.IsValueType)
                field.SetValue(record, EmptyRecord(field.FieldType));
        return record;
    }
}
