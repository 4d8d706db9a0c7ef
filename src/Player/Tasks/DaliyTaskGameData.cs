/*
 * Ties the server's count for one daily task to its table row and words its description, which the
 * base class asks for through DescFunc.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A daily task and how far the player has come with it.</summary>
public sealed class DaliyTaskGameData(int id, ReceiveAwardStatus receiveAwardStatus, int progress)
    : CountedTask(id, RowOf(id).Condition, receiveAwardStatus, progress)
{
    public DaliyTaskTableData TableData { get; } = RowOf(id);

    /// <summary>
    /// True when the text takes the target number alone. Otherwise the name of the item in Num.id
    /// goes before it, so the order of the arguments must suit the text.
    /// </summary>
    private bool CountsAnything => TableData.Num.id == -1 || TableData.Condition == (int)ConditionType.OpenEquipBox1009;

    protected override string Describe()
    {
        var text = taskCondition?.DescTextID ?? 0;
        return CountsAnything
            ? TextSystem.Format(text, TableData.Num.value)
            : TextSystem.Format(text, PropsBasicData.GetOne(TableData.Num.id)?.Name, TableData.Num.value);
    }

    private static DaliyTaskTableData RowOf(int id) => TableDataSystem.GetSingleDaliyTaskTableData(id)!;
}
