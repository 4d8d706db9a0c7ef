namespace Zelk.Tables.Generator;

/// <summary>One column: a public field of the row class.</summary>
internal sealed class ColumnDefinition(string type, string name, string? target, string summary)
{
    public string Type { get; } = type;

    public string Name { get; } = name;

    /// <summary>What the column's ids or names point to: a table, a table's group column, or in lower case a kind of content.</summary>
    public string? Target { get; } = target;

    public string Summary { get; } = summary;
}
