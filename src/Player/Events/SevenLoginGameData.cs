/*
 * Joins a Login_Gift row, looked up once by an ID that must be in the table, with its claim status
 * and close time, both set by ActivityModel.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The gift of one of the first seven days.</summary>
public sealed class SevenLoginGameData(int id, ReceiveAwardStatus getAwardStatus)
{
    public long CloseTimeMs { get; private set; }

    public Login_Gift TableData { get; } = TableDataSystem.GetSingleLogin_Gift(id)!;

    public ReceiveAwardStatus GetAwardStatus { get; private set; } = getAwardStatus;

    public void SetGetAwardStatus(ReceiveAwardStatus awardStatus) => GetAwardStatus = awardStatus;

    public void SetCloseTimeMs(long ms) => CloseTimeMs = ms;
}
