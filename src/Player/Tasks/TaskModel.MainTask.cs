using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The task that leads the player on. One follows the other.</summary>
public static partial class TaskModel
{
    public static event Action? MainTaskUpdateEvent;

    public static int MainTaskID { get; private set; }

    public static int MainTaskProgress { get; private set; }

    public static ReceiveAwardStatus MainTaskState { get; private set; }

    public static void InitalizeMainTask(MainTaskNotify message)
    {
        (MainTaskID, MainTaskProgress) = (message.Taskid, message.Progress);
        if (TableDataSystem.GetSingleMainTaskTableData(MainTaskID) is { } row)
        {
            // How far the player came is told by the room.
            var target = row.Type == (int)ConditionType.PassNormalChapter1021 ? row.Condition.id : row.Condition.value;
            MainTaskState = MainTaskProgress >= target ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Init;
        }
        MainTaskUpdateEvent.Raise();
    }
}
