using GameFramework;

namespace Zelk.Tables;

public static partial class TableDataSystem
{
    /// <returns>The number in a row of constants; 0 without one.</returns>
    public static int GetConstant(int row) => GetSingleConstValueTableData(row)?.IntValue ?? 0;

    /// <returns>The amounts of items in a row of constants, such as prices.</returns>
    public static IDIntValue[] GetConstantItems(int row) => GetSingleConstValueTableData(row)?.IDValueArray ?? [];
}
