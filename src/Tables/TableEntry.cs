using GameFramework;

namespace Zelk.Tables;

/// <summary>A table with the class of its rows, which carries the table's name.</summary>
/// <param name="Rows">All rows in file order; loads the table when needed.</param>
public sealed record TableEntry(Type RowType, Func<IReadOnlyList<TableDataBase>> Rows)
{
    public string Name => RowType.Name;
}
