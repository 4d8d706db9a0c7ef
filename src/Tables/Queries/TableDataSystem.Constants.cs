using GameFramework;

namespace Zelk.Tables;

public static partial class TableDataSystem
{
    /// <returns>The number of a constant; 0 without one.</returns>
    public static int GetConstant(Constant constant) => GetConstantRow(constant)?.IntValue ?? 0;

    /// <returns>The amounts of items that a constant holds, such as prices.</returns>
    public static IDIntValue[] GetConstantItems(Constant constant) => GetConstantRow(constant)?.IDValueArray ?? [];

    /// <returns>The whole row of a constant; null, and a line in the log, without one.</returns>
    public static ConstValueTableData? GetConstantRow(Constant constant)
    {
        if (TryGetSingleConstValueTableData((int)constant, out var row)) return row;
        Host.LogError($"ConstValueTableData lacks the row {(int)constant}.");
        return null;
    }
}
