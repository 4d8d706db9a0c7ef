using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A day of the fund that pays out day by day.</summary>
public sealed class SignFundGameData(SignFundTableData tableData)
{
    public int ID => tableData.ID;

    public SignFundTableData TableData => tableData;

    public PropsRewardData RewardPropsData { get; } = new(tableData.UnlockReward[0].id, tableData.UnlockReward[0].count);

    public ReceiveAwardStatus ReceiveStatus { get; private set; }

    public void SetReceiveStatus(ReceiveAwardStatus status) => ReceiveStatus = status;
}
