using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A day of the sign-in calendar.</summary>
public sealed class DailySignGameData(Award_Sign tableData, ReceiveAwardStatus awardStatus)
{
    public Award_Sign TableData { get; private set; } = tableData;

    public ReceiveAwardStatus ReceiveAwardStatus { get; private set; } = awardStatus;

    /// <summary>Of the gift for so many days in all.</summary>
    public ReceiveAwardStatus ExtraAwardStatus { get; private set; }

    public void SetServerData(Award_Sign tableData, ReceiveAwardStatus awardStatus) => (TableData, ReceiveAwardStatus) = (tableData, awardStatus);

    public void SetExtraAwardStatus(ReceiveAwardStatus awardStatus) => ExtraAwardStatus = awardStatus;
}
