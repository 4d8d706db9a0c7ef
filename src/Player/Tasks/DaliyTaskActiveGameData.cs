using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A reward for the points of a day or a week.</summary>
public sealed class DaliyTaskActiveGameData(int id, ReceiveAwardStatus receiveAwardStatus)
{
    public int ID => id;

    public DaliyTaskActiveTableData TableData { get; } = TableDataSystem.GetSingleDaliyTaskActiveTableData(id)!;

    public ReceiveAwardStatus ReceiveAwardStatus { get; private set; } = receiveAwardStatus;

    public void Refresh(ReceiveAwardStatus status) => ReceiveAwardStatus = status;
}
