namespace Zelk.Tables.Generator;

/// <summary>One table as a definition file describes it.</summary>
internal sealed class TableDefinition(string name, string summary)
{
    public string Name { get; } = name;

    public string Summary { get; } = summary;

    public List<ColumnDefinition> Columns { get; } = [];
}
