/*
 * Brings five kinds of tasks into one shape of row, text and amount, then reports those that ask
 * for more than one without a place for the number in their text.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Tasks say how much they ask for.</summary>
public sealed class TaskTextRule : IRule
{
    private const string Amount = "{0}";

    /// <summary>
    /// An amount of 1 or less needs no number in the text. One language without the place is enough
    /// for a finding, but a task gets only one. A text that doesn't exist is passed over here.
    /// </summary>
    public IEnumerable<Finding> Check(GameContent content) =>
        from task in Tasks(content)
        where task.Amount > 1 && content.Texts.TryGetValue(task.Text, out var words) && words.Values.Any(static text => !text.Contains(Amount))
        select new Finding(task.Row.GetType().Name, task.Row.ID, "Condition", $"its text {task.Text} doesn't say how much it asks for");

    /// <summary>
    /// The tables keep their text in different ways: some rows lead to it themselves, others only
    /// through their condition.
    /// </summary>
    private static IEnumerable<(TableDataBase Row, int Text, int Amount)> Tasks(GameContent content) =>
    [
        .. content.Rows<BattlePassQuestTableData>().Select(static row => (row, TableDataSystem.GetBattlePassQuestTextID(row), row.Num.value)),
        .. content.Rows<MainTaskTableData>().Select(static row => (row, TextOf(row.Type), row.Condition.value)),
        .. content.Rows<AchievementTableData>().Select(static row => (row, TextOf(row.Condition), row.Num.value)),
        .. content.Rows<DaliyTaskTableData>().Select(static row => (row, row.DesText, row.Num.value)),
        .. content.Rows<Object_Task>().Select(static row => (row, row.NameTextID, row.Condition.value)),
    ];

    /// <summary>
    /// A condition without a row gives 0 and not an exception.
    /// </summary>
    private static int TextOf(int condition) => TableDataSystem.GetSingleTaskConditionTableData(condition)?.DescTextID ?? 0;
}
