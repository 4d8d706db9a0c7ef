using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A task of the season.</summary>
/// <param name="tableData">None for the entry that stands for all daily tasks.</param>
public sealed class SeasonPassQuestData(BattlePassQuestTableData? tableData)
{
    /// <summary>The type of the entry that stands for all daily tasks.</summary>
    public const int DailyTasks = 10;

    public int questType => tableData == null ? DailyTasks : 0;

    public int belongID => tableData?.Belong ?? 0;

    public BattlePassQuestTableData? tableData { get; } = tableData;

    public int taskID => tableData?.ID ?? 0;

    public int progress { get; private set; }

    public ReceiveAwardStatus State { get; private set; }

    /// <summary>Takes what the server says. A state never goes back: tasks begin anew with a new list.</summary>
    public void Update(BattlePassQuestProtocal quest)
    {
        progress = quest.Count;
        if (quest.HasReceive) State = ReceiveAwardStatus.Received;
        else if (progress >= tableData?.Num.value) State = ReceiveAwardStatus.CanReceive;
    }
}
