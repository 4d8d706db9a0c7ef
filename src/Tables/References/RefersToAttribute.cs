using GameFramework;

namespace Zelk.Tables;

/// <summary>Marks a column whose ids name rows of a table, or a group of its rows. An id below 1 names none.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RefersToAttribute(Type rowType, string column = nameof(TableDataBase.ID)) : Attribute
{
    public Type RowType { get; } = rowType;

    /// <summary>The column that holds the id there: a group's column, or the row id.</summary>
    public string Column { get; } = column;
}
