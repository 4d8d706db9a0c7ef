/*
 * Joins an Object_Task row, looked up once by ID, with status and progress, which are set together
 * so that neither is left behind.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A goal of one of the first seven days.</summary>
public sealed class SevenGoalTaskAwardGameData(int id)
{
    public Object_Task TableData { get; } = TableDataSystem.GetSingleObject_Task(id)!;

    public ReceiveAwardStatus AwardStatus { get; private set; }

    public int Progress { get; private set; }

    public void SetServerData(ReceiveAwardStatus awardStatus, int progress) => (AwardStatus, Progress) = (awardStatus, progress);
}
