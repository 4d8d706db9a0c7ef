/*
 * Joins an Object_Active row, looked up once by an ID that must be in the table, with a claim
 * status that callers replace.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A reward for the points of the seven-day goals.</summary>
public sealed class SevenGoalScoreAwardGameData(int id, ReceiveAwardStatus receiveAwardStatus)
{
    public Object_Active TableData { get; } = TableDataSystem.GetSingleObject_Active(id)!;

    public ReceiveAwardStatus ReceiveAwardStatus { get; private set; } = receiveAwardStatus;

    public void SetAwardStatus(ReceiveAwardStatus awardStatus) => ReceiveAwardStatus = awardStatus;
}
